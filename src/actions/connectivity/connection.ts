import type { AppMetrics } from '~/actions/metrics/appMetrics';
import type { AppStore, AppThunk } from '~/actions/thunk';
import type { Unsubscribe } from '~/platform/interfaces';
import type { ListSdk } from '~/sdk/facade/listSdk';
import type { INetworkState } from '~/sdk/state/network';
import { SDK_NETWORK_STATE } from '~/sdk/state/networkSwitcher';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';

/** Who found out, as connectivity events tell it. */
export const NetworkChangeType = { NETWORK_LISTENER: 0, NETWORK_SUCCESS: 1, NETWORK_FAILURE: 2 } as const;

/** Time of the last change between online and offline. Before the first one, the start of the session. */
export const networkStateStartSelector = ({ network, appState }: Pick<IAppState, 'network' | 'appState'>): number =>
  network.networkStateChangeTime || appState.sessionStartTime;

/** What begins or ends with the connection, in this order. */
export type ConnectionReactions = {
  readonly online: readonly (() => AppThunk<unknown>)[];
  readonly offline: readonly (() => AppThunk<unknown>)[];
};

export type Connection = ReturnType<typeof createConnection>;

/**
 * Whether we are online is decided in one place, the list SDK's switch: it holds requests back, writes the `network`
 * slice and asks by itself while nothing else would tell. Here the application tells it what it learns, and follows it:
 * once for each change, whoever has brought it about.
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

    /** The device's own reports have events of their own. */
    setOnlineFromDevice(isOnline: boolean): void {
      isReportedByDevice = true;
      setOnline(isOnline);
      isReportedByDevice = false;
    },

    /** Once for a store. */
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
