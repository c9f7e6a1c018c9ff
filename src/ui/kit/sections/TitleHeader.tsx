import { View } from 'react-native';
import { themed } from '~/resources/themed';
import { Text } from '~/ui/kit/text/Text';
import { TooltipIcon } from './TooltipIcon';

/** The heading of a section that can't be collapsed. */
export function TitleHeader({ title, tooltip }: { title: string; tooltip?: string | undefined }) {
  return (
    <View style={styles().header}>
      <Text style={styles().title} role="heading">
        {title}
      </Text>
      {tooltip && <TooltipIcon tooltip={tooltip} />}
    </View>
  );
}

const styles = themed((theme) => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingTop: 12,
    paddingBottom: 4,
    paddingStart: 16,
    backgroundColor: theme.backgroundColor,
  },
  title: { flexShrink: 1, color: theme.sectionColor, fontFamily: theme.fontFamily, fontSize: 13, lineHeight: 18 },
}));
