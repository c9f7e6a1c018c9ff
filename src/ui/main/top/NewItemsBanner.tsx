import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { onResetUpdateSources } from '~/actions/items/changeItems';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { featureStore } from '~/core/features/current';
import { hasNewUpdateReminders } from '~/lists/updateReminders';
import { getLocalizedConstants } from '~/resources/constants';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { currentListIdSelector, currentListItemsSelector } from '~/sdk/state/list';
import { appStateSelector } from '~/state/appState';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { onLoadTopBanner, onUnLoadTopBanner } from '~/state/uiState';
import { useAppDispatch, useAppStore } from '~/ui/kit/appStore';
import { messageBannerStyles } from '~/ui/kit/banners/messageBannerStyles';
import { PlainBanner } from '~/ui/kit/banners/PlainBanner';
import { useTimer } from '~/ui/kit/useTimer';

const REMOTE_UPDATE_REMINDER_BANNER_TIMEOUT = 6000;

/** Says for a few seconds that others have added items, if the feature is on. */
export function NewItemsBanner() {
  const isEnabled = useSelector((state: IAppState) => featureStore().isUVZRemoteUpdateReminderEnabledSelector(state));
  return isEnabled ? <Reminder /> : null;
}

function Reminder() {
  const dispatch = useAppDispatch();
  if (!useIsReminderShown()) return null;
  const { newItemsBannerView, newItemsBannerText } = messageBannerStyles();
  return (
    <PlainBanner
      text={getLocalizedConstants().NEW_ITEMS_MESSAGE}
      viewStyle={newItemsBannerView}
      textStyle={newItemsBannerText}
      onLoadTopBanner={() => dispatch(onLoadTopBanner())}
      onUnLoadTopBanner={() => dispatch(onUnLoadTopBanner())}
    />
  );
}

const takeSnapshot = (state: IAppState) => ({
  listId: currentListIdSelector(state),
  items: currentListItemsSelector(state),
  isInBackground: ['inactive', 'background'].includes(appStateSelector(state)),
});

/** Subscribes to the state store directly, so that a changed item doesn't re-render the banner. */
function useIsReminderShown(): boolean {
  const store = useAppStore();
  const timer = useTimer();
  const [isShown, setIsShown] = useState(false);

  useEffect(() => {
    let last = takeSnapshot(store.getState());
    let isBannerShown = false;

    function setBannerShown(next: boolean) {
      isBannerShown = next;
      setIsShown(next);
      if (next) timer.start(() => setBannerShown(false), REMOTE_UPDATE_REMINDER_BANNER_TIMEOUT);
      else timer.stop();
    }
    /** Marks the list's items as seen, and hides the banner. */
    function clearReminders(listId: string) {
      store.dispatch(onResetUpdateSources(listId));
      if (isBannerShown) setBannerShown(false);
    }

    return store.subscribe(() => {
      const before = last;
      last = takeSnapshot(store.getState());
      const { listId, items, isInBackground } = last;
      if (isInBackground && !before.isInBackground) clearReminders(listId);
      if (listId === before.listId && items === before.items) return;

      const isSameList = listId === before.listId;
      const shouldShow = !isBannerShown && hasNewUpdateReminders(isSameList, before.items, items);
      if (!isSameList) clearReminders(before.listId || listId);
      if (!shouldShow) return;
      setBannerShown(true);
      store.dispatch(recordSdkEvent(EVENT.NEW_REMOTE_LIST_ITEMS_RECEIVED, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL));
    });
  }, [store, timer]);
  return isShown;
}
