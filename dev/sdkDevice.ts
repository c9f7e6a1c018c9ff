/*
 * Joins the SDK's tools to a plain object, `device`, which records what the SDK does and supplies
 * what it asks for. Requests are noted there and then go to the given `fetch` or to the device's
 * services. The host modules answer with fixed values, except that the account and its token
 * follow `device.signedIn`. State, owner and account are read anew at each call, so a test changes
 * them by assigning to the object, even after the tools are made.
 */
import { createSdkTools } from '~/sdk/facade/createSdkTools';
import type { Fetch, HttpRequest } from '~/sdk/http/fetch';
import type { AppInfoModule, AuthModule, EnvironmentModule, LocalizationModule } from '~/sdk/model/hostModules';
import { createSdkConfig } from '~/sdk/services/sdkConfig';
import type { RootState } from '~/sdk/state/rootState';
import { ann, people } from './services/people';
import { createServices } from './services/server';

type SentRequest = HttpRequest & { url: string };

/**
 * The tools of the list SDK on a device where Ann is signed in, over services of its own. Tests read from it what was
 * sent and counted, sign others in, and give a `fetch` where the service must answer something odd.
 */
export function createSdkDevice({ fetch }: { fetch?: Fetch } = {}) {
  const services = createServices();
  const device = {
    services,
    sent: [] as SentRequest[],
    /** Operational counters by name. */
    counters: {} as Record<string, number>,
    answered: [] as boolean[],
    signedIn: ann.directedId,
    owner: undefined as string | undefined,
    customersSeen: [] as string[],
    state: undefined as RootState | undefined,
  };

  const askServices: Fetch = async (url, request) => services.request(url, request);
  const tools = createSdkTools({
    clock: { now: Date.now },
    timers: { set: setTimeout, clear: (timer) => clearTimeout(timer as number) },
    randomBytes: (count) => crypto.getRandomValues(new Uint8Array(count)),
    fetch: async (url, request) => {
      // Noted before the answer, so requests that fail are in the list too.
      device.sent.push({ ...request, url });
      return (fetch ?? askServices)(url, request);
    },
    getState: () => device.state,
    isOnline: () => true,
    getOwner: () => device.owner,
    onCustomerSeen: (directedId) => {
      device.customersSeen.push(directedId);
      // The customer last seen becomes the owner, while `customersSeen` keeps the whole sequence,
      // repeats included.
      device.owner = directedId;
    },
    onAnswered: (isSuccess) => device.answered.push(isSuccess),
  });

  // One object serves as every metric event, and its methods return it so that calls can be
  // chained. Counts of the same name therefore add up across events: 1 and then 2 give 3.
  const event = {
    addCounter: (name: string, count: number) => {
      device.counters[name] = (device.counters[name] ?? 0) + count;
      return event;
    },
    addTimer: () => event,
  };
  tools.modules.setAppInfoService(appInfo);
  tools.modules.setAuthService({
    getDirectedIdAsync: async () => device.signedIn,
    // Looked up at each call, so the token changes with `signedIn`. An account that is not in
    // `people` gets an empty token, not an error.
    getAccessTokenAsync: async () => people.find(({ directedId }) => directedId === device.signedIn)?.accessToken ?? '',
  } as AuthModule);
  tools.modules.setEnvironmentService(environment);
  tools.modules.setLocalizationModuleService(localization);
  tools.modules.setMetricLoggerModuleService({
    createMetricEvent: () => event,
    recordMetricEvent: () => undefined,
    createClickstreamMetricEvent: () => {
      // Throws so that an unexpected clickstream event shows up in a test and isn't silently
      // dropped.
      throw new Error('The list SDK makes no clickstream events');
    },
    recordClickstreamMetricEvent: () => undefined,
    DataPointTypeCK: '3',
  });
  tools.modules.setSDKConfig(createSdkConfig(tools, false, false, {}));
  // Adds the tools to the same object and doesn't copy it: the functions above hold `device`, and
  // would miss what a test assigns to a copy.
  return Object.assign(device, { tools });
}

/**
 * May stand below the function that uses it, as that runs only when called, after the module has
 * loaded.
 */
const appInfo: AppInfoModule = {
  APP_NAME: 'Gvm',
  APP_VERSION: '7.1',
  OS: 'android',
  OS_VERSION: '15',
  RUNTIME_VERSION: '0.86',
  getApplicationInstallIdAsync: async () => 'install-1',
  getFrameworkVersionAsync: async () => '4.2',
};
const environment: EnvironmentModule = {
  getDeviceModel: () => 'Café 5',
  getDeviceManufacturer: () => 'Orbo',
  isMobileBetaBuild: () => false,
  getDeploymentStageAsync: async () => 'Prod',
  getPackageVersionAsync: async () => '1.4.0',
};
const localization: LocalizationModule = {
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
};
