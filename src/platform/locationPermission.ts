// biome-ignore lint/correctness/useReactNativePlatformComponents: iOS has a file of its own beside this one.
import { PermissionsAndroid } from 'react-native';
import type { LocationPermission } from './interfaces';

export const locationPermission: LocationPermission = {
  isDenied: async () => !(await PermissionsAndroid.check(PermissionsAndroid.PERMISSIONS.ACCESS_FINE_LOCATION)),
};
