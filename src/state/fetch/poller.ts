/** Keeps the list on the screen fresh while the customer looks at it: others change it, too. */
import { featureStore } from '~/core/features/current';
import { repeat } from '~/platform/time';
import { currentListIdSelector } from '~/sdk/state/list';
import { EVENT } from '~/state/metrics/events';
import { onSyncMetricQueue } from '~/state/metrics/metricQueue';
import type { IAppState } from '~/state/state';
import { startPollingEvents, stopPollingEvents } from '~/state/subscriptions';
import type { AppThunk } from '~/state/thunk';
import { onFetchAllItems } from './fetchAllItems';
import { onFetchItemsByListIdV2, onFetchListItemsV2 } from './fetchListItems';

const PERIOD = 10_000;

/** However often it is asked for, one runs. */
export const onStartPollingEvents =
  (): AppThunk =>
  (dispatch, getState, { timers }) => {
    const state = getState();
    if (!state.network.isOnline) return;
    dispatch(onSyncMetricQueue()).catch(() => undefined);
    if (featureStore().isPollerDisabledSelector(state) || state.subscriptions.itemPoller) return;

    const eventName = EVENT.FOREGROUND_POLLER_REFRESH;
    const fetch = featureStore().isListSdkV2Enabled(state)
      ? () => (hasList(getState()) ? onFetchItemsByListIdV2(eventName, undefined, { getAll: true }) : findLists())
      : () => onFetchAllItems(eventName);
    const stop = repeat(timers, PERIOD, () => {
      // A fetch that somebody waits for is under way: one beside it would only overtake it.
      if (getState().network.pendingItemReqCount === 0) dispatch(fetch()).catch(() => undefined);
    });
    dispatch(startPollingEvents(stop));
  };

/** Another customer has signed in while the list was on the screen: there is no current one to read again. */
const hasList = (state: IAppState) => currentListIdSelector(state) !== '';
const findLists = () => onFetchListItemsV2(EVENT.FOREGROUND_POLLER_REFRESH);

/** The connection is back. A page that was left needs no fresh list. */
export const onResumePollingEvents = (): AppThunk => (dispatch, getState) => {
  if (getState().subscriptions.networkChangeSubscription) dispatch(onStartPollingEvents());
};

export const onStopPollingEvents = (): AppThunk => (dispatch, getState) => {
  const { itemPoller } = getState().subscriptions;
  if (!itemPoller) return;
  itemPoller();
  dispatch(stopPollingEvents());
};
