import { memo, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { activeTabIndexSelector, tabListSelector, tabViewStateSelector } from '~/selectors/tabs';
import type { IAppState } from '~/state/state';
import { DEFAULT_TAB_INDEX, setActiveTab, WAITING_FOR_TAB_INDEX } from '~/state/tabs';
import { useAppDispatch, useServices } from '~/ui/kit/appStore';
import { ProgressIndicator } from '~/ui/kit/ProgressIndicator';
import type { PageLoadMetric } from '~/ui/slots/slots';
import { getAllTabs } from './getAllTabs';
import { onTabSelectedCallback } from './onTabSelected';
import { TabView } from './TabView';
import { useRecordTabFirstRender } from './useRecordTabFirstRender';

/** The list tab, and the shopping tabs if there are any. */
export const TabManager = memo(function TabManager({ appMountTime, loadPageEventName }: PageLoadMetric) {
  const dispatch = useAppDispatch();
  const tabs = useSelector(tabListSelector);
  const isEmpty = tabs.length === 0;
  // While `false`, don't show the tabs: they are those of a previous page, and would record its load event again.
  const [hasRequestedTabs, setHasRequestedTabs] = useState(false);
  // In a layout effect, so that the page doesn't flash a progress indicator. Runs again if a reset removes the tabs.
  useLayoutEffect(() => {
    if (hasRequestedTabs && !isEmpty) return;
    setHasRequestedTabs(true);
    dispatch(getAllTabs({ appMountTime, loadPageEventName }));
  }, [dispatch, appMountTime, loadPageEventName, isEmpty, hasRequestedTabs]);
  useRecordTabFirstRender(appMountTime);
  useMaxWaitForTab();

  return (
    <View style={styles.page}>
      {isEmpty || !hasRequestedTabs ? (
        <ProgressIndicator />
      ) : (
        <TabView data={tabs} onTabSelectedCallback={(tab) => dispatch(onTabSelectedCallback(tab))} />
      )}
    </View>
  );
});

/** Shorter than the requests may take: the address service and the search for stores can add up to over 20 s. */
const MAX_WAIT_MS = 5_000;

/** Opens the list if the last used shopping tab is still being built. The customer then stays there. */
function useMaxWaitForTab(): void {
  const dispatch = useAppDispatch();
  const { timers } = useServices();
  const hasGivenUp = useRef(false);
  const isWaiting = useSelector(activeTabIndexSelector) === WAITING_FOR_TAB_INDEX;
  useEffect(() => {
    if (!isWaiting) return;
    const timer = timers.set(() => {
      hasGivenUp.current = true;
      dispatch(setActiveTab(DEFAULT_TAB_INDEX));
    }, MAX_WAIT_MS);
    return () => timers.clear(timer);
  }, [dispatch, timers, isWaiting]);
  const chosenIndex = useSelector((state: IAppState) => tabViewStateSelector(state).activeTabIndex);
  useEffect(() => {
    if (chosenIndex !== DEFAULT_TAB_INDEX) hasGivenUp.current = false;
  }, [chosenIndex]);
  // If the customer has opened no tab since, open the shopping tab the next time.
  useEffect(
    () => () => {
      if (hasGivenUp.current) dispatch(setActiveTab(undefined));
    },
    [dispatch],
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
