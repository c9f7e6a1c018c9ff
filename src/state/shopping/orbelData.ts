import type { OrbelAddress, OrbelStore } from './places';

export const DestinationType = {
  ADDRESS_ID: 'ADDRESS_ID',
  POSTAL_CODE: 'POSTAL_CODE',
  COUNTRY_CODE: 'COUNTRY_CODE',
  EMPTY: '',
} as const;

/** The customer's location at the marketplace. */
export type IOrbelDestination = { readonly type: string; readonly value: string };

type Selected = {
  readonly destinationType?: string | undefined;
  readonly currentZipCode?: string | undefined;
  /** The id of an address or of a pickup store. */
  readonly currentAddressId?: string | undefined;
  readonly selectedDeliveryAddress?: OrbelAddress | undefined;
  readonly selectedPickupStore?: OrbelStore | undefined;
};

/** The address service's response for one brand. */
export type BrandOrbelData = Selected & {
  readonly deliveryAddresses: readonly OrbelAddress[];
  readonly pickupStores: readonly OrbelStore[];
};

/**
 * The responses for all brands, by brand id, without brands that the service doesn't know. The selected location comes
 * from the last response. Not every brand delivers to an address: use `findDeliveryAddress`.
 */
export type IOrbelData = Selected & {
  readonly deliveryAddresses: Readonly<Record<string, readonly OrbelAddress[]>>;
  readonly pickupStores: Readonly<Record<string, readonly OrbelStore[]>>;
};

/** Returns the address, or `undefined` if the brand doesn't deliver there. */
export function findDeliveryAddress(
  brandId: string,
  id: string | undefined,
  data: IOrbelData,
): OrbelAddress | undefined {
  const address = data.deliveryAddresses[brandId]?.find((listed) => listed.id === id);
  return address?.unselectable ? undefined : address;
}
