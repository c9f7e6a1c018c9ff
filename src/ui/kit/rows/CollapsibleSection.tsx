import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { themed } from '~/resources/themed';
import { ClickableImageIcon } from '../ImageIcon';
import { PositionRecorder } from '../intendedTaps';
import { useCollapsed } from './useCollapsed';

/** The start padding of title and content. */
export const sectionInset = 20;

type Props = {
  shouldCollapse: boolean;
  titleView: ReactNode;
  contentView: ReactNode;
  isAccessible?: boolean;
  accessibilityLabel?: string;
  expandAccessibilityLabel: string;
  collapseAccessibilityLabel: string;
};

export function CollapsibleSection(props: Props) {
  const { shouldCollapse, titleView, contentView, isAccessible, accessibilityLabel } = props;
  const [isCollapsed, toggle] = useCollapsed(shouldCollapse);

  return (
    <View accessible={isAccessible} accessibilityLabel={accessibilityLabel}>
      <PositionRecorder causes={[isCollapsed]} />
      <View style={styles().header}>
        {/* Makes the whole row tappable. Keyboard and screen reader use the chevron. */}
        <Pressable style={styles().title} accessible={false} tabIndex={-1} onPress={toggle}>
          {titleView}
        </Pressable>
        <ClickableImageIcon
          image={isCollapsed ? 'CHEVRON_DOWN_ICON' : 'CHEVRON_UP_ICON'}
          accessibilityLabel={isCollapsed ? props.expandAccessibilityLabel : props.collapseAccessibilityLabel}
          styles={styles().chevron}
          onPress={toggle}
        />
      </View>
      {!isCollapsed && <View style={styles().content}>{contentView}</View>}
    </View>
  );
}

const styles = themed((theme) => {
  const line = { borderBottomWidth: 0.5, borderBottomColor: theme.secondaryBorderColor };
  return {
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingEnd: 13.5,
      ...line,
    },
    title: { flex: 1, paddingStart: sectionInset, paddingVertical: 16 },
    chevron: { marginStart: 20, marginEnd: 15 },
    content: { paddingStart: sectionInset, paddingVertical: 16, ...line },
  };
});
