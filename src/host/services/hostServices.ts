import { appEvents } from '~/platform/appEvents';
import type { KeyValueStorage, LegacyStorage } from '~/platform/interfaces';
import { nativeModule } from '~/platform/native';
import type { NativeModuleRegistryType } from '~/sdk/model/hostModules';
import type { NSLCoreRoot } from '~/start/nslCoreRoot';
import type { ShellState } from '../shell';
import { createAppInfoService } from './appInfo';
import { createAppNavService } from './appNav';
import { createAuthService } from './auth';
import { createCounterLogger } from './counters';
import { createEnvironmentService } from './environment';
import { createFeatureAccessModule, createTrivexService } from './experiments';
import { createListService } from './listService';
import { createLocalizationService } from './localization';
import { createMetricLoggerService } from './metricLogger';
import { createStorageService } from './storage';
import { createViewEventsModule } from './viewEvents';

export type HostServices = ReturnType<typeof createHostServices>;

/** All that the shell builds over the app's native modules: once per process, when the screen's code has loaded. */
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
  /** Tells the state of the newest root; absent before the first. */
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
    listService: createListService(ListSdk, appEvents, KOVALogger, () => root.getAppState?.()),
    /** Business events go out through the core. Before it has a state store they are lost, and nobody minds. */
    logBIEvent(eventName: string): void {
      try {
        ListSdk.publishBIMetrics(eventName);
      } catch {}
    },
    root,
    MainPage,
  };
}

/** What the core gets of them. The other types of modules this app does not have. */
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
