// biome-ignore lint/correctness/useReactNativePlatformComponents: iOS uses a separate file.
import { PermissionsAndroid } from 'react-native';
import type { LocationPermission } from './interfaces';

export const locationPermission: LocationPermission = {
  isDenied: async () => !(await PermissionsAndroid.check(PermissionsAndroid.PERMISSIONS.ACCESS_FINE_LOCATION)),
};
