/** At which brands a customer can shop, and how: the rules by which shopping tabs are made. */
import type { ShoppingBrand } from '~/sdk/model/shopping';
import type { IStore } from '~/sdk/model/stores';
import type { OnlineShoppingSelectionState } from '~/state/shopping/onlineShoppingSelection';
import { DestinationType, findDeliveryAddress, type IOrbelData } from '~/state/shopping/orbelData';
import { type ChosenPlace, RoleIds } from '~/state/shopping/places';
import { type BrandShoppingPreference, initialInStoreState } from '~/state/shopping/storeSelections';
import { getMostRecentIngress } from '~/state/stores/ingresses';
import type { StoreChoice } from '~/state/stores/storeChoice';

/** What there is around the place where the marketplace believes the customer to shop. */
export type ShoppingOptions = {
  readonly orbelData: IOrbelData;
  /** Open to whoever comes by. */
  readonly walkInStores: readonly IStore[];
  /** Everybody else shops in stores only. */
  readonly isMember: boolean;
};

/** Those with a store near the customer come first, in the order of their stores. */
export function eligibleBrands(
  brands: readonly ShoppingBrand[],
  { orbelData, walkInStores, isMember }: ShoppingOptions,
): readonly ShoppingBrand[] {
  const inStore = walkInStores.flatMap(({ brandId }) => brands.find(({ id }) => id === brandId) ?? []);
  const online = isMember ? brands.filter(({ id }) => servesOnline(id, orbelData)) : [];
  return [...new Set([...inStore, ...online])];
}

function servesOnline(brandId: string, data: IOrbelData): boolean {
  const { destinationType, currentAddressId } = data;
  const stores = data.pickupStores[brandId] ?? [];
  if (destinationType === DestinationType.POSTAL_CODE) return stores.length > 0;
  if (destinationType !== DestinationType.ADDRESS_ID) return false;
  return findDeliveryAddress(brandId, currentAddressId, data) !== undefined || holds(stores, { id: currentAddressId });
}

type Identified = { readonly id: string | undefined };
const holds = (places: readonly Identified[] = [], place: Identified | undefined): boolean =>
  place !== undefined && places.some(({ id }) => id === place.id);

/** Whether the customer's own choice still holds. An address does, even one to which the brand no longer delivers. */
export function isSelectionValid(
  preference: BrandShoppingPreference | undefined,
  { orbelData, walkInStores, isMember }: ShoppingOptions,
): boolean {
  if (!preference) return false;
  const { brandId, shoppingMode, deliveryAddress, pickupStore, inStoreState } = preference;
  if (shoppingMode === RoleIds.InStore)
    return holds(walkInStores, getMostRecentIngress(inStoreState?.ingresses)?.store);
  if (!isMember) return false;
  return shoppingMode === RoleIds.Delivery
    ? holds(orbelData.deliveryAddresses[brandId], deliveryAddress)
    : holds(orbelData.pickupStores[brandId], pickupStore);
}

/** The choice that the whole app had before there were tabs. */
export type AppChoice = { readonly online: OnlineShoppingSelectionState; readonly inStore: StoreChoice };

/** `store` is the one to shop in, where the selection does not bring its own. */
export type InitialSelection = { readonly selection: BrandShoppingPreference; readonly store?: IStore };

/** With what a tab begins when no choice of its own holds. Nothing where the brand has no place that could be meant. */
export function getInitialSelection(
  brand: ShoppingBrand,
  current: BrandShoppingPreference | undefined,
  shoppingOptions: ShoppingOptions,
  appChoice: AppChoice,
): InitialSelection | undefined {
  const before = hasOwnPlace(current) ? undefined : selectionFromApp(brand, appChoice, shoppingOptions.orbelData);
  if (before && isSelectionValid(before, shoppingOptions)) return { selection: before };

  const place = shoppingOptions.isMember ? getMarketplacePlace(brand.id, shoppingOptions.orbelData) : undefined;
  const inStoreState = current?.inStoreState ?? initialInStoreState;
  if (place) return { selection: { ...selectionAt(brand, place), inStoreState } };
  const store = shoppingOptions.walkInStores.find(({ brandId }) => brandId === brand.id);
  return store && { selection: { ...selectionAt(brand, { role: RoleIds.InStore }), inStoreState }, store };
}

/** Whoever had a place of their own in this tab is not led back to the one that the app had before. */
function hasOwnPlace(current: BrandShoppingPreference | undefined): boolean {
  if (current?.shoppingMode === RoleIds.Delivery) return current.deliveryAddress !== undefined;
  if (current?.shoppingMode !== RoleIds.Pickup) return false;
  return current.pickupStore !== undefined || (current.inStoreState?.ingresses.length ?? 0) > 0;
}

function selectionFromApp(
  brand: ShoppingBrand,
  { online, inStore }: AppChoice,
  data: IOrbelData,
): BrandShoppingPreference | undefined {
  const { role, pickupStore } = online;
  const inStoreState = initialInStoreState;
  if (role === RoleIds.Delivery) {
    const deliveryAddress = findDeliveryAddress(brand.id, online.deliveryAddress?.id, data);
    return deliveryAddress && { ...selectionAt(brand, { role, deliveryAddress }), inStoreState };
  }
  if (role === RoleIds.Pickup && pickupStore?.brandId === brand.id)
    return { ...selectionAt(brand, { role, pickupStore }), inStoreState };
  if (role !== RoleIds.InStore || getMostRecentIngress(inStore.ingresses)?.store.brandId !== brand.id) return undefined;
  const { ingresses, savedPostalCode } = inStore;
  return { ...selectionAt(brand, { role }), inStoreState: { ...inStoreState, ingresses, savedPostalCode } };
}

/** The place where the marketplace believes the customer to shop, as far as the brand serves it. */
export function getMarketplacePlace(brandId: string, data: IOrbelData): ChosenPlace | undefined {
  const { selectedDeliveryAddress: selected, selectedPickupStore: pickupStore } = data;
  const isAtOtherBrand = pickupStore !== undefined && pickupStore.brandId !== brandId;
  const own = findDeliveryAddress(brandId, selected?.id, data);
  const isUndeliverable = selected !== undefined && own === undefined;
  // Who fetches their order at another brand can have this one's brought to their first address.
  const deliveryAddress = isAtOtherBrand
    ? findDeliveryAddress(brandId, data.deliveryAddresses[brandId]?.[0]?.id, data)
    : own;
  if (deliveryAddress && !isUndeliverable) return { role: RoleIds.Delivery, deliveryAddress };
  return holds(data.pickupStores[brandId], pickupStore) && !isAtOtherBrand
    ? { role: RoleIds.Pickup, pickupStore }
    : undefined;
}

const selectionAt = (
  brand: ShoppingBrand,
  { role = RoleIds.InStore, deliveryAddress, pickupStore }: ChosenPlace,
): BrandShoppingPreference => ({
  brandId: brand.id,
  brandMetadata: brand,
  shoppingMode: role,
  deliveryAddress,
  pickupStore,
  zipCode: undefined,
});
