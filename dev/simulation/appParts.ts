/** The application put together as on a phone, on whatever device is handed in. */
import { createApplicationContext } from '~/core/context/applicationContext';
import { AppSessionData } from '~/core/context/appSessionData';
import type { Connectivity, Device, KeyValueStorage } from '~/platform/ports';
import { createListSdk } from '~/sdk/facade/createListSdk';
import type { Fetch } from '~/sdk/http/fetch';
import type { NativeModuleRegistryType } from '~/sdk/model/hostModules';
import type { StoredSlice } from '~/sdk/state/persistence/sliceRecords';
import { reducers } from '~/start/reducers';
import { createConnection } from '~/state/connectivity/connection';
import { onStartPollingEvents, onStopPollingEvents } from '~/state/fetch/poller';
import { handlePromiseRejection } from '~/state/fetch/rejection';
import { createAppMetrics } from '~/state/metrics/appMetrics';
import { onSyncMetricQueue } from '~/state/metrics/metricQueue';
import { onEndOfflineSession, onStartOfflineSession } from '~/state/metrics/offlineSession';
import { ListService } from '~/state/services/listService';
import { AuthenticationHandler } from '~/state/signIn/authenticationHandler';
import { onRefreshAccessToken } from '~/state/signIn/signIn';
import type { AppServices, AppStore, LorunService, VIROModule } from '~/state/thunk';

export type AppDevice = Pick<AppServices, 'clock' | 'timers' | 'randomBytes'> & {
  readonly fetch: Fetch;
  readonly storage: KeyValueStorage;
  readonly connectivity: Connectivity;
  readonly device: Device;
  readonly hostModules: NativeModuleRegistryType;
  readonly lorunService: LorunService;
  readonly viroModule: VIROModule;
  /** What is kept of the slices, beside lists and queue. */
  readonly stored: Readonly<Record<string, StoredSlice>>;
};

export async function startApp(on: AppDevice) {
  const { clock, timers, randomBytes, device, hostModules, lorunService, viroModule, connectivity } = on;
  const { listSdk, stateStoreManager, tools } = createListSdk({
    ...on,
    onReplayFailure: (text) => void handlePromiseRejection(getStore().dispatch, text),
  });
  const getStore = () => stateStoreManager.getStateStore() as unknown as AppStore;
  const applicationContext = createApplicationContext({
    clock,
    randomBytes,
    device,
    notificationPermission: { check: async () => false, request: async () => false },
    stateStoreManager,
    createListSdk: () => listSdk,
  });
  applicationContext.setup(hostModules);

  const metrics = createAppMetrics({ clock, randomBytes, device, getStore });
  const authenticationHandler = new AuthenticationHandler(
    applicationContext.getAuthModule,
    tools.authTokenGetter,
    () =>
      void getStore()
        .dispatch(onRefreshAccessToken())
        .catch(() => undefined),
  );
  const getAccessToken = authenticationHandler.getAccessTokenFromZENTRYOrSignIn;
  const services: AppServices = {
    clock,
    timers,
    randomBytes,
    modules: tools.modules,
    kova: tools.kova,
    applicationContext,
    listApi: listSdk,
    lorunService,
    viroModule,
    authenticationHandler,
    listService: new ListService({ ...tools, lorunService, getAccessToken, getState: () => getStore().getState() }),
    appSession: new AppSessionData(tools.modules, randomBytes),
    metrics,
    connection: createConnection(listSdk, metrics, {
      online: [onEndOfflineSession, onSyncMetricQueue, onStartPollingEvents],
      offline: [onStartOfflineSession, onStopPollingEvents],
    }),
    connectivity,
  };
  await new Promise<void>((resolve) => applicationContext.initializeStateStore(reducers, resolve, services));
  await Promise.resolve();
  const store = getStore();
  services.connection.follow(store);
  return { store, services };
}
