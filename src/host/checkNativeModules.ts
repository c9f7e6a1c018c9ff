import type { AppModules } from '~/platform/appModules';
import { nativeModule } from '~/platform/native';
import { isStorageLinked } from '~/platform/storage';

type RequiredKey<T> = { [Key in keyof T]-?: undefined extends T[Key] ? never : Key }[keyof T];

const requiredMembers = {
  Auth: { isRecognizedAsync: true, getUserInfoAsync: true, getAccessTokenAsync: true, getDirectedIdAsync: true },
  AppInfo: {
    APP_VERSION: true,
    OS: true,
    OS_VERSION: true,
    getFrameworkVersion: true,
    isAppInForegroundAsync: true,
  },
  Environment: { DEVICE_INFO: true, getDeploymentStageAsync: true, getPackageVersionAsync: true },
  Localization: { currentMarketplaceId: true },
  MetricLogger: { recordMetricEvent: true, recordClickstreamMetricEvent: true },
  StoreInfo: { launchStoreSelector: true },
  Trivex: { getTreatmentAsync: true, recordTriggerAsync: true },
} satisfies { [Name in RequiredKey<AppModules>]: Record<RequiredKey<AppModules[Name]>, true> };

/**
 * Throws an error that names everything that the app's native modules lack. Without this check, the screen would only
 * fail when it uses them: it would stay on its loading page or store nothing, with nothing in the log.
 */
export function checkNativeModules(): void {
  const missing = Object.entries(requiredMembers).flatMap(([name, members]) => {
    const module: Readonly<Record<string, unknown>> | null = nativeModule(name as keyof typeof requiredMembers);
    if (!module) return [name];
    // `null` is a value: the app may not know a constant before a sign-in.
    const isMissing = (member: string) => module[member] === undefined;
    return Object.keys(members)
      .filter(isMissing)
      .map((member) => `${name}.${member}`);
  });
  if (!isStorageLinked()) missing.push('@react-native-async-storage/async-storage');
  if (missing.length > 0) throw new Error(`The app's native modules lack ${missing.join(', ')}`);
}
