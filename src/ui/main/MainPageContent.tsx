import { useEffect, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { recordInitialList } from '~/actions/tips/tooltips';
import { isOnlineSelector } from '~/sdk/state/network';
import { currentListItemsOrUndefinedSelector } from '~/selectors/currentList';
import { shoppingListTypeSelector } from '~/selectors/tabs';
import type { IAppState } from '~/state/state';
import { useAppDispatch, useAppStore } from '~/ui/kit/appStore';
import { TimedMessageBanner } from '~/ui/kit/banners/TimedMessageBanner';
import { Toast } from '~/ui/kit/banners/Toast';
import { ComponentInjector } from '~/ui/slots/ComponentInjector';
import { MainPageHeaderWithErrorBoundary } from './header/MainPageHeader';
import { PageBottomSheet } from './PageBottomSheet';
import { getLoadPageEventName, logBundleDownloadMetrics, logPageMountMetrics } from './pageMetrics';
import { J4TopBar } from './top/J4TopBar';
import { MessageBanner } from './top/MessageBanner';
import { NewItemsBanner } from './top/NewItemsBanner';
import { useChromeInsets } from './top/useChromeInsets';

export type MainPageContentProps = {
  /** When the host mounted the screen. */
  readonly appMountTime?: number | undefined;
  /** When the host was asked to open the screen. */
  readonly initialIngressTime?: number | undefined;
  /** `false` if the page is refreshed in the background. */
  readonly isLoadApp: boolean;
};

/** The body of the screen: header and list, with the sheet and the banners. `TabManager` is usually in the list's slot. */
export function MainPageContent({ appMountTime, initialIngressTime, isLoadApp }: MainPageContentProps) {
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const [loadPageEventName] = useState(() => getLoadPageEventName(getState(), isLoadApp));
  const shoppingListType = useSelector(shoppingListTypeSelector);
  const chromeInsets = useChromeInsets();
  useEffect(() => {
    dispatch(logBundleDownloadMetrics(initialIngressTime, appMountTime));
    dispatch(logPageMountMetrics(appMountTime));
  }, [dispatch, initialIngressTime, appMountTime]);

  const hasList = useSelector((state: IAppState) => currentListItemsOrUndefinedSelector(state) !== undefined);
  useEffect(() => {
    if (hasList) dispatch(recordInitialList());
  }, [dispatch, hasList]);

  return (
    <Toast contentStyle={styles.toastContentStyle} messageStyle={styles.toastMessageStyle}>
      <View style={[styles.page, chromeInsets]}>
        <PageBottomSheet />
        <TimedMessageBanner />
        <OfflineBar />
        <NewItemsBanner />
        <J4TopBar />
        <MainPageHeaderWithErrorBoundary />
        <ComponentInjector inject={{ name: shoppingListType, passThroughProps: { appMountTime, loadPageEventName } }} />
      </View>
    </Toast>
  );
}

const OfflineBar = () => (useSelector(isOnlineSelector) ? null : <MessageBanner />);

const styles = StyleSheet.create({
  page: { flex: 1 },
  toastContentStyle: { marginTop: Platform.OS === 'android' ? 0 : 20 },
  toastMessageStyle: { fontSize: 15, lineHeight: 20 },
});
