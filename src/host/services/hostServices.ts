import { appEvents } from '~/platform/appEvents';
import type { KeyValueStorage, LegacyStorage } from '~/platform/interfaces';
import { nativeModule } from '~/platform/native';
import type { NativeModuleRegistryType } from '~/sdk/model/hostModules';
import type { NSLCoreRoot } from '~/start/core';
import type { ShellState } from '../shell';
import { createAddItemEvents } from './addItemEvents';
import { createAppInfoService } from './appInfo';
import { createAppNavService } from './appNav';
import { createAuthService } from './auth';
import { createCounterLogger } from './counters';
import { createEnvironmentService } from './environment';
import { createFeatureAccessModule, createTrivexService } from './experiments';
import { createLocalizationService } from './localization';
import { createMetricLoggerService } from './metricLogger';
import { createStorageService } from './storage';
import { createViewEventsModule } from './viewEvents';

export type HostServices = ReturnType<typeof createHostServices>;

/** Wraps the app's native modules. Called once per process, when the screen's code has loaded. */
export function createHostServices(
  { ListSdk, MainPage }: Pick<NSLCoreRoot, 'ListSdk' | 'MainPage'>,
  storage: KeyValueStorage,
  legacyStorage: LegacyStorage,
) {
  const localizationServiceImpl = createLocalizationService(nativeModule('Localization'));
  const appInfoServiceImpl = createAppInfoService(nativeModule('AppInfo'));
  const environmentServiceImpl = createEnvironmentService(nativeModule('Environment'), nativeModule('AppInfo'));
  const metricLoggerServiceImpl = createMetricLoggerService(nativeModule('MetricLogger'));
  const KOVALogger = createCounterLogger(metricLoggerServiceImpl, localizationServiceImpl, appInfoServiceImpl);
  const authServiceImpl = createAuthService(nativeModule('Auth'), appEvents, KOVALogger);
  const trivexServiceImpl = createTrivexService(nativeModule('Trivex'));
  /** Returns the state of the latest shell. Unset before the first one. */
  const root: { getAppState?: () => ShellState } = {};
  return {
    localizationServiceImpl,
    appInfoServiceImpl,
    environmentServiceImpl,
    metricLoggerServiceImpl,
    KOVALogger,
    authServiceImpl,
    trivexServiceImpl,
    featureAccessModuleImpl: createFeatureAccessModule(trivexServiceImpl),
    viewEventsModuleImpl: createViewEventsModule(appEvents),
    appNavServiceImpl: createAppNavService(nativeModule('StoreInfo'), KOVALogger),
    storageService: createStorageService(storage, legacyStorage),
    listService: createAddItemEvents(ListSdk, appEvents, KOVALogger, () => root.getAppState?.()),
    /** Records an analytics event through the core. Events before the core has a state store are dropped on purpose. */
    logBIEvent(eventName: string): void {
      try {
        ListSdk.publishBIMetrics(eventName);
      } catch {}
    },
    root,
    MainPage,
  };
}

/** The modules for the core. This app doesn't have the other types. */
export const toHostModules = (services: HostServices): NativeModuleRegistryType => ({
  AUTH: services.authServiceImpl,
  ENVIRONMENT: services.environmentServiceImpl,
  APP_INFO: services.appInfoServiceImpl,
  APP_NAV: services.appNavServiceImpl,
  LOCALIZATION: services.localizationServiceImpl,
  METRIC_LOGGER: services.metricLoggerServiceImpl,
  VIEW_EVENTS: services.viewEventsModuleImpl,
  TRIVEX: services.trivexServiceImpl,
  FEATURE_ACCESS: services.featureAccessModuleImpl,
});
