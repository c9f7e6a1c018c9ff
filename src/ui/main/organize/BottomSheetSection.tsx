import type { ReactNode } from 'react';
import { Pressable, useWindowDimensions, View } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { ClickableImageIcon } from '~/ui/kit/ImageIcon';
import { useCollapsed } from '~/ui/kit/rows/useCollapsed';
import { Text } from '~/ui/kit/text/Text';
import { windowStyles } from '~/ui/kit/windowStyles';
import { titleEdge } from '../pageInset';

/** The margins before and above each chip of the sheet, as shares of the window's width. */
export const chipMarginStart = 0.032;
export const chipMarginTop = 0.022;

/** A titled group of chips that can be collapsed. */
export function BottomSheetSection({
  title,
  shouldCollapse = false,
  children,
}: {
  title: string;
  shouldCollapse?: boolean;
  children: ReactNode;
}) {
  const styles = getStyles(useWindowDimensions());
  const [isCollapsed, toggle] = useCollapsed(shouldCollapse);
  const texts = getLocalizedConstants();
  const hint = isCollapsed
    ? texts.ORG_HEADING_EXPAND_ACCESSIBILITY_TEXT
    : texts.ORG_HEADING_COLLAPSE_ACCESSIBILITY_TEXT;
  return (
    <View style={styles.section}>
      <View style={styles.header}>
        {/* Makes the whole row tappable. Keyboard and screen reader use the chevron. */}
        <Pressable style={styles.titleArea} accessible={false} tabIndex={-1} onPress={toggle}>
          <Text style={styles.title} role="heading" accessibilityLabel={spokenHeading(title)}>
            {title}
          </Text>
        </Pressable>
        <ClickableImageIcon
          image={isCollapsed ? 'CHEVRON_DOWN_ICON' : 'CHEVRON_UP_ICON'}
          accessibilityLabel={`${title}. ${hint}`}
          onPress={toggle}
        />
      </View>
      {!isCollapsed && <View style={styles.content}>{children}</View>}
    </View>
  );
}

export function BottomSheetSectionSubHeader({ title }: { title: string }) {
  const styles = getStyles(useWindowDimensions());
  return (
    <Text style={styles.subHeader} role="heading" accessibilityLabel={spokenHeading(title)}>
      {title}
    </Text>
  );
}

const spokenHeading = (title: string) => `${title}. ${getLocalizedConstants().ORG_HEADING_ACCESSIBILITY_TEXT}`;

const getStyles = windowStyles((theme, { ofWidth, ofHeight }) => {
  // Aligns the chips with the titles.
  const contentEdge = ofWidth(titleEdge) - ofWidth(chipMarginStart);
  return {
    section: { borderBottomWidth: 1, borderBottomColor: theme.secondaryBorderColor },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      // Makes up for the margin in the chevron's image.
      paddingEnd: ofWidth(titleEdge) - 3.5,
    },
    titleArea: {
      flex: 1,
      justifyContent: 'center',
      minHeight: ofHeight(0.069),
      paddingStart: ofWidth(titleEdge),
      paddingVertical: 8,
    },
    title: {
      color: theme.secondaryHeaderColor,
      fontFamily: theme.fontFamilyBold,
      fontSize: 16,
      lineHeight: 20,
    },
    content: { flexDirection: 'row', flexWrap: 'wrap', paddingStart: contentEdge, paddingBottom: 18 },
    subHeader: {
      width: '100%',
      paddingStart: ofWidth(chipMarginStart),
      color: theme.secondaryTextColor,
      fontSize: 13,
      lineHeight: 16,
    },
  };
});
