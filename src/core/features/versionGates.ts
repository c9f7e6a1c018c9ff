/** Features that require a minimum version of the host. */
import type { AppBuildHelper } from '~/core/context/appBuildHelper';
import type { HostModules } from '~/core/context/hostModules';
import type { Device } from '~/platform/interfaces';
import type { IAppState } from '~/state/state';

export type VersionGates = ReturnType<typeof createVersionGates>;

const ANDROID_10 = 29;

export function createVersionGates(
  modules: HostModules,
  platform: Pick<Device, 'os' | 'apiLevel'>,
  build: AppBuildHelper,
) {
  const version = () => modules.getModule('APP_INFO').APP_VERSION;
  const isLowerThan = (android: string, ios: string) =>
    build.isBuildNumberLowerThan(platform.os, version(), android, ios);

  /** The fast path is the in-store view: the list shows the aisles of the selected store. */
  const isFastPathFeatureSupported = () =>
    build.isVersionCompatibleWith(
      version(),
      platform.os,
      build.isMobileBetaBuild(),
      '20.1.0.900',
      '15.1.900',
      '18.21',
      '13.21',
    );

  return {
    isFastPathFeatureSupported,
    isGeofenceFeatureSupported(isEnabledForAndroid10: boolean): boolean {
      if (platform.os !== 'android' || (platform.apiLevel ?? 0) < ANDROID_10) return isFastPathFeatureSupported();
      return isEnabledForAndroid10 && !build.isMobileBetaBuild() && !isLowerThan('20.2', '13.21');
    },
    isVIROForProfilePickerSupported(): boolean {
      try {
        return build.isMobileBetaBuild() || !isLowerThan('20.13', '15.13');
      } catch {
        return false;
      }
    },
  };
}

/** Whether a marketing link asks for the banner about nearby stores. */
export const isGeofenceIngressURLPresent = (state: IAppState): boolean =>
  state.appState.ingressInfo.query.get('geofenceBanner') === 'Y';
