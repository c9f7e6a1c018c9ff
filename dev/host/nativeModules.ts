import type { AppModules } from '~/platform/appModules';

export function createNativeModules(): AppModules {
  return {
    Auth: {
      isRecognizedAsync: async () => false,
      getUserInfoAsync: async () => ({}),
      getAccessTokenAsync: async () => '',
      getDirectedIdAsync: async () => '',
    },
    AppInfo: {
      APP_VERSION: '4.2.0',
      OS: 'iOS',
      OS_VERSION: '18.2',
      RUNTIME_VERSION: '0.86.3',
      getApplicationInstallIdAsync: async () => 'dev-install',
      getFrameworkVersion: async () => '6.1',
      isAppInForegroundAsync: async () => true,
    },
    Environment: {
      DEVICE_INFO: { DEVICE_MODEL: 'Stand-in', DEVICE_MANUFACTURER: 'Greyvale' },
      getDeploymentStageAsync: async () => 'Prod',
      getPackageVersionAsync: async () => '1.0',
    },
    Localization: { currentMarketplaceId: 'A1DEVUS' },
    MetricLogger: { recordMetricEvent: async () => 'success', recordClickstreamMetricEvent: async () => 'success' },
    StoreInfo: { launchStoreSelector: () => {} },
    Trivex: { getTreatmentAsync: async (_, fallback) => fallback, recordTriggerAsync: async () => undefined },
  };
}
