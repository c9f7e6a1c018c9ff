import type { AppModules } from '~/platform/appModules';
import { createAccount } from './account';
import type { CallLog } from './callLog';
import { device } from './device';
import type { HostSettings } from './settings';

/** Creates the native modules that the chain's shell (src/host) expects from its app. */
export function createNativeModules(settings: () => HostSettings, { logCalls }: CallLog): AppModules {
  let actor = '';
  return {
    Auth: logCalls('Auth', createAccount(settings)),
    AppInfo: logCalls('AppInfo', {
      APP_VERSION: device.appVersion,
      OS: device.os,
      OS_VERSION: device.osVersion,
      getApplicationInstallIdAsync: async () => device.installId,
      getFrameworkVersion: async () => device.frameworkVersion,
      isAppInForegroundAsync: async () => document.visibilityState === 'visible',
    }),
    Environment: logCalls('Environment', {
      DEVICE_INFO: { DEVICE_MODEL: device.model, DEVICE_MANUFACTURER: device.manufacturer },
      getDeploymentStageAsync: async () => device.stage,
      getPackageVersionAsync: async () => device.appVersion,
    }),
    Localization: { currentMarketplaceId: device.marketplaceId },
    MetricLogger: logCalls('MetricLogger', {
      recordMetricEvent: async () => 'success',
      recordClickstreamMetricEvent: async () => 'success',
    }),
    VIRONativeModule: logCalls('VIRONativeModule', {
      getActiveAccount: async () => settings().user?.name,
      getCurrentActorForAccount: async () => actor,
      setCurrentActor: async (personId: string) => {
        actor = personId;
      },
    }),
    StoreInfo: logCalls('StoreInfo', { launchStoreSelector: () => {} }),
    Trivex: logCalls('Trivex', {
      getTreatmentAsync: async (name, defaultTreatment) => settings().treatments?.[name] ?? defaultTreatment,
      recordTriggerAsync: async () => undefined,
    }),
  };
}
