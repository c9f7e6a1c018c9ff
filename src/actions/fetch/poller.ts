/** Keeps the list on the screen fresh while the customer looks at it: others change it, too. */

import { onSyncMetricQueue } from '~/actions/metrics/metricQueue';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { repeat } from '~/platform/time';
import { FIRST_LIST_ID } from '~/sdk/model/temporaryRecords';
import { allListsSelector, currentListIdSelector } from '~/sdk/state/list';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { startPollingEvents, stopPollingEvents } from '~/state/subscriptions';
import { onFetchAllItems } from './fetchAllItems';
import { onFetchItemsByListIdV2, onFetchListItemsV2 } from './fetchListItems';

const PERIOD = 10_000;

/** However often it is asked for, one runs. */
export const onStartPollingEvents =
  (): AppThunk =>
  (dispatch, getState, { timers }) => {
    const state = getState();
    if (!state.network.isOnline) return;
    void dispatch(onSyncMetricQueue());
    if (featureStore().isPollerDisabledSelector(state) || state.subscriptions.itemPoller) return;
    const fetch = refresh(featureStore().isListSdkV2Enabled(state));
    dispatch(startPollingEvents(repeat(timers, PERIOD, () => dispatch(fetch))));
  };

const refresh =
  (isV2: boolean): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    // A fetch that somebody waits for is under way: one beside it would only overtake it.
    if (state.network.pendingItemReqCount > 0) return;
    const eventName = EVENT.FOREGROUND_POLLER_REFRESH;
    const fetchV2 = () =>
      hasList(state) ? onFetchItemsByListIdV2(eventName, undefined, { getAll: true }) : onFetchListItemsV2(eventName);
    dispatch(isV2 ? fetchV2() : onFetchAllItems(eventName)).catch(() => undefined);
  };

/**
 * There is none on a device that has never read one, and after another customer has signed in. What was typed then waits for
 * the default list, also when the customer has opened another meanwhile.
 */
const hasList = (state: IAppState) =>
  currentListIdSelector(state) !== '' && !allListsSelector(state).has(FIRST_LIST_ID);

/** The connection is back. A page that was left needs no fresh list; an empty one needs it now. */
export const onResumePollingEvents = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  if (!state.subscriptions.networkChangeSubscription) return;
  dispatch(onStartPollingEvents());
  if (!hasList(state)) dispatch(refresh(featureStore().isListSdkV2Enabled(state)));
};

export const onStopPollingEvents = (): AppThunk => (dispatch, getState) => {
  const { itemPoller } = getState().subscriptions;
  if (!itemPoller) return;
  itemPoller();
  dispatch(stopPollingEvents());
};
