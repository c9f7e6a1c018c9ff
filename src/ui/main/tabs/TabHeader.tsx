import { useCallback, useContext, useEffect, useRef } from 'react';
import { I18nManager, Pressable, ScrollView, View } from 'react-native';
import { getLocalizationManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import { setActiveTab, type Tab, tabKey, WAITING_FOR_TAB_INDEX } from '~/state/tabs';
import { useAppDispatch } from '~/ui/kit/appStore';
import { TabContext } from '~/ui/kit/tabContext';
import { Text } from '~/ui/kit/text/Text';
import { withReportingBoundary } from '~/ui/kit/withReportingBoundary';
import type { SlotProps } from '~/ui/slots/slots';

/** The bar of tabs. Hidden until the first tab has been chosen. */
function TabHeader({ onTabSelectedCallback }: SlotProps['TabHeader']) {
  const dispatch = useAppDispatch();
  const { data = [], activeTabIndex = WAITING_FOR_TAB_INDEX } = useContext(TabContext) ?? {};
  const strip = useRef<ScrollView>(null);
  const lastTabIndex = data.length - 1;
  // On narrow phones, the first or the last tab is cut off.
  const showOpenTab = useCallback(() => {
    if (activeTabIndex === lastTabIndex) strip.current?.scrollToEnd();
    // From right to left, 0 would be the end.
    else if (activeTabIndex === 0 && !I18nManager.isRTL) strip.current?.scrollTo({ x: 0 });
  }, [activeTabIndex, lastTabIndex]);
  useEffect(showOpenTab, [showOpenTab]);
  if (activeTabIndex === WAITING_FOR_TAB_INDEX) return null;
  return (
    <View style={styles().row}>
      <ScrollView
        ref={strip}
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles().strip}
        // The device may have been rotated.
        onLayout={showOpenTab}
      >
        <View style={styles().start} />
        {data.map((tab, index) => (
          <TabHeaderItem
            key={tabKey(tab)}
            tab={tab}
            index={index}
            totalTabs={data.length}
            isActive={index === activeTabIndex}
            onPress={() => {
              dispatch(setActiveTab(index));
              onTabSelectedCallback?.(tab);
            }}
          />
        ))}
        <View style={styles().end} />
      </ScrollView>
      <View style={styles().separator} />
    </View>
  );
}

export const TabHeaderWithErrorBoundary = withReportingBoundary('TabHeader', TabHeader);

type ItemProps = { tab: Tab; index: number; totalTabs: number; isActive: boolean; onPress: () => void };

function TabHeaderItem({ tab, index, totalTabs, isActive, onPress }: ItemProps) {
  const { heading = '', subHeading = '' } = tab.header ?? {};
  const label = isActive ? 'selectedTabAccessibilityText' : 'unselectedTabAccessibilityText';
  const { tab: base, inactiveTab, heading: headingText, subHeading: subHeadingText } = styles();
  return (
    <Pressable
      style={[base, !isActive && inactiveTab]}
      role="button"
      accessibilityLabel={getLocalizationManager().getLocalizedStrings(label, {
        heading,
        subHeading,
        index: String(index + 1),
        totalTabs: String(totalTabs),
      })}
      onPress={onPress}
    >
      <Text style={[headingText, !isActive && styles().inactiveHeading]}>{heading}</Text>
      <Text style={[subHeadingText, !isActive && styles().inactiveSubHeading]}>{subHeading}</Text>
    </Pressable>
  );
}

const styles = themed((theme) => {
  const underlined = { borderBottomWidth: 1, borderBottomColor: theme.borderColor };
  return {
    row: { flexDirection: 'row', minHeight: 53, borderTopWidth: 1, borderTopColor: theme.borderColor },
    // Overlap the row's top border: the open tab has its own.
    strip: { flexGrow: 0, marginTop: -1 },
    start: { width: 17, ...underlined },
    end: { width: 17, ...underlined },
    separator: { flex: 1, ...underlined },
    tab: {
      paddingVertical: 8,
      paddingHorizontal: 20,
      borderStartWidth: 1,
      borderEndWidth: 1,
      borderTopWidth: 1,
      borderColor: theme.borderColor,
      borderTopColor: theme.toggleButtonOnTintColor,
      // As high as the other tabs, so that the list doesn't move when they appear.
      borderBottomWidth: 1,
      borderBottomColor: 'transparent',
    },
    // One point of padding replaces the missing border, so that texts don't move when the tab opens.
    inactiveTab: {
      paddingHorizontal: 21,
      borderStartWidth: 0,
      borderEndWidth: 0,
      ...underlined,
      borderTopColor: 'transparent',
    },
    heading: { color: theme.primaryItemColor, fontFamily: theme.fontFamily, fontSize: 10, lineHeight: 16 },
    inactiveHeading: { color: theme.sectionColor },
    subHeading: {
      color: theme.toggleButtonOnTintColor,
      fontFamily: theme.fontFamilyBold,
      fontSize: 15,
      lineHeight: 20,
    },
    inactiveSubHeading: { color: theme.clickableTextColor, fontFamily: theme.fontFamily },
  };
});
