import { calculateTimeInNetworkState } from '~/actions/connectivity/network';
import type { AppThunk } from '~/actions/thunk';

/** Records an event for the host. */
export const publishBIMetrics =
  (eventName: string): AppThunk =>
  (_, getState, { metrics, clock }) => {
    const timeInNetworkState = calculateTimeInNetworkState(getState(), clock.now());
    metrics.startLogQuarn(eventName).addRawData({ timeInNetworkState }).recordEvent();
  };
