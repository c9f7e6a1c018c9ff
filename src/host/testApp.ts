import type { AppModules, NativeClickstreamEvent, NativeMetricEvent } from '~/platform/appModules';

/** The chain's app as tests need it: signed out, version 4.2.0. */
export function createTestApp() {
  const recorded: (NativeMetricEvent | NativeClickstreamEvent)[] = [];
  const record = async (event: NativeMetricEvent | NativeClickstreamEvent) => recorded.push(event);
  const modules: AppModules = {
    Auth: {
      isRecognizedAsync: async () => false,
      getUserInfoAsync: async () => ({}),
      getAccessTokenAsync: async () => 'token',
      getDirectedIdAsync: async () => 'id',
    },
    AppInfo: {
      APP_VERSION: '4.2.0',
      OS: 'iOS',
      OS_VERSION: '18.2',
      RUNTIME_VERSION: '0.86',
      getFrameworkVersion: async () => '6.1',
      isAppInForegroundAsync: async () => true,
    },
    Environment: {
      DEVICE_INFO: { DEVICE_MODEL: 'Model', DEVICE_MANUFACTURER: 'Maker' },
      getDeploymentStageAsync: async () => 'Prod',
      getPackageVersionAsync: async () => '1.0',
    },
    Localization: { currentMarketplaceId: 'A1' },
    MetricLogger: { recordMetricEvent: record, recordClickstreamMetricEvent: record },
    StoreInfo: { launchStoreSelector() {} },
    Trivex: { getTreatmentAsync: async (_, treatment) => treatment, recordTriggerAsync: async () => undefined },
  };
  return { modules, recorded };
}
