/**
 * A phone with the whole application on it, without its screens: a host, a network and a clock in the test's hand, the
 * stand-in services at the other end.
 *
 *     const phone = await anAppPhone({ features: { isListSdkV2Enabled: () => true } });
 *     await phone.do(isUserSignedIn());
 *     await phone.loseNetwork();
 *     expect(phone.sent('logevents')).toHaveLength(1);
 */
import { createApplicationContext } from '~/core/context/applicationContext';
import type { AbstractFeatureStore } from '~/core/features/featureStore';
import { createListSdk } from '~/sdk/facade/createListSdk';
import type { NativeModuleRegistryType } from '~/sdk/model/hostModules';
import { reducers } from '~/start/reducers';
import { handlePromiseRejection } from '~/state/fetch/rejection';
import { createAppServices } from '~/state/services/appServices';
import type { AppStore, AppThunk } from '~/state/thunk';
import { ann, type Person } from '../services/people';
import type { ServiceRequest } from '../services/wire';
import { createRandom } from './random';
import { SimulatedServices, type Weather } from './services';
import { SimulatedStorage } from './storage';
import { VirtualTime } from './virtualTime';

type Options = { signedIn?: Person | undefined; features?: Partial<AbstractFeatureStore> };
export type AppPhone = Awaited<ReturnType<typeof anAppPhone>>;

const FAIR: Weather = { there: 20, back: 20 };

export async function anAppPhone(options: Options = {}) {
  const time = new VirtualTime();
  const services = new SimulatedServices(time);
  const storage = new SimulatedStorage(time);
  const random = createRandom(1);
  const requests: ServiceRequest[] = [];
  const counters: Record<string, number> = {};
  const actions: string[] = [];
  const recording: typeof reducers = (state, action) => {
    actions.push(action.type);
    return reducers(state, action);
  };
  const listeners = new Set<(isConnected: boolean) => void>();

  const host = {
    signedIn: 'signedIn' in options ? options.signedIn : ann,
    /** Whom the host finds when it has asked for a sign-in. */
    signsInWhenAsked: undefined as Person | undefined,
    directedId: undefined as string | undefined,
    tokenFailure: undefined as string | undefined,
    prompts: 0,
    /** Addresses that the host was asked to open. */
    opened: [] as string[],
  };
  /** What the network does to a request; nothing for fair weather. */
  const network = { isConnected: true, weather: (_: ServiceRequest): Partial<Weather> | undefined => undefined };

  const fetch = services.createFetch(
    (request) => (network.isConnected ? { ...FAIR, ...network.weather(request) } : { ...FAIR, isLost: true }),
    (request) => requests.push(request),
  );

  async function start() {
    const run = time.createTimers();
    const door = storage.open();
    const { listSdk, stateStoreManager, tools } = createListSdk({
      clock: { now: () => time.now },
      timers: run.timers,
      randomBytes: random.bytes,
      fetch,
      storage: door.storage,
      stored: { auth: 'own', metric: 'own', preference: 'own' },
      onReplayFailure: (text) => void handlePromiseRejection(appStore().dispatch, text),
    });
    const appStore = () => listSdk.getStateStore() as unknown as AppStore;
    const size = { width: 390, height: 844, scale: 3, fontScale: 1 };
    const device = { os: 'android', screen: () => size, window: () => size };
    const context = createApplicationContext({
      clock: tools.clock,
      randomBytes: random.bytes,
      device,
      notificationPermission: { check: async () => true, request: async () => true },
      stateStoreManager,
      createListSdk: () => listSdk,
    });
    context.setup(modulesOf(host, counters));
    Object.assign(context.getFeatureStore(), options.features);
    const appServices = createAppServices({
      tools,
      device,
      applicationContext: context,
      connectivity: {
        isConnected: async () => network.isConnected,
        subscribe(listener) {
          listeners.add(listener);
          return () => listeners.delete(listener);
        },
      },
      lorunService: { getLORUNApplicationId: async () => '', refreshRegionMonitors: async () => true },
      viroModule: { getActorWithActiveAccount: async () => host.signedIn?.personId },
    });
    const restored = new Promise<void>((resolve) => context.initializeStateStore(recording, resolve, appServices));
    await time.pass(0);
    await restored;
    appServices.connection.follow(appStore());
    const stop = () => {
      run.stop();
      door.kill('undone');
    };
    return { context, listSdk, services: appServices, store: appStore(), stop };
  }

  const phone = {
    ...(await start()),
    time,
    world: services.world,
    host,
    network,
    requests,
    counters,
    /** Types of all actions that reached the reducers. */
    actions,
    state: () => phone.store.getState(),
    /** Lets the action go as far as it can within a minute. */
    async do<Result>(action: AppThunk<Promise<Result>>): Promise<Result> {
      const outcome = phone.store.dispatch(action);
      await time.pass(60_000);
      return outcome;
    },
    /** Bodies of the requests that arrived at this operation. */
    sent: (operation: string) =>
      requests.filter(({ path }) => path.endsWith(operation)).map(({ body }) => body as Record<string, unknown>),
    /** The device finds or loses its network, and tells whoever listens. */
    async connect(isConnected: boolean) {
      network.isConnected = isConnected;
      for (const listener of [...listeners]) listener(isConnected);
      await time.pass(1_000);
    },
    /** Who listens to the device's network. */
    listeners,
    /** Kills the app and starts it again on the same storage. */
    async restart() {
      phone.stop();
      listeners.clear();
      Object.assign(phone, await start());
    },
  };
  return phone;
}

