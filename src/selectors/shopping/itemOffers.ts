/**
 * What can be offered for the items of the list, by how and where the customer shops. Online shopping and shopping tabs
 * are not built yet: whatever needs them is not offered.
 */
import { featureStore } from '~/core/features/current';
import { isCurrentListDefaultListSelector, isCurrentListSharedSelector } from '~/selectors/currentList';
import { selectedStoreSelector } from '~/selectors/stores/selectedStore';
import type { IAppState } from '~/state/state';

const isNotBuilt = (_: IAppState): boolean => false;

export const shouldShowOnlineShoppingPickup = isNotBuilt;
export const shouldShowOnlineShoppingDelivery = isNotBuilt;
export const shouldDisplayShopTheKeyword = isNotBuilt;
export const shouldDisplayBrandLogoHeader = isNotBuilt;
export const shouldShowShopOnCorvane = isNotBuilt;

/** The list is shown as the chosen store has it. */
export function shouldShowInStore(state: IAppState): boolean {
  const features = featureStore();
  const isOffered =
    features.isTreskIntegrationEnabledSelector(state) ||
    (features.isIntegratedListEnabledSelector(state) &&
      features.isIntegratedListStoreSelectorInStoreEnabledSelector(state));
  return isOffered && isCurrentListDefaultListSelector(state) && selectedStoreSelector(state) !== undefined;
}

export const shouldShowShopForSection = (state: IAppState): boolean =>
  featureStore().isShopForSectionEnabled(state) &&
  !featureStore().isTabFrameworkWithShoppingTabEnabledSelector(state) &&
  !shouldShowInStore(state) &&
  !shouldShowOnlineShoppingPickup(state) &&
  !shouldShowOnlineShoppingDelivery(state) &&
  !isCurrentListSharedSelector(state);
