import type { DisplayItem } from '~/lists/displayItem';
import { themed } from '~/resources/themed';
import { useRelativeTime } from '~/resources/useRelativeTime';
import { Text } from '~/uikit/Text';
import { TESTID } from '~/uikit/testIds';
import type { RowLook } from './rowLook';
import { speakerLead } from './speakerText';

/** Who added or changed the item, and how long ago. */
export function SpeakerAttributionText({ item, look }: { item: DisplayItem; look: RowLook }) {
  const time = useRelativeTime(item.updatedDateTime);
  return (
    <Text
      style={look.isListItemCardDesignEnabled ? styles().card : styles().legacy}
      testID={item.value + TESTID.SPEAKER_ATTRIBUTION_TEXT}
    >
      {`${speakerLead(item, look)} ${time}`}
    </Text>
  );
}

const styles = themed((theme) => ({
  legacy: { color: theme.secondaryTextColor, fontFamily: theme.fontFamilyItalic, fontSize: 11, lineHeight: 14 },
  card: { color: '#767676', fontFamily: theme.fontFamilyRegular, fontSize: 10, lineHeight: 14 },
}));
