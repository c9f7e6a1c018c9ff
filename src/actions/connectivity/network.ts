/** Passes on what the device and the requests find out about the network. `connection.ts` reacts to it. */
import { ignoreResult } from '~/actions/metrics/recordOutcome';
import type { AppThunk } from '~/actions/thunk';
import { METRIC_EVENT_PUBLISH_STATUS, PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { DEVICE_CONNECTION_CHANGE, NETWORK_FAILURE } from '~/sdk/state/network';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { initNetworkListener, terminateNetworkListener } from '~/state/subscriptions';
import { NetworkChangeType, networkStateStartSelector } from './connection';

/** Milliseconds since the last change between online and offline. */
export const calculateTimeInNetworkState = (state: IAppState, now: number): number =>
  now - networkStateStartSelector(state);

/** Listens to the device's network. Safe to call again: replaces the previous listener, which would leak. */
export const onInitNetworkListener =
  (): AppThunk =>
  (dispatch, getState, { connectivity }) => {
    getState().subscriptions.networkChangeSubscription?.();
    dispatch(
      initNetworkListener(connectivity.subscribe((isConnected) => dispatch(handleNetworkChangeWithSDK(isConnected)))),
    );
  };

export const onTerminateNetworkListener = (): AppThunk => (dispatch, getState) => {
  getState().subscriptions.networkChangeSubscription?.();
  dispatch(terminateNetworkListener());
};

/** Handles a report of the device. Records each one, even if it changes nothing. */
export const handleNetworkChangeWithSDK =
  (isConnected: boolean): AppThunk =>
  (dispatch, getState, { listApi, connection, clock }) => {
    const name = isConnected ? EVENT.DEVICE_WENT_ONLINE : EVENT.DEVICE_WENT_OFFLINE;
    const event = listApi.startSDKMetricEvent(name, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL).addRawData({
      networkChangeType: NetworkChangeType.NETWORK_LISTENER,
      // The field has this name in both directions.
      timeOffline: calculateTimeInNetworkState(getState(), clock.now()),
    });
    ignoreResult(listApi.logEventAsync(event, METRIC_EVENT_PUBLISH_STATUS.SUCCESS));
    if (isConnected === getState().network.isOnline) return;
    connection.setOnlineFromDevice(isConnected);
    dispatch({ type: DEVICE_CONNECTION_CHANGE, isNetworkConnected: isConnected });
  };

/** Call when a request got a response. */
export const onConnectionSuccess =
  (): AppThunk =>
  (_, getState, { connection }) => {
    if (!getState().network.isOnline) connection.setOnline(true);
  };

/** Call when a request got no response. */
export const onConnectionFailure =
  (): AppThunk =>
  (dispatch, getState, { connection, kova }) => {
    dispatch({ type: NETWORK_FAILURE });
    // The switch itself counts the failure that takes it offline.
    if (getState().network.isOnline) connection.setOnline(false);
    else kova.start(EVENT.HTTP_REQUEST_NETWORK_FAILURE).record();
  };
