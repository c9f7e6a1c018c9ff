import type { AppMetrics } from '~/actions/metrics/appMetrics';
import type { AppStore, AppThunk } from '~/actions/thunk';
import type { Unsubscribe } from '~/platform/interfaces';
import type { ListSdk } from '~/sdk/facade/listSdk';
import type { INetworkState } from '~/sdk/state/network';
import { SDK_NETWORK_STATE } from '~/sdk/state/networkSwitcher';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';

/** What detected the change, as reported in connectivity events. */
export const NetworkChangeType = { NETWORK_LISTENER: 0, NETWORK_SUCCESS: 1, NETWORK_FAILURE: 2 } as const;

/** Time of the last change between online and offline. Before the first one, the start of the session. */
export const networkStateStartSelector = ({ network, appState }: Pick<IAppState, 'network' | 'appState'>): number =>
  network.networkStateChangeTime || appState.sessionStartTime;

/** Dispatched in this order after each change. */
export type ConnectionReactions = {
  readonly online: readonly (() => AppThunk<unknown>)[];
  readonly offline: readonly (() => AppThunk<unknown>)[];
};

export type Connection = ReturnType<typeof createConnection>;

/**
 * Connects the app to the list SDK's network switch, which alone decides whether we are online: it holds requests back,
 * writes the `network` slice, and probes the service while offline. The app reports what it learns to the switch, and
 * reacts once to each change, also to those that the SDK has noticed itself.
 */
export function createConnection(
  listApi: Pick<ListSdk, 'switchNetworkStatus'>,
  metrics: AppMetrics,
  reactions: ConnectionReactions,
) {
  let isReportedByDevice = false;

  function record(startTime: number, { isOnline, networkStateChangeTime }: INetworkState) {
    const time = networkStateChangeTime - startTime;
    const { NETWORK_SUCCESS, NETWORK_FAILURE } = NetworkChangeType;
    const rawData = isOnline
      ? { networkChangeType: NETWORK_SUCCESS, timeOffline: time }
      : { networkChangeType: NETWORK_FAILURE, timeOnline: time };
    const name = isOnline ? EVENT.DEVICE_WENT_ONLINE : EVENT.DEVICE_WENT_OFFLINE;
    metrics.startLogQuarn(name).addRawData(rawData).recordEvent();
  }

  function setOnline(isOnline: boolean): void {
    listApi.switchNetworkStatus(isOnline ? SDK_NETWORK_STATE.ONLINE : SDK_NETWORK_STATE.OFFLINE);
  }

  return {
    setOnline,

    /** Records no event: `handleNetworkChangeWithSDK` already has. */
    setOnlineFromDevice(isOnline: boolean): void {
      isReportedByDevice = true;
      setOnline(isOnline);
      isReportedByDevice = false;
    },

    /** Call once for each state store. */
    subscribeTo({ getState, subscribe, dispatch }: AppStore): Unsubscribe {
      let last = getState().network;
      return subscribe(() => {
        const before = last;
        last = getState().network;
        if (last.isOnline === before.isOnline) return;
        const { appState } = getState();
        if (!isReportedByDevice) record(networkStateStartSelector({ network: before, appState }), last);
        for (const react of last.isOnline ? reactions.online : reactions.offline) dispatch(react());
      });
    },
  };
}
