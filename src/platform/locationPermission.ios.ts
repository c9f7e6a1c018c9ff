import type { LocationPermission } from './interfaces';

/** React Native can't ask iPhones for this. Customers read which permission is needed, not that they have denied it. */
export const locationPermission: LocationPermission = { isDenied: async () => false };
