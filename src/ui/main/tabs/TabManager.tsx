import { memo, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { tabListSelector } from '~/selectors/tabs';
import { useAppDispatch } from '~/ui/kit/appStore';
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
  const hasRequestedTabs = useRef(false);
  // In a layout effect, so that the page doesn't flash a progress indicator. Runs again if a reset removes the tabs.
  useLayoutEffect(() => {
    if (hasRequestedTabs.current && !isEmpty) return;
    hasRequestedTabs.current = true;
    dispatch(getAllTabs({ appMountTime, loadPageEventName }));
  }, [dispatch, appMountTime, loadPageEventName, isEmpty]);
  useRecordTabFirstRender(appMountTime);

  return (
    <View style={styles.page}>
      {isEmpty ? (
        <ProgressIndicator />
      ) : (
        <TabView data={tabs} onTabSelectedCallback={(tab) => dispatch(onTabSelectedCallback(tab))} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({ page: { flex: 1 } });
