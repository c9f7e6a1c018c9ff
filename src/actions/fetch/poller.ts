/** Keeps the list on the screen fresh while the customer looks at it: others change it, too. */

import { onSyncMetricQueue } from '~/actions/metrics/metricQueue';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { repeat } from '~/platform/time';
import { EVENT } from '~/state/metrics/events';
import { startPollingEvents, stopPollingEvents } from '~/state/subscriptions';
import { hasList, listFetchers } from './listFetchers';

const POLL_INTERVAL_MS = 10_000;

/** However often it is asked for, one runs. */
export const onStartPollingEvents =
  (): AppThunk =>
  (dispatch, getState, { timers }) => {
    const state = getState();
    if (!state.network.isOnline) return;
    void dispatch(onSyncMetricQueue());
    if (featureStore().isPollerDisabledSelector(state) || state.subscriptions.itemPoller) return;
    dispatch(startPollingEvents(repeat(timers, POLL_INTERVAL_MS, () => dispatch(refresh()))));
  };

const refresh = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  // A fetch that somebody waits for is under way: one beside it would only overtake it.
  if (state.network.pendingItemReqCount > 0) return;
  dispatch(listFetchers(state).current(EVENT.FOREGROUND_POLLER_REFRESH)).catch(() => undefined);
};

/** The connection or the page is back. A page that was left needs no fresh list; one without any needs it now. */
export const onResumePollingEvents = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  if (!state.subscriptions.networkChangeSubscription) return;
  dispatch(onStartPollingEvents());
  if (!hasList(state)) dispatch(refresh());
};

export const onStopPollingEvents = (): AppThunk => (dispatch, getState) => {
  const { itemPoller } = getState().subscriptions;
  if (!itemPoller) return;
  itemPoller();
  dispatch(stopPollingEvents());
};
