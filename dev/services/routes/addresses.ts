/** The marketplace's address service: the customer's addresses, pickup points and current location. */

import { json, type PublicCall } from '../http';
import { type Brand, brands } from '../marketplace/brands';
import { findShopper } from '../marketplace/session';
import type { Address, Destination, PickupPoint } from '../marketplace/shoppers';
import type { Routes } from '../route';
import { ServiceError } from '../serviceError';

const nowhere: Destination = { destinationType: '', destinationValue: '' };

export const addressRoutes: Routes<PublicCall> = {
  'GET orbel/get-address-selections.html': (call) => json({ features: { AddressList: addressList(call) } }),
  'GET orbel/get-location-label.html': locationLabel,
  'POST delivery/ajax/address-change.html': (call) => {
    const { locationType, addressId = '', zipCode = '' } = call.request.query;
    const shopper = findShopper(call);
    if (!shopper) return json({ isValidAddress: 0 });
    const destinations = { ACCOUNT_ADDRESS: atAddress(call, addressId), LOCATION_INPUT: atPostalCode(zipCode) };
    const requested = Object.entries(destinations).find(([type]) => type === locationType);
    if (!requested) throw new ServiceError('invalidInput', `There is no location type ${locationType}`);
    const [, destination] = requested;
    if (destination) shopper.destination = destination;
    if (Object.hasOwn(call.world.pickupPoints, addressId))
      shopper.usedPickupPoints = [...new Set([...(shopper.usedPickupPoints ?? []), addressId])];
    return json({ isValidAddress: destination ? 1 : 0 });
  },
};

/** The same at the URLs of the site's next version, which sends the list as a JSON string. */
export const newAddressRoutes: Routes<PublicCall> = {
  'GET get-address-selections-view-model': (call) =>
    json({ features: { AddressList: JSON.stringify(addressList(call)) } }),
  'GET get-location-label': locationLabel,
};

function locationLabel(call: PublicCall) {
  return json({ selectedDestination: findShopper(call)?.destination ?? nowhere });
}

function atAddress(call: PublicCall, addressId: string): Destination | undefined {
  const known = [...(findShopper(call)?.addresses ?? []), ...Object.values(call.world.pickupPoints)];
  const isKnown = known.some((place) => place.addressId === addressId);
  return isKnown ? { destinationType: 'ADDRESS_ID', destinationValue: addressId } : undefined;
}

/** Postal codes in the US run from 00501 to 99950. */
const atPostalCode = (code: string): Destination | undefined =>
  /^\d{5}(-\d{4})?$/.test(code) && code > '00500' && code < '99951'
    ? { destinationType: 'POSTAL_CODE', destinationValue: code }
    : undefined;

/** Lists the customer's addresses, and the brand's pickup points that are near or that the customer has used. */
function addressList(call: PublicCall) {
  const { storeContext } = call.request.query;
  const brand = brands.find(({ navStoreName }) => navStoreName === storeContext);
  if (!brand) throw new ServiceError('invalidInput', `There is no store context ${storeContext}`);
  const { addresses = [], destination = nowhere, usedPickupPoints = [] } = findShopper(call) ?? {};
  const near = postalCodeOf(call, destination).slice(0, 3);
  const isNear = ({ postalCode }: PickupPoint) => near !== '' && postalCode.startsWith(near);
  const points = Object.values(call.world.pickupPoints).filter(
    (point) => point.brandId === brand.brandId && (isNear(point) || usedPickupPoints.includes(point.addressId)),
  );
  return {
    addressSection: { addressList: [...addresses.map(deliveryEntry(brand)), ...points.map(pickupEntry)] },
    selectedDestination: destination,
  };
}

function postalCodeOf(call: PublicCall, { destinationType, destinationValue }: Destination): string {
  if (destinationType === 'POSTAL_CODE') return destinationValue;
  const places = [...(findShopper(call)?.addresses ?? []), ...Object.values(call.world.pickupPoints)];
  return places.find(({ addressId }) => addressId === destinationValue)?.postalCode ?? '';
}

const deliveryEntry =
  ({ brandId }: Brand) =>
  ({ servedBy, ...address }: Address) => ({
    ...address,
    countryCode: 'US',
    isEnabled: servedBy.includes(brandId) ? 1 : 0,
    isPickUpLocation: false,
  });

const pickupEntry = ({ brandId: _, ...point }: PickupPoint) => ({
  ...point,
  label: point.name,
  countryCode: 'US',
  isEnabled: 1,
  isPickUpLocation: true,
});
