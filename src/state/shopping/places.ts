/** Delivery addresses and pickup stores, and the chosen one. */
import { booleanOr, stringOr } from '~/sdk/model/reading';
import { type Fields, isRecord, isString } from '~/sdk/model/typeGuards';

export const RoleIds = { InStore: 'InStore', Delivery: 'Delivery', Pickup: 'Pickup' } as const;
/** A shopping mode. */
export type RoleId = keyof typeof RoleIds;

/** One of the customer's addresses. */
export type OrbelAddress = {
  readonly id: string;
  readonly title: string;
  readonly addressLine: string;
  readonly city: string;
  readonly state: string;
  readonly zipCode: string;
  readonly countryCode: string;
  /** `true` if the brand doesn't deliver there. */
  readonly unselectable: boolean;
};

/** A store where the customer can pick up an order. */
export type OrbelStore = {
  /** Its id at the address service. */
  readonly id: string;
  /** Its id at all other services. */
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

/** `role` decides which field applies. The other one can be left over from an earlier choice. */
export type ChosenPlace = {
  readonly role?: RoleId | undefined;
  readonly deliveryAddress?: OrbelAddress | undefined;
  readonly pickupStore?: OrbelStore | undefined;
};

/** What an order needs. */
export type Shop = ChosenPlace & { readonly brandId: string; readonly role: RoleId };

/** Removes the field that doesn't match `role`. */
export const withoutStalePlace = ({ role, deliveryAddress, pickupStore }: ChosenPlace): ChosenPlace => ({
  role,
  deliveryAddress: role === 'Delivery' ? deliveryAddress : undefined,
  pickupStore: role === 'Pickup' ? pickupStore : undefined,
});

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

/** The location's id for the address service. */
export const placeIdOf = ({ role, deliveryAddress, pickupStore }: ChosenPlace): string | undefined =>
  role === 'Delivery' ? deliveryAddress?.id : role === 'Pickup' ? pickupStore?.id : undefined;

/** The location's id for the order page. */
export const orderPageIdOf = (place: ChosenPlace): string | undefined =>
  place.role === 'Pickup' ? place.pickupStore?.regionId : placeIdOf(place);

export const isPlaceServed = (place: ChosenPlace): boolean =>
  placeIdOf(place) !== undefined && !(place.role === 'Delivery' && place.deliveryAddress?.unselectable);

/** The location as analytics events may contain it: without street and postal code. */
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
