import { calculateTimeInNetworkState } from '~/actions/connectivity/network';
import type { AppThunk } from '~/actions/thunk';

/** An event that the host wants recorded. */
export const publishBIMetrics =
  (eventName: string): AppThunk =>
  (_, getState, { metrics, clock }) => {
    const timeInNetworkState = calculateTimeInNetworkState(getState(), clock.now());
    metrics.startLogQuarn(eventName).addRawData({ timeInNetworkState }).recordEvent();
  };
