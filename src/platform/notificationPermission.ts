// biome-ignore lint/correctness/useReactNativePlatformComponents: iOS has a file of its own beside this one.
import { PermissionsAndroid, Platform } from 'react-native';
import type { NotificationPermission } from './interfaces';

const { POST_NOTIFICATIONS } = PermissionsAndroid.PERMISSIONS;
/** Earlier versions of Android let every app notify. */
const isAsked = Number(Platform.Version) >= 33;

export const notificationPermission: NotificationPermission = {
  check: async () => !isAsked || PermissionsAndroid.check(POST_NOTIFICATIONS),
  request: async () =>
    !isAsked || (await PermissionsAndroid.request(POST_NOTIFICATIONS)) === PermissionsAndroid.RESULTS.GRANTED,
};
