import type { LocationPermission } from './interfaces';

export const locationPermission: LocationPermission = {
  isDenied: async () => (await navigator.permissions.query({ name: 'geolocation' })).state === 'denied',
};
