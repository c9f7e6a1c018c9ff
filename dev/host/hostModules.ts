import { createMetricLoggerService } from '~/host/services/metricLogger';
import { appEvents } from '~/platform/appEvents';
import type { NativeModuleRegistryType } from '~/sdk/model/hostModules';
import { HOSTS } from '~/sdk/services/hosts';
import { createAccount, type SignInPrompt } from './account';
import type { CallLog } from './callLog';
import { device } from './device';
import { createExtraModules } from './extraModules';
import { createPages, type Pages } from './pages';
import type { HostSettings, ModuleSettings } from './settings';

/** Creates the host modules that the core needs. The settings choose the module types, and can replace any member. */
export function createHostModules(
  settings: () => HostSettings,
  prompt: SignInPrompt,
  { logCalls }: CallLog,
  { APP_NAV, VIEW_EVENTS }: Pages = createPages(),
): NativeModuleRegistryType {
  const { position, permissions, modules } = settings();
  const selected: ModuleSettings = {
    LOCATION: position !== undefined || permissions !== undefined,
    NOTIFICATION: permissions !== undefined,
    ...modules,
  };
  const defaults = { ...createDefaultModules(settings, prompt), APP_NAV, VIEW_EVENTS };
  const all = { ...defaults, ...createExtraModules(settings) };
  const misspelled = Object.keys(selected).find((type) => !(type in all));
  if (misspelled !== undefined) throw new Error(`There is no host module "${misspelled}"`);
  return Object.fromEntries(
    Object.entries(all)
      .filter(([type]) => selected[type] ?? type in defaults)
      .map(([type, module]) => [type, logCalls(type, { ...module, ...overrideMembers(module, selected[type]) })]),
  );
}

/** The module types that the chain's shell has, too. */
function createDefaultModules(settings: () => HostSettings, prompt: SignInPrompt) {
  const { locale: currentLocale = 'en_US', marketplace: currentMarketplaceId = 'US' } = settings();
  const site = new Map(Object.entries(HOSTS)).get(currentMarketplaceId) ?? HOSTS.US;
  const treatmentOf = async (experiment: string) => settings().treatments?.[experiment] ?? 'C';
  const deliver = async () => 'success';
  return {
    AUTH: {
      ...createAccount(settings),
      promptSignInAsync: prompt.open,
      subscribeToUserSignedIn: (callback) => appEvents.subscribe('UserSignedIn', () => callback()),
      subscribeToUserSignedOut: (callback) => appEvents.subscribe('UserSignedOut', () => callback()),
      unsubscribe: (subscription: { remove(): void }) => subscription.remove(),
    },
    APP_INFO: {
      APP_NAME: 'Gvm',
      APP_VERSION: device.appVersion,
      OS: device.os,
      OS_VERSION: device.osVersion,
      RUNTIME_VERSION: device.runtimeVersion,
      getApplicationInstallIdAsync: async () => device.installId,
      getFrameworkVersionAsync: async () => device.frameworkVersion,
    },
    ENVIRONMENT: {
      getDeviceModel: () => device.model,
      getDeviceManufacturer: () => device.manufacturer,
      isMobileBetaBuild: () => false,
      getDeploymentStageAsync: async () => device.stage,
      getPackageVersionAsync: async () => device.appVersion,
    },
    LOCALIZATION: {
      currentLocale,
      currentMarketplaceId,
      currentMarketplaceBaseUrl: site.production,
      getLocaleAsync: async () => currentLocale,
      getMarketplaceAsync: async () => currentMarketplaceId,
      getMarketplaceInfoAsync: async () => ({
        id: currentMarketplaceId,
        obfuscatedId: `A1MOCK${currentMarketplaceId}`,
        secureBaseUrl: site.production,
        supportedLocales: [currentLocale],
        primaryLocale: currentLocale,
      }),
    },
    METRIC_LOGGER: createMetricLoggerService({ recordMetricEvent: deliver, recordClickstreamMetricEvent: deliver }),
    TRIVEX: { getTreatmentAsync: treatmentOf, recordTriggerAsync: async () => undefined },
    FEATURE_ACCESS: { getFeatureFlag: treatmentOf },
  } satisfies NativeModuleRegistryType;
}

/** Returns the members to replace. A replaced function returns the given value, as a promise if the original does. */
function overrideMembers(module: object, overrides: ModuleSettings[string] = true): Record<string, unknown> {
  const members = Object.entries(typeof overrides === 'object' ? overrides : {}).map(([name, value]) => {
    const operation: unknown = Reflect.get(module, name);
    if (typeof operation !== 'function') return [name, value];
    return [name, (...args: unknown[]) => (operation(...args) instanceof Promise ? Promise.resolve(value) : value)];
  });
  return Object.fromEntries(members);
}