type Host = { signedIn: Person | undefined; signsInWhenAsked: Person | undefined; directedId: string | undefined };

function modulesOf(
  host: Host & { tokenFailure: string | undefined; prompts: number; opened: string[] },
  counters: Record<string, number>,
): NativeModuleRegistryType {
  const event = {
    addCounter(name: string, count: number) {
      counters[name] = (counters[name] ?? 0) + count;
      return event;
    },
    addTimer: () => event,
  };
  return {
    APP_INFO: {
      APP_NAME: 'Gvm',
      APP_VERSION: '7.1',
      OS: 'android',
      OS_VERSION: '15',
      RUNTIME_VERSION: '0.86',
      getApplicationInstallIdAsync: async () => 'install-1',
      getFrameworkVersionAsync: async () => '4.2',
    },
    APP_NAV: { navigateToUrl: (url) => void host.opened.push(url), forward: () => {}, back: () => {} },
    AUTH: {
      isRecognizedAsync: async () => host.signedIn !== undefined,
      getUserInfoAsync: () => Promise.reject(new Error('No test has asked for it yet')),
      async getAccessTokenAsync() {
        if (host.tokenFailure) throw new Error(host.tokenFailure);
        return host.signedIn?.accessToken ?? '';
      },
      getDirectedIdAsync: async () => host.directedId ?? host.signedIn?.directedId ?? '',
      async promptSignInAsync() {
        host.prompts += 1;
        host.signedIn = host.signsInWhenAsked;
      },
      subscribeToUserSignedIn: () => undefined,
      subscribeToUserSignedOut: () => undefined,
      unsubscribe: () => undefined,
    },
    ENVIRONMENT: {
      getDeviceModel: () => 'Model',
      getDeviceManufacturer: () => 'Maker',
      isMobileBetaBuild: () => false,
      getDeploymentStageAsync: async () => 'Prod',
      getPackageVersionAsync: async () => '1.4.0',
    },
    LOCALIZATION: {
      currentLocale: 'en_US',
      currentMarketplaceId: 'US',
      currentMarketplaceBaseUrl: 'https://www.corvane.example',
      getLocaleAsync: async () => 'en_US',
      getMarketplaceAsync: async () => 'US',
      getMarketplaceInfoAsync: async () => ({
        id: 'US',
        obfuscatedId: 'MKT1',
        secureBaseUrl: '',
        supportedLocales: ['en_US'],
        primaryLocale: 'en_US',
      }),
    },
    METRIC_LOGGER: {
      createMetricEvent: () => event,
      recordMetricEvent: () => undefined,
      createClickstreamMetricEvent: () => {
        throw new Error('No test has asked for it yet');
      },
      recordClickstreamMetricEvent: () => undefined,
      DataPointTypeCK: '3',
    },
  };
}
