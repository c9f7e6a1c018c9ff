import type { OrbelAddress, OrbelStore } from './places';

export const DestinationType = {
  ADDRESS_ID: 'ADDRESS_ID',
  POSTAL_CODE: 'POSTAL_CODE',
  COUNTRY_CODE: 'COUNTRY_CODE',
  EMPTY: '',
} as const;

/** Where the marketplace believes the customer to shop. */
export type IOrbelDestination = { readonly type: string; readonly value: string };

type Selected = {
  readonly destinationType?: string | undefined;
  readonly currentZipCode?: string | undefined;
  /** Of an address or of a pickup store. */
  readonly currentAddressId?: string | undefined;
  readonly selectedDeliveryAddress?: OrbelAddress | undefined;
  readonly selectedPickupStore?: OrbelStore | undefined;
};

/** What the address service knows for one brand. */
export type BrandOrbelData = Selected & {
  readonly deliveryAddresses: readonly OrbelAddress[];
  readonly pickupStores: readonly OrbelStore[];
};

/**
 * The same for all brands, by brand id; a brand that the service does not know is missing. What is selected comes from
 * the brand that was answered last. Whether an address is served differs from brand to brand: ask `findDeliveryAddress`.
 */
export type IOrbelData = Selected & {
  readonly deliveryAddresses: Readonly<Record<string, readonly OrbelAddress[]>>;
  readonly pickupStores: Readonly<Record<string, readonly OrbelStore[]>>;
};

/** The address as the brand sees it; nothing where the brand does not deliver. */
export function findDeliveryAddress(
  brandId: string,
  id: string | undefined,
  data: IOrbelData,
): OrbelAddress | undefined {
  const address = data.deliveryAddresses[brandId]?.find((listed) => listed.id === id);
  return address?.unselectable ? undefined : address;
}
