/** The rules for shopping tabs: which brands get one, and with which shopping mode and location it starts. */
import type { ShoppingBrand } from '~/sdk/model/shopping';
import type { IStore } from '~/sdk/model/stores';
import type { OnlineShoppingSelectionState } from '~/state/shopping/onlineShoppingSelection';
import { DestinationType, findDeliveryAddress, type IOrbelData } from '~/state/shopping/orbelData';
import { type ChosenPlace, RoleIds } from '~/state/shopping/places';
import { type BrandShoppingPreference, initialInStoreState } from '~/state/shopping/storeSelections';
import { getMostRecentIngress } from '~/state/stores/ingresses';
import type { StoreChoice } from '~/state/stores/storeChoice';

/** What is available near the customer's location at the marketplace. */
export type ShoppingOptions = {
  readonly orbelData: IOrbelData;
  /** Stores that customers can enter. */
  readonly walkInStores: readonly IStore[];
  /** Only members can shop online. */
  readonly isMember: boolean;
  /** `false` if the host has failed to provide the user info. `isMember` may then be wrong. */
  readonly isMembershipKnown: boolean;
};

/** Returns brands with a nearby store first, in the order of the stores. */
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

/** Whether the saved choice is still available. An address counts even if the brand no longer delivers there. */
export function isSelectionValid(
  preference: BrandShoppingPreference | undefined,
  { orbelData, walkInStores, isMember, isMembershipKnown }: ShoppingOptions,
): boolean {
  if (!preference) return false;
  const { brandId, shoppingMode, deliveryAddress, pickupStore, inStoreState } = preference;
  if (shoppingMode === RoleIds.InStore)
    return holds(walkInStores, getMostRecentIngress(inStoreState?.ingresses)?.store);
  // Without the user info, the customer may be a member: keep the choice.
  if (!isMember) return !isMembershipKnown;
  return shoppingMode === RoleIds.Delivery
    ? holds(orbelData.deliveryAddresses[brandId], deliveryAddress)
    : holds(orbelData.pickupStores[brandId], pickupStore);
}

/** The app's own choice, from before the customer had shopping tabs. */
export type AppChoice = { readonly online: OnlineShoppingSelectionState; readonly inStore: StoreChoice };

/** `store` is the initial store if the selection has none. */
export type InitialSelection = { readonly selection: BrandShoppingPreference; readonly store?: IStore };

/**
 * Returns the initial choice of a tab without a valid saved one: the app's own choice, unless the tab already had a
 * location; else the customer's location at the marketplace; else the first walk-in store of the brand. `undefined` if
 * the brand has none of them.
 */
export function getInitialSelection(
  brand: ShoppingBrand,
  current: BrandShoppingPreference | undefined,
  shoppingOptions: ShoppingOptions,
  appChoice: AppChoice,
): InitialSelection | undefined {
  const fromApp = hasOwnPlace(current) ? undefined : selectionFromApp(brand, appChoice, shoppingOptions.orbelData);
  if (fromApp && isSelectionValid(fromApp, shoppingOptions)) return { selection: fromApp };

  const place = shoppingOptions.isMember ? getMarketplacePlace(brand.id, shoppingOptions.orbelData) : undefined;
  const inStoreState = current?.inStoreState ?? initialInStoreState;
  if (place) return { selection: { ...selectionAt(brand, place), inStoreState } };
  const store = shoppingOptions.walkInStores.find(({ brandId }) => brandId === brand.id);
  return store && { selection: { ...selectionAt(brand, { role: RoleIds.InStore }), inStoreState }, store };
}

/** Whether the tab already had its own location. If so, don't go back to the app's older choice. */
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

/** The customer's location at the marketplace, if the brand serves it. */
export function getMarketplacePlace(brandId: string, data: IOrbelData): ChosenPlace | undefined {
  const { selectedDeliveryAddress: selected, selectedPickupStore: pickupStore } = data;
  const isAtOtherBrand = pickupStore !== undefined && pickupStore.brandId !== brandId;
  const own = findDeliveryAddress(brandId, selected?.id, data);
  const isUndeliverable = selected !== undefined && own === undefined;
  // If the selected pickup store belongs to another brand, use the first address for this one.
  const deliveryAddress = isAtOtherBrand
    ? findDeliveryAddress(brandId, data.deliveryAddresses[brandId]?.[0]?.id, data)
    : own;
  // Don't replace a selected address to which the brand doesn't deliver.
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
