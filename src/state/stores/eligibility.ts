/** Which stores each list of stores offers. */
import type { IStore } from '~/sdk/model/stores';

export const GVM_BRAND_ID = 'BRANDGVM000000000001';
export const BRIZO_BRAND_ID = 'BRANDBRIZO000002';

/** The store's aisles can be shown in the list. */
export const NORRA_SHOP_LIST_FAST_PATH = 'NORRA_SHOP_LIST_FAST_PATH';
export const WALK_IN_CAPABILITY = 'WALK_IN';

type Store = Pick<IStore, 'brandId' | 'capabilities'> | undefined;

export const isStoreSelectableForInStoreView = (store: Store, isTestCustomer: boolean): boolean =>
  store !== undefined && (isTestCustomer || store.capabilities.includes(NORRA_SHOP_LIST_FAST_PATH));

/** The delivery brand has warehouses that customers can't enter. */
export const isStoreSelectionCarouselEligible = (store: Store): boolean =>
  store !== undefined && (store.brandId !== BRIZO_BRAND_ID || store.capabilities.includes(WALK_IN_CAPABILITY));

export function isStoreSelectionListEligible(
  store: Store,
  isGeofenceBrizoEnabled: boolean,
  isTestCustomer: boolean,
): boolean {
  if (store?.brandId !== BRIZO_BRAND_ID) return store !== undefined;
  const isOpenToAll = [NORRA_SHOP_LIST_FAST_PATH, WALK_IN_CAPABILITY].every((capability) =>
    store.capabilities.includes(capability),
  );
  return isTestCustomer || (isGeofenceBrizoEnabled && isOpenToAll);
}
