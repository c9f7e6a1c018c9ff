import type { AppThunk } from '~/actions/thunk';
import { endOfflineSession, offlineStartTimeSelector, startOfflineSession } from '~/state/metric';
import { EVENT } from '~/state/metrics/events';

/** Starts to measure the time offline. Only time in the foreground counts. */
export const onStartOfflineSession =
  (): AppThunk =>
  (dispatch, getState, { clock }) => {
    if (!getState().network.isOnline) dispatch(startOfflineSession(clock.now()));
  };

export const onEndOfflineSession =
  (): AppThunk =>
  (dispatch, getState, { metrics }) => {
    const startTime = offlineStartTimeSelector(getState());
    if (!startTime) return;
    const event = metrics.startLogQuarn(EVENT.END_OFFLINE_SESSION, startTime).addOfflineActionInformation(false);
    dispatch(endOfflineSession());
    event.recordEvent();
  };
