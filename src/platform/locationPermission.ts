// biome-ignore lint/correctness/useReactNativePlatformComponents: iOS uses a separate file.
import { PermissionsAndroid } from 'react-native';
import type { LocationPermission } from './interfaces';

const { ACCESS_FINE_LOCATION, ACCESS_COARSE_LOCATION } = PermissionsAndroid.PERMISSIONS;

export const locationPermission: LocationPermission = {
  // Since Android 12, customers can allow only the approximate location. That is enough to find stores.
  isDenied: async () =>
    !(await PermissionsAndroid.check(ACCESS_FINE_LOCATION)) &&
    !(await PermissionsAndroid.check(ACCESS_COARSE_LOCATION)),
};
