import { Activity, memo, useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { activeTabIndexSelector } from '~/selectors/tabs';
import { type Tab, tabKey, WAITING_FOR_TAB_INDEX } from '~/state/tabs';
import { PlatformProgressIndicator } from '~/uikit/ProgressIndicator';
import { AnimatedCollapsibleRow } from '~/uikit/rows/AnimatedCollapsibleRow';
import type { StartTabHeaderAnimation } from '~/uikit/tabContext';
import { TabContext } from '~/uikit/tabContext';
import { ComponentInjector } from '../registry/ComponentInjector';

type Props = { data: readonly Tab[]; onTabSelectedCallback: (tab: Tab) => void };

/** The tab header over the contents of all tabs. Only the open one shows; the others keep their place and state. */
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
        {data.map((tab, index) => (
          <TabContentItem
            key={tabKey(tab)}
            tab={tab}
            index={index}
            isActive={index === activeTabIndex}
            startTabHeaderAnimation={startTabHeaderAnimation}
          />
        ))}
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

/** A hidden tab rests: it follows neither the state nor an edit until it is open again. */
const TabContentItem = memo(function TabContentItem({ tab, ...place }: ItemProps) {
  return (
    <Activity mode={place.isActive ? 'visible' : 'hidden'}>
      <View style={styles.content}>
        <ComponentInjector inject={{ name: tab.type, passThroughProps: { ...tab.initialProps, ...place } }} />
      </View>
    </Activity>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { flex: 1, overflow: 'hidden' },
  progress: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
