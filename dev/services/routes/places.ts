import { type Call, json } from '../http';
import { type Fields, isRecord, readNumber, readRecord, readString } from '../reading';
import type { Routes } from '../route';
import { ServiceError } from '../serviceError';
import { type Customer, find, type Geolocation, type Place } from '../world';

const EARTH_RADIUS: Record<string, number> = { MI: 3958.8, KM: 6371, M: 6371000 };

/** Stores, and the customer's subscriptions to reminders near them. */
export const placeRoutes: Routes = {
  'POST getallplaces': (call) => {
    const { getSubscribedStores, searchLocation, searchRadius } = readRecord(call.request.body);
    const customer = getCustomer(call);
    const isNear = isRecord(searchLocation)
      ? nearLocation(searchLocation, searchRadius)
      : nearPostalCode(customer.postalCode);
    const places = Object.values(call.world.places)
      .map((place) => ({ ...place, subscribedForGeofencing: customer.subscribedPlaceIds.includes(place.id) }))
      .filter((place) => isNear(place) || (getSubscribedStores === true && place.subscribedForGeofencing));
    return json({
      places,
      ...(!isRecord(searchLocation) && { customerLocation: { postalCode: customer.postalCode } }),
    });
  },
  'POST getplacesbyids': ({ world, request }) => {
    const { placeIds } = readRecord(request.body);
    if (!Array.isArray(placeIds)) throw new ServiceError('invalidInput', 'placeIds must be an array');
    return json({ places: placeIds.flatMap((id) => find(world.places, String(id)) ?? []) });
  },
  'POST subscribeToGeofenceNotification': () => json({}),
  'POST subscribePlaceForGeofenceNotification/*': (call, placeId) => subscribe(call, placeId, true),
  'POST unsubscribePlaceForGeofenceNotification/*': (call, placeId) => subscribe(call, placeId, false),
  'POST publishfeedback': ({ request }) => {
    const { feedbackUUID, feedbackType, feedbackProperties } = readRecord(request.body);
    readString(feedbackUUID, 'feedbackUUID');
    readRecord(feedbackProperties, 'feedbackProperties');
    if (feedbackType !== 0) throw new ServiceError('invalidInput', `There is no feedback of type ${feedbackType}`);
    return json({});
  },
};

function getCustomer({ world, customerId }: Call): Customer {
  const customer = find(world.customers, customerId);
  if (!customer) throw new ServiceError('notSignedIn', 'The access token belongs to no customer');
  return customer;
}

function subscribe(call: Call, placeId: string, isSubscribed: boolean) {
  if (!find(call.world.places, placeId)) throw new ServiceError('invalidInput', `There is no place ${placeId}`);
  const customer = getCustomer(call);
  const others = customer.subscribedPlaceIds.filter((id) => id !== placeId);
  customer.subscribedPlaceIds = isSubscribed ? [...others, placeId] : others;
  return json({ placeId, subscribedForGeofencing: isSubscribed });
}

type IsNear = (place: Place) => boolean;

function nearLocation({ postalCode, geolocation }: Fields, searchRadius: unknown): IsNear {
  if (postalCode !== undefined) return nearPostalCode(readString(postalCode, 'postalCode'));
  const { latitude, longitude } = readRecord(geolocation, 'geolocation');
  const position = { latitude: readNumber(latitude, 'latitude'), longitude: readNumber(longitude, 'longitude') };
  const { distance, unitOfMeasurement } = readRecord(searchRadius, 'searchRadius');
  const radius = readNumber(distance, 'distance') / (find(EARTH_RADIUS, String(unitOfMeasurement)) ?? Number.NaN);
  return (place) => angleBetween(place.geolocation, position) <= radius;
}

/** Treats postal codes as neighbors if their numbers are close. */
const nearPostalCode =
  (postalCode: string): IsNear =>
  ({ address }) =>
    Math.abs(Number(address.postalCode) - Number(postalCode)) < 200;

function angleBetween(a: Geolocation, b: Geolocation): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180;
  const haversine = (degrees: number) => Math.sin(radians(degrees) / 2) ** 2;
  const part =
    haversine(b.latitude - a.latitude) +
    Math.cos(radians(a.latitude)) * Math.cos(radians(b.latitude)) * haversine(b.longitude - a.longitude);
  return 2 * Math.asin(Math.sqrt(part));
}
