import type { AppThunk } from '~/actions/thunk';
import { endOfflineSession, offlineStartTimeSelector, startOfflineSession } from '~/state/metric';
import { EVENT } from '~/state/metrics/events';

/** From here on the time without a connection is measured, while the customer uses the app. */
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
