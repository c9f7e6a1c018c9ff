import { createConnection } from '~/actions/connectivity/connection';
import { onResumePollingEvents, onStopPollingEvents } from '~/actions/fetch/poller';
import { createAppMetrics } from '~/actions/metrics/appMetrics';
import { onSyncMetricQueue } from '~/actions/metrics/metricQueue';
import { onEndOfflineSession, onStartOfflineSession } from '~/actions/metrics/offlineSession';
import { AuthenticationHandler } from '~/actions/signIn/authenticationHandler';
import { onRefreshAccessToken } from '~/actions/signIn/signIn';
import type { AppServices, AppStore } from '~/actions/thunk';
import { AppSessionData } from '~/core/context/appSessionData';
import type { Device } from '~/platform/ports';
import type { SdkTools } from '~/sdk/config/tools';
import type { ListSdk } from '~/sdk/facade/listSdk';
import { ListService } from './listService';

type Parts = Pick<
  AppServices,
  'applicationContext' | 'listApi' | 'connectivity' | 'lifecycle' | 'lorunService' | 'viroModule'
> & {
  readonly tools: SdkTools;
  readonly device: Pick<Device, 'screen'>;
};

/** The list SDK knows its own part of the state only. */
export const getAppStore = (listApi: ListSdk) => listApi.getStateStore() as unknown as AppStore;

/** Builds what asynchronous actions receive. It comes before the store and the host, and asks for them when it is used. */
export function createAppServices({ tools, device, listApi, ...given }: Parts): AppServices {
  const { clock, timers, randomBytes, modules, kova } = tools;
  const getStore = () => getAppStore(listApi);

  const metrics = createAppMetrics({ clock, randomBytes, device, getStore });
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
      getState: () => getStore().getState(),
    }),
    connection: createConnection(listApi, metrics, {
      online: [onEndOfflineSession, onSyncMetricQueue, onResumePollingEvents],
      offline: [onStartOfflineSession, onStopPollingEvents],
    }),
  };
}
