import type { SDKModuleInjectionManager } from '~/sdk/config/moduleInjection';
import type { Person } from '../services/people';

/** Registers the host modules that the list SDK uses. `onCount` is called with each operational counter. */
export function setHostModules(
  modules: SDKModuleInjectionManager,
  getSignedIn: () => Person | undefined,
  onCount: (name: string, count: number) => void = () => {},
) {
  modules.setAppInfoService({
    APP_NAME: 'Gvm',
    APP_VERSION: '7.1',
    OS: 'android',
    OS_VERSION: '15',
    RUNTIME_VERSION: '0.86',
    getApplicationInstallIdAsync: async () => 'install-1',
    getFrameworkVersionAsync: async () => '4.2',
  });
  modules.setEnvironmentService({
    getDeviceModel: () => 'Café 5',
    getDeviceManufacturer: () => 'Orbo',
    isMobileBetaBuild: () => false,
    getDeploymentStageAsync: async () => 'Prod',
    getPackageVersionAsync: async () => '1.4.0',
  });
  const marketplace = { id: 'US', obfuscatedId: 'MKT1', secureBaseUrl: '', supportedLocales: ['en_US'] };
  modules.setLocalizationModuleService({
    currentLocale: 'en_US',
    currentMarketplaceId: 'US',
    currentMarketplaceBaseUrl: 'https://www.corvane.example',
    getLocaleAsync: async () => 'en_US',
    getMarketplaceAsync: async () => 'US',
    getMarketplaceInfoAsync: async () => ({ ...marketplace, primaryLocale: 'en_US' }),
  });
  modules.setAuthService({
    getDirectedIdAsync: async () => getSignedIn()?.directedId ?? 'UNKNOWN',
    getAccessTokenAsync: async () => getSignedIn()?.accessToken ?? '',
    isRecognizedAsync: async () => getSignedIn() !== undefined,
    getUserInfoAsync: () => Promise.reject(new Error('Unused by the list SDK')),
    promptSignInAsync: () => Promise.reject(new Error('Unused by the list SDK')),
    subscribeToUserSignedIn: () => undefined,
    subscribeToUserSignedOut: () => undefined,
    unsubscribe: () => undefined,
  });
  const event = {
    addCounter(name: string, count: number) {
      onCount(name, count);
      return event;
    },
    addTimer: () => event,
  };
  modules.setMetricLoggerModuleService({
    createMetricEvent: () => event,
    recordMetricEvent: () => undefined,
    createClickstreamMetricEvent: () => {
      throw new Error('The list SDK records no clickstream events');
    },
    recordClickstreamMetricEvent: () => undefined,
    DataPointTypeCK: '3',
  });
}
