/** The application put together as on a phone, on whatever device is handed in. */
import { combineReducers } from 'redux';
import { createApplicationContext } from '~/core/context/applicationContext';
import { AppSessionData } from '~/core/context/appSessionData';
import { NativeModuleManager } from '~/core/context/hostModules';
import type { Connectivity, Device, KeyValueStorage } from '~/platform/ports';
import { profilesReducer } from '~/profiles/state/profiles';
import { createListSdk } from '~/sdk/facade/createListSdk';
import type { Fetch } from '~/sdk/http/fetch';
import type { NativeModuleRegistryType } from '~/sdk/model/hostModules';
import type { StoredSlice } from '~/sdk/state/persistence/sliceRecords';
import { rootReducers } from '~/sdk/state/rootState';
import { clmStoreConfigReducer } from '~/shopping/state/clmStoreConfig';
import { onlineShoppingRootReducer } from '~/shopping/state/onlineShoppingRoot';
import { onlineShoppingSelectionReducer } from '~/shopping/state/onlineShoppingSelection';
import { appStateReducer } from '~/state/appState';
import { authReducer } from '~/state/auth';
import { createConnection } from '~/state/connectivity/connection';
import { corvaneListReducer } from '~/state/corvaneList';
import { onStartPollingEvents, onStopPollingEvents } from '~/state/fetch/poller';
import { handlePromiseRejection } from '~/state/fetch/rejection';
import { ftuxReducer } from '~/state/ftux';
import { metricReducer } from '~/state/metric';
import { createAppMetrics } from '~/state/metrics/appMetrics';
import { onSyncMetricQueue } from '~/state/metrics/metricQueue';
import { onEndOfflineSession, onStartOfflineSession } from '~/state/metrics/offlineSession';
import { preferenceReducer } from '~/state/preference';
import { remoteConfigReducer } from '~/state/remoteConfig';
import { ListService } from '~/state/services/listService';
import { AuthenticationHandler } from '~/state/signIn/authenticationHandler';
import { onRefreshAccessToken } from '~/state/signIn/signIn';
import { subscriptionsReducer } from '~/state/subscriptions';
import { syncReducer } from '~/state/sync';
import type { AppServices, AppStore, LorunService, VIROModule } from '~/state/thunk';
import { tooltipReducer } from '~/state/tooltipInfo';
import { uiStateReducer } from '~/state/uiState';
import { legacyStoreReducer } from '~/stores/state/store';

const reducers = combineReducers({
  ...rootReducers,
  corvaneList: corvaneListReducer,
  appState: appStateReducer,
  remoteConfig: remoteConfigReducer,
  clmStoreConfig: clmStoreConfigReducer,
  metric: metricReducer,
  auth: authReducer,
  preference: preferenceReducer,
  ftux: ftuxReducer,
  subscriptions: subscriptionsReducer,
  sync: syncReducer,
  uiState: uiStateReducer,
  tooltipInfo: tooltipReducer,
  store: legacyStoreReducer,
  onlineShoppingSelection: onlineShoppingSelectionReducer,
  onlineShoppingRoot: onlineShoppingRootReducer,
  profiles: profilesReducer,
});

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
  const getStore = (): AppStore => listSdk.getStateStore() as unknown as AppStore;
  const { listSdk, stateStoreManager, tools } = createListSdk({
    ...on,
    onReplayFailure: (text) => void handlePromiseRejection(getStore().dispatch, text),
  });
  const applicationContext = createApplicationContext({
    clock,
    randomBytes,
    device,
    notificationPermission: { check: async () => false, request: async () => false },
    stateStoreManager,
    createListSdk: () => listSdk,
  });
  applicationContext.setup(hostModules);

  const modules = new NativeModuleManager();
  modules.setModule({ type: 'AUTH', module: hostModules.AUTH });
  for (const type of ['APP_INFO', 'LOCALIZATION', 'ENVIRONMENT'] as const) {
    modules.setModule({ type, module: hostModules[type] });
  }
  const metrics = createAppMetrics({ clock, randomBytes, device, getStore });
  const authenticationHandler = new AuthenticationHandler(
    modules,
    tools.authTokenGetter,
    () => void getStore().dispatch(onRefreshAccessToken()).catch(() => undefined),
  );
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
    listService: new ListService({
      ...tools,
      lorunService,
      getAccessToken: authenticationHandler.getAccessTokenFromZENTRYOrSignIn,
      getState: () => getStore().getState(),
    }),
    appSession: new AppSessionData(modules, randomBytes),
    metrics,
    connection: createConnection(listSdk, metrics, {
      online: [onEndOfflineSession, onSyncMetricQueue, onStartPollingEvents],
      offline: [onStartOfflineSession, onStopPollingEvents],
    }),
    connectivity,
  };
  await new Promise<void>((resolve) => applicationContext.initializeStateStore(reducers, resolve, services));
  await Promise.resolve();
  services.connection.follow(getStore());
  return { store: getStore(), services };
}
