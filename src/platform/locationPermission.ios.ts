import type { LocationPermission } from './interfaces';

/** React Native cannot ask an iPhone for this. Customers then read what they must allow, not that they have refused it. */
export const locationPermission: LocationPermission = { isDenied: async () => false };
