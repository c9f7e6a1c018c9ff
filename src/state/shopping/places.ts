/** The places at which the customer can shop, and the one that is chosen. */
import { booleanOr, stringOr } from '~/sdk/model/reading';
import { type Fields, isRecord, isString } from '~/sdk/model/typeGuards';

export const RoleIds = { InStore: 'InStore', Delivery: 'Delivery', Pickup: 'Pickup' } as const;
/** A way to shop. */
export type RoleId = keyof typeof RoleIds;

/** An address of the customer's. */
export type OrbelAddress = {
  readonly id: string;
  readonly title: string;
  readonly addressLine: string;
  readonly city: string;
  readonly state: string;
  readonly zipCode: string;
  readonly countryCode: string;
  /** The brand does not deliver there. */
  readonly unselectable: boolean;
};

/** A store where an order can be fetched. */
export type OrbelStore = {
  /** By which the address service knows it. */
  readonly id: string;
  /** By which all others do. */
  readonly regionId: string;
  readonly brandId: string;
  readonly name: string;
  readonly streetAddress: string;
  readonly city: string;
  readonly stateCode: string;
  readonly postalCode: string;
  readonly countryCode: string;
  readonly distance?: string | undefined;
};

/** Beside the place that is meant, one may be left from before: the role decides. */
export type ChosenPlace = {
  readonly role?: RoleId | undefined;
  readonly deliveryAddress?: OrbelAddress | undefined;
  readonly pickupStore?: OrbelStore | undefined;
};

/** An order needs a brand, and a place where it comes to the customer. */
export type Shop = ChosenPlace & { readonly brandId: string; readonly role: RoleId };

/** Without what is left from before. */
export const withoutStalePlace = ({ role, deliveryAddress, pickupStore }: ChosenPlace): ChosenPlace => ({
  role,
  deliveryAddress: role === 'Delivery' ? deliveryAddress : undefined,
  pickupStore: role === 'Pickup' ? pickupStore : undefined,
});

/** One that was kept. */
export const readStoredPlace = ({ role, deliveryAddress, pickupStore }: Fields): ChosenPlace => ({
  role: Object.values(RoleIds).find((known) => known === role),
  deliveryAddress: readStoredAddress(deliveryAddress),
  pickupStore: readStoredPickupStore(pickupStore),
});

function readStoredAddress(value: unknown): OrbelAddress | undefined {
  if (!isRecord(value) || !isString(value.id)) return undefined;
  return {
    id: value.id,
    title: stringOr(value.title, ''),
    addressLine: stringOr(value.addressLine, ''),
    city: stringOr(value.city, ''),
    state: stringOr(value.state, ''),
    zipCode: stringOr(value.zipCode, ''),
    countryCode: stringOr(value.countryCode, ''),
    unselectable: booleanOr(value.unselectable, false),
  };
}

function readStoredPickupStore(value: unknown): OrbelStore | undefined {
  if (!isRecord(value) || !isString(value.id)) return undefined;
  return {
    id: value.id,
    regionId: stringOr(value.regionId, ''),
    brandId: stringOr(value.brandId, ''),
    name: stringOr(value.name, ''),
    streetAddress: stringOr(value.streetAddress, ''),
    city: stringOr(value.city, ''),
    stateCode: stringOr(value.stateCode, ''),
    postalCode: stringOr(value.postalCode, ''),
    countryCode: stringOr(value.countryCode, ''),
    distance: stringOr(value.distance, undefined),
  };
}

/** For the address service. */
export const placeIdOf = ({ role, deliveryAddress, pickupStore }: ChosenPlace): string | undefined =>
  role === 'Delivery' ? deliveryAddress?.id : role === 'Pickup' ? pickupStore?.id : undefined;

/** For the page where the order is put together. */
export const orderPageIdOf = (place: ChosenPlace): string | undefined =>
  place.role === 'Pickup' ? place.pickupStore?.regionId : placeIdOf(place);

export const isPlaceServed = (place: ChosenPlace): boolean =>
  placeIdOf(place) !== undefined && !(place.role === 'Delivery' && place.deliveryAddress?.unselectable);

/** What events may tell of a place: the neighbourhood, not the house. */
export const loggablePlace = ({ deliveryAddress, pickupStore }: Omit<ChosenPlace, 'role'>) => ({
  storeId: pickupStore?.regionId,
  storeName: pickupStore?.name,
  storeStateCode: pickupStore?.stateCode,
  storeCountryCode: pickupStore?.countryCode,
  storeCity: pickupStore?.city,
  addressCity: deliveryAddress?.city,
  addressState: deliveryAddress?.state,
  addressCountryCode: deliveryAddress?.countryCode,
});
export type LoggablePlace = Partial<ReturnType<typeof loggablePlace>>;
