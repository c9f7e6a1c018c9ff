/** Features that require a minimum version of the host. */
import { currentHost } from '~/core/context/currentHost';
import type { IAppState } from '~/state/state';

const ANDROID_10 = 29;

const hostVersion = () => currentHost().modules.getModule('APP_INFO').APP_VERSION;
const isLowerThan = (android: string, ios: string) =>
  currentHost().build.isBuildNumberLowerThan(currentHost().platform.os, hostVersion(), android, ios);

/** The fast path is the in-store view: the list shows the aisles of the selected store. */
export function isFastPathFeatureSupported(): boolean {
  const { build, platform } = currentHost();
  return build.isVersionCompatibleWith(
    hostVersion(),
    platform.os,
    build.isMobileBetaBuild(),
    '20.1.0.900',
    '15.1.900',
    '18.21',
    '13.21',
  );
}

export function isGeofenceFeatureSupported(isEnabledForAndroid10: boolean): boolean {
  const { build, platform } = currentHost();
  if (platform.os !== 'android' || (platform.apiLevel ?? 0) < ANDROID_10) return isFastPathFeatureSupported();
  return isEnabledForAndroid10 && !build.isMobileBetaBuild() && !isLowerThan('20.2', '13.21');
}

export function isVIROForProfilePickerSupported(): boolean {
  try {
    return currentHost().build.isMobileBetaBuild() || !isLowerThan('20.13', '15.13');
  } catch {
    return false;
  }
}

/** Whether a marketing link asks for the banner about nearby stores. */
export const isGeofenceIngressURLPresent = (state: IAppState): boolean =>
  state.appState.ingressInfo.query.get('geofenceBanner') === 'Y';
