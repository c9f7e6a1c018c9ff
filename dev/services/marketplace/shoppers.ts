/*
 * Seeds the marketplace with two customers and a fixed set of pickup points. Addresses and pickup
 * points share the `Place` fields and refer to brands by id, so both can be matched against a
 * brand. `shoppers` is a function, so each call returns new records with empty carts, while
 * `pickupPoints` is one read-only array.
 */
import { ann, sam } from '../people';
import { BRIZO, GREYVALE, KETTERBY } from './brands';

/** What the marketplace's site stores about a customer. */
export type Shopper = {
  addresses: Address[];
  /** The customer's current location at the marketplace. */
  destination: Destination;
  /** Ids of pickup points where the customer has shopped. Missing in worlds saved by older versions. */
  usedPickupPoints?: string[];
  /** Quantities by product id (CSIN). */
  cart: Record<string, number>;
};

/**
 * The type decides how the value is read: for 'ADDRESS_ID' it is the `addressId` of an address,
 * for 'POSTAL_CODE' the code itself, such as '53703'.
 */
export type Destination = {
  destinationType: 'ADDRESS_ID' | 'POSTAL_CODE' | 'COUNTRY_CODE' | '';
  destinationValue: string;
};

type Place = { addressId: string; addressLine1: string; city: string; state: string; postalCode: string };
/**
 * `servedBy` holds brand ids, so the cabin can be reached by one brand only.
 */
export type Address = Place & { label: string; servedBy: string[] };
export type PickupPoint = Place & { name: string; brandId: string; storeRegionId: string; proximity: string };

const address = (
  addressId: string,
  label: string,
  addressLine1: string,
  [city, postalCode]: readonly [string, string],
  servedBy: string[],
): Address => ({ addressId, label, addressLine1, city, state: 'WI', postalCode, servedBy });

/**
 * The value must stay equal to the `addressId` of Ann's first address. All results of `shoppers`
 * share this object, so assign a new destination instead of changing its fields.
 */
const atHome: Destination = { destinationType: 'ADDRESS_ID', destinationValue: 'home' };

export const shoppers = (): Record<string, Shopper> => ({
  [ann.customerId]: {
    addresses: [
      address('home', 'Home', '12 Linden Avenue', ['Madison', '53704'], [GREYVALE, BRIZO, KETTERBY]),
      address('sams-place', 'Sam’s place', '301 Shore Road, Apt 4', ['Middleton', '53562'], [GREYVALE, BRIZO]),
      address('cabin', 'Cabin', '9 Pine Track', ['Lodi', '53555'], [BRIZO]),
    ],
    destination: atHome,
    cart: {},
  },
  [sam.customerId]: {
    addresses: [address('flat', 'Flat', '301 Shore Road, Apt 4', ['Middleton', '53562'], [GREYVALE, BRIZO])],
    destination: { destinationType: 'POSTAL_CODE', destinationValue: '53703' },
    cart: {},
  },
});

/**
 * One number yields both ids: '1' becomes 'pickup-1' and 'region-1', so numbers must be unique.
 */
const pickupPoint = (
  number: string,
  brandId: string,
  name: string,
  addressLine1: string,
  postalCode: string,
  proximity: string,
): PickupPoint => ({
  addressId: `pickup-${number}`,
  storeRegionId: `region-${number}`,
  brandId,
  name,
  addressLine1,
  city: 'Madison',
  state: 'WI',
  postalCode,
  proximity,
});

export const pickupPoints: readonly PickupPoint[] = [
  pickupPoint('1', GREYVALE, 'Greyvale Market - Harborside', '210 Front Street', '53703', '0.4 MI'),
  pickupPoint('2', GREYVALE, 'Greyvale Market - Orchard Hill', '48 Linden Avenue', '53704', '1.3 MI'),
  pickupPoint('3', BRIZO, 'Corvane Brizo - Mill Lane', '77 Mill Lane', '53703', '0.9 MI'),
  pickupPoint('4', KETTERBY, 'Ketterby at the Station', '2 Station Square', '53703', '1.1 MI'),
];
