/** The texts of the link above the list, which shows where the customer shops and opens the store selector. */
import { featureStore } from '~/core/features/current';
import { getLocalizedConstants } from '~/resources/constants';
import { isCurrentListDefaultListSelector } from '~/selectors/currentList';
import { selectedStoreSelector } from '~/selectors/stores/selectedStore';
import { getIsJ4InstoreModeEnabled } from '~/state/shopping/clmStoreConfig';
import { onlineShoppingSelectionSelector } from '~/state/shopping/onlineShoppingSelection';
import type { RoleId } from '~/state/shopping/places';
import type { IAppState } from '~/state/state';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';
import { shouldShowOrbelLocation } from './itemOffers';

/** Whether the link offers to change the shopping mode. There are two variants. */
export function isStatusAwareSelector(state: IAppState): boolean {
  const features = featureStore();
  const hasVariant =
    features.isStatusAwareStoreSelectorV1Enabled(state) || features.isStatusAwareStoreSelectorV2Enabled(state);
  return features.isStatusAwareStoreSelectorLaunched(state) && hasVariant;
}

/** A line names the store. A bar also names the shopping mode. Most apps have neither. */
export type StoreLinkKind = 'line' | 'bar';

export function storeLinkKindSelector(state: IAppState): StoreLinkKind | undefined {
  const features = featureStore();
  if (features.isOrderMyGroceryEnabledSelector(state) || features.isStatusAwareStoreSelectorLaunched(state)) {
    const isInLocalMarket = getIsJ4InstoreModeEnabled(state) && features.isJ4InstoreModeLaunched(state);
    return isInLocalMarket ? undefined : 'bar';
  }
  const isOffered =
    (features.isTreskIntegrationEnabledSelector(state) && features.isFastPathFeatureSupported(state)) ||
    features.isStoreSelectorEnabledSelector(state);
  return isOffered && isCurrentListDefaultListSelector(state) ? 'line' : undefined;
}

/** Derived from the chosen locations, not from `role`. `undefined` without a location. */
export function shoppingModeSelector(state: IAppState): RoleId | undefined {
  const { pickupStore, deliveryAddress } = onlineShoppingSelectionSelector(state);
  if (selectedStoreSelector(state)) return 'InStore';
  if (pickupStore) return 'Pickup';
  return deliveryAddress && 'Delivery';
}

export function shoppingModeText(mode: RoleId | undefined): string {
  const { IN_STORE, PICKUP, DELIVERY, SHOP_YOUR_LIST } = getLocalizedConstants();
  return mode ? { InStore: IN_STORE, Pickup: PICKUP, Delivery: DELIVERY }[mode] : SHOP_YOUR_LIST;
}

const brandNames: Readonly<Record<string, string | undefined>> = {
  [GVM_BRAND_ID]: 'Greyvale',
  [BRIZO_BRAND_ID]: 'Corvane Brizo',
};
const brandName = (brandId = '') => brandNames[brandId] ?? '';

/** The location after the shopping mode, with a leading space. Empty if there is none. */
export function bannerTextSelector(state: IAppState): string {
  const store = selectedStoreSelector(state);
  if (store) return ` ${brandName(store.brandId)} ${store.name}`;
  const { brandId, role, deliveryAddress, pickupStore } = onlineShoppingSelectionSelector(state);
  if (role === 'Delivery' && deliveryAddress)
    return ` ${brandName(brandId)} ${getLocalizedConstants().TO} ${deliveryAddress.title}`;
  return role === 'Pickup' && pickupStore ? ` ${brandName(brandId)} ${pickupStore.name}` : '';
}

export const linkTextSelector = (state: IAppState): string =>
  isStatusAwareSelector(state) ? getChangeText(state) : getPlaceText(state);

function getChangeText(state: IAppState): string {
  const texts = getLocalizedConstants();
  const { role, deliveryAddress, pickupStore } = onlineShoppingSelectionSelector(state);
  if (selectedStoreSelector(state)) {
    const canChange = featureStore().isStatusAwareStoreSelectorV1Enabled(state);
    return canChange ? texts.CHANGE_FROM_INSTORE : texts.GO_BACK_TO_SHOPPING_OPTIONS;
  }
  if (role === 'Delivery' && deliveryAddress) return texts.CHANGE_FROM_DELIVERY;
  return role === 'Pickup' && pickupStore ? texts.CHANGE_FROM_PICKUP : texts.SHOP_YOUR_LIST_DEFAULT;
}

function getPlaceText(state: IAppState): string {
  const { IN_STORE, DELIVERY, PICKUP, SHOP_IN_GVM_AND_BRIZO, SELECT_A_STORE } = getLocalizedConstants();
  const features = featureStore();
  const store = selectedStoreSelector(state);
  if (store) return `${IN_STORE} ${brandName(store.brandId)} ${store.name}`;
  const { role, deliveryAddress, pickupStore } = onlineShoppingSelectionSelector(state);
  if (features.isStoreSelectorEnabledSelector(state) && shouldShowOrbelLocation(state)) {
    if (role === 'Delivery' && deliveryAddress) return `${DELIVERY} ${deliveryAddress.title}`;
    if (role === 'Pickup' && pickupStore) return `${PICKUP} ${brandName(pickupStore.brandId)} ${pickupStore.name}`;
  }
  return features.isOrderMyGroceryEnabledSelector(state) ? SHOP_IN_GVM_AND_BRIZO : SELECT_A_STORE;
}
