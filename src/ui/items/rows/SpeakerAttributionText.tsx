import type { DisplayItem } from '~/lists/displayItem';
import { themed } from '~/resources/themed';
import { useRelativeTime } from '~/resources/useRelativeTime';
import { TESTID } from '~/ui/kit/testIds';
import { Text } from '~/ui/kit/text/Text';
import type { RowConfig } from './rowConfig';
import { speakerAttribution } from './speakerAttribution';

/** Who added or changed the item, and how long ago. */
export function SpeakerAttributionText({ item, config }: { item: DisplayItem; config: RowConfig }) {
  const time = useRelativeTime(item.updatedDateTime);
  return (
    <Text
      style={config.isListItemCardDesignEnabled ? styles().card : styles().legacy}
      testID={item.value + TESTID.SPEAKER_ATTRIBUTION_TEXT}
    >
      {`${speakerAttribution(item, config)} ${time}`}
    </Text>
  );
}

const styles = themed((theme) => ({
  legacy: { color: theme.secondaryTextColor, fontFamily: theme.fontFamilyItalic, fontSize: 11, lineHeight: 14 },
  card: { color: '#767676', fontFamily: theme.fontFamilyRegular, fontSize: 10, lineHeight: 14 },
}));
