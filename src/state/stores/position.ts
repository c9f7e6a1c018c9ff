import { getHaversineDistance } from '~/sdk/activities/places/distance';
import { type Geolocation, type IStore, UnitOfMeasurement } from '~/sdk/model/stores';

/** The device's position. `accuracy` is the possible error, in meters. */
export type Position = Geolocation & { readonly accuracy?: number | null | undefined };

/** In meters, plus the possible error of the position. */
export const AUTO_INGRESS_DISTANCE_THRESHOLD = 100;

export function isLocationInStoreRange(position: Position, { geolocation }: Pick<IStore, 'geolocation'>): boolean {
  if (!geolocation) return false;
  const distance = getHaversineDistance(geolocation, position, UnitOfMeasurement.METERS);
  return distance <= AUTO_INGRESS_DISTANCE_THRESHOLD + (position.accuracy ?? 0);
}

/** One minute of arc, in degrees. */
export const NON_RED_DECIMAL_ACCURACY = 1 / 60;

/** Moves a position by up to a minute of arc. The core's own services receive exact positions. */
export const decreaseAccuracy = ({ latitude, longitude }: Geolocation): Geolocation => ({
  latitude: latitude + randomOffset(),
  longitude: longitude + randomOffset(),
});

const randomOffset = () => Math.random() * NON_RED_DECIMAL_ACCURACY * (Math.random() < 0.5 ? 1 : -1);
