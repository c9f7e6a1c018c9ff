/*
 * Wires the services that thunks receive into one object. Metrics and the authentication handler
 * are built first, because the connection and the list service take them as arguments. The thunks
 * given to the connection tie changes in connectivity to the offline session, the metric queue and
 * polling.
 */
import { AppSessionData } from '~/core/context/appSessionData';
import type { Device } from '~/platform/ports';
import type { SdkTools } from '~/sdk/config/tools';
import { createConnection } from '~/state/connectivity/connection';
import { onStartPollingEvents, onStopPollingEvents } from '~/state/fetch/poller';
import { createAppMetrics } from '~/state/metrics/appMetrics';
import { onSyncMetricQueue } from '~/state/metrics/metricQueue';
import { onEndOfflineSession, onStartOfflineSession } from '~/state/metrics/offlineSession';
import { AuthenticationHandler } from '~/state/signIn/authenticationHandler';
import { onRefreshAccessToken } from '~/state/signIn/signIn';
import type { AppServices, AppStore } from '~/state/thunk';
import { ListService } from './listService';

/**
 * The first four are passed through unchanged. The tools and the device serve to build the rest.
 */
type Parts = Pick<AppServices, 'applicationContext' | 'connectivity' | 'lorunService' | 'viroModule'> & {
  readonly tools: SdkTools;
  readonly device: Pick<Device, 'screen'>;
};

/** Builds what asynchronous actions receive. It comes before the store, and asks for it when it is used. */
export function createAppServices({ tools, device, ...given }: Parts): AppServices {
  const { clock, timers, randomBytes, modules, kova } = tools;
  const listApi = given.applicationContext.getListSdk();
  // The list SDK knows its own part of the state only.
  const getStore = () => listApi.getStateStore() as unknown as AppStore;

  const metrics = createAppMetrics({ clock, randomBytes, device, getStore });
  // The handler gets a callback, so the store is looked up only when a token needs refreshing.
  // Nobody waits for the dispatch, and the catch prevents an unhandled rejection.
  const authenticationHandler = new AuthenticationHandler(modules.getAuthService, tools.authTokenGetter, () => {
    getStore()
      .dispatch(onRefreshAccessToken())
      .catch(() => undefined);
  });
  return {
    ...given,
    clock,
    timers,
    randomBytes,
    modules,
    kova,
    listApi,
    metrics,
    authenticationHandler,
    appSession: new AppSessionData(modules, randomBytes),
    listService: new ListService({
      ...tools,
      ...given,
      getAccessToken: authenticationHandler.getAccessTokenFromZENTRYOrSignIn,
      // A function rather than a value: each call sees the current state, and building the service
      // doesn't touch the store.
      getState: () => getStore().getState(),
    }),
    connection: createConnection(listApi, metrics, {
      online: [onEndOfflineSession, onSyncMetricQueue, onStartPollingEvents],
      offline: [onStartOfflineSession, onStopPollingEvents],
    }),
  };
}
