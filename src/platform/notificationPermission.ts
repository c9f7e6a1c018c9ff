// biome-ignore lint/correctness/useReactNativePlatformComponents: iOS uses a separate file.
import { PermissionsAndroid, Platform } from 'react-native';
import type { NotificationPermission } from './interfaces';

const { POST_NOTIFICATIONS } = PermissionsAndroid.PERMISSIONS;
/** Before Android 13 (API level 33), every app may show notifications. */
const needsPermission = Number(Platform.Version) >= 33;

export const notificationPermission: NotificationPermission = {
  check: async () => !needsPermission || PermissionsAndroid.check(POST_NOTIFICATIONS),
  request: async () =>
    !needsPermission || (await PermissionsAndroid.request(POST_NOTIFICATIONS)) === PermissionsAndroid.RESULTS.GRANTED,
};
