import type { Geolocation, IStore, UnitOfMeasurement } from '~/sdk/model/stores';

const EARTH_RADIUS: Record<UnitOfMeasurement, number> = { MI: 3958.8, KM: 6371, M: 6_371_000 };
const RADIANS_PER_DEGREE = Math.PI / 180;

/** Returns the great-circle distance. Treats an unknown unit, from a service or an older version, as miles. */
export function getHaversineDistance(from: Geolocation, to: Geolocation, unit: UnitOfMeasurement): number {
  const latitudeDelta = (to.latitude - from.latitude) * RADIANS_PER_DEGREE;
  const longitudeDelta = (to.longitude - from.longitude) * RADIANS_PER_DEGREE;
  const h =
    Math.sin(latitudeDelta / 2) ** 2 +
    Math.cos(from.latitude * RADIANS_PER_DEGREE) *
      Math.cos(to.latitude * RADIANS_PER_DEGREE) *
      Math.sin(longitudeDelta / 2) ** 2;
  // Rounding can lift `h` slightly above 1 for opposite points, where the arcsine is undefined.
  return (EARTH_RADIUS[unit] ?? EARTH_RADIUS.MI) * 2 * Math.asin(Math.min(1, Math.sqrt(h)));
}

/** Returns the store with its distance from `location`. A store without coordinates stays as it is. */
export function updateDistance(store: IStore, location: Geolocation, unit: UnitOfMeasurement): IStore {
  if (!store.geolocation) return store;
  const distance = getHaversineDistance(store.geolocation, location, unit);
  return { ...store, distance: { distance, unitOfMeasurement: unit } };
}
