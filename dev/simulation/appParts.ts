/** The application put together as on a phone, on whatever device is handed in. */
import { createApplicationContext } from '~/core/context/applicationContext';
import type { Connectivity, Device, KeyValueStorage } from '~/platform/ports';
import { createListSdk } from '~/sdk/facade/createListSdk';
import type { Fetch } from '~/sdk/http/fetch';
import type { NativeModuleRegistryType } from '~/sdk/model/hostModules';
import type { StoredSlice } from '~/sdk/state/persistence/sliceRecords';
import { reducers } from '~/start/reducers';
import { handlePromiseRejection } from '~/state/fetch/rejection';
import { createAppServices } from '~/state/services/appServices';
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
  readonly onAction?: (type: string) => void;
};

export async function startApp(on: AppDevice) {
  const { clock, randomBytes, device, hostModules } = on;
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

  const services = createAppServices({ ...on, tools, applicationContext });
  const reducer: typeof reducers = (state, action) => {
    on.onAction?.(action.type);
    return reducers(state, action);
  };
  await new Promise<void>((resolve) => applicationContext.initializeStateStore(reducer, resolve, services));
  await Promise.resolve();
  const store = getStore();
  services.connection.follow(store);
  return { store, services };
}
