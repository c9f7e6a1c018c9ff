/** What the line above the list says of where the customer shops, and where it leads. */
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

/** The line tells the way to shop, and offers another. It comes in two variants. */
export function isStatusAwareSelector(state: IAppState): boolean {
  const features = featureStore();
  const hasVariant =
    features.isStatusAwareStoreSelectorV1Enabled(state) || features.isStatusAwareStoreSelectorV2Enabled(state);
  return features.isStatusAwareStoreSelectorLaunched(state) && hasVariant;
}

/** A line names the store; a bar tells the way to shop as well. Most apps have neither. */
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

/** Nothing while the customer has not chosen a place. The places tell, not the role: one may be left from before. */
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

/** The place behind the way to shop, with the blank that parts them; the empty text where there is none. */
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
