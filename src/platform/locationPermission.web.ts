import type { LocationPermission } from './ports';

export const locationPermission: LocationPermission = {
  isDenied: async () => (await navigator.permissions.query({ name: 'geolocation' })).state === 'denied',
};
