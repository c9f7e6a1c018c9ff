import { memo, useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { activeTabIndexSelector } from '~/selectors/tabs';
import { type Tab, tabKey, WAITING_FOR_TAB_INDEX } from '~/state/tabs';
import { hiddenInPlace } from '~/ui/kit/crossPlatform/hiddenInPlace';
import { PlatformProgressIndicator } from '~/ui/kit/ProgressIndicator';
import { AnimatedCollapsibleRow } from '~/ui/kit/rows/AnimatedCollapsibleRow';
import type { StartTabHeaderAnimation } from '~/ui/kit/tabContext';
import { ParentTabContext, TabContext } from '~/ui/kit/tabContext';
import { ComponentInjector } from '~/ui/slots/ComponentInjector';

type Props = { data: readonly Tab[]; onTabSelectedCallback: (tab: Tab) => void };

/** The tab header and the contents of all tabs. Closed tabs stay mounted, so that they keep position and state. */
export function TabView({ data, onTabSelectedCallback }: Props) {
  const activeTabIndex = useSelector(activeTabIndexSelector);
  const [isHeaderExpanded, setIsHeaderExpanded] = useState(true);
  const startTabHeaderAnimation: StartTabHeaderAnimation = useCallback(
    (animation) => setIsHeaderExpanded(animation === 'EXPAND'),
    [],
  );
  const context = useMemo(
    () => ({ data, activeTabIndex, startTabHeaderAnimation }),
    [data, activeTabIndex, startTabHeaderAnimation],
  );

  return (
    <TabContext value={context}>
      <View style={styles.fill}>
        <AnimatedCollapsibleRow visible={isHeaderExpanded}>
          <ComponentInjector inject={{ name: 'TabHeader', passThroughProps: { onTabSelectedCallback } }} />
        </AnimatedCollapsibleRow>
        <View style={styles.fill}>
          {data.map((tab, index) => (
            <TabContentItem
              key={tabKey(tab)}
              tab={tab}
              index={index}
              isActive={index === activeTabIndex}
              startTabHeaderAnimation={startTabHeaderAnimation}
            />
          ))}
        </View>
        {activeTabIndex === WAITING_FOR_TAB_INDEX && (
          <View style={styles.progress}>
            <PlatformProgressIndicator />
          </View>
        )}
      </View>
    </TabContext>
  );
}

type ItemProps = { tab: Tab; index: number; isActive: boolean; startTabHeaderAnimation: StartTabHeaderAnimation };

const TabContentItem = memo(function TabContentItem({ tab, ...contentProps }: ItemProps) {
  const { isActive: isOpen } = contentProps;
  const key = tabKey(tab);
  const parentTab = useMemo(() => ({ key, isOpen }), [key, isOpen]);
  return (
    <ParentTabContext value={parentTab}>
      <View style={[styles.content, !isOpen && hiddenInPlace]} aria-hidden={!isOpen}>
        <ComponentInjector inject={{ name: tab.type, passThroughProps: { ...tab.initialProps, ...contentProps } }} />
      </View>
    </ParentTabContext>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  progress: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
