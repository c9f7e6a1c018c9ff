/** Refreshes the visible list regularly: other devices change it, too. */

import { onSyncMetricQueue } from '~/actions/metrics/metricQueue';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { repeat } from '~/platform/time';
import { isListRefreshedSelector } from '~/sdk/state/list';
import { hasListSelector } from '~/selectors/currentList';
import { EVENT } from '~/state/metrics/events';
import { startPollingEvents, stopPollingEvents } from '~/state/subscriptions';
import { listFetchers } from './listFetchers';

const POLL_INTERVAL_MS = 10_000;

/** Safe to call again: keeps one poller. Starts none while offline. */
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
  // Skip this turn: a forced fetch is pending.
  if (state.network.pendingItemReqCount > 0) return;
  dispatch(listFetchers(state).current(EVENT.FOREGROUND_POLLER_REFRESH)).catch(() => undefined);
};

/** Call when the connection or the page is back. Does nothing while no page is shown. */
export const onResumePollingEvents = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  if (!state.subscriptions.networkChangeSubscription) return;
  dispatch(onStartPollingEvents());
  // Fetch a missing or unread list now, not at the poller's first turn in ten seconds.
  if (!hasListSelector(state) || !isListRefreshedSelector(state)) dispatch(refresh());
};

export const onStopPollingEvents = (): AppThunk => (dispatch, getState) => {
  const { itemPoller } = getState().subscriptions;
  if (!itemPoller) return;
  itemPoller();
  dispatch(stopPollingEvents());
};
