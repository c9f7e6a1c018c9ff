/** Decides which shopping offers the items of the list show. */
import { featureStore } from '~/core/features/current';
import type { ListItem } from '~/sdk/model/lists';
import { isCurrentListDefaultListSelector, isCurrentListSharedSelector } from '~/selectors/currentList';
import { selectedStoreSelector } from '~/selectors/stores/selectedStore';
import { tabViewStateSelector } from '~/selectors/tabs';
import { onlineShoppingSelectionSelector } from '~/state/shopping/onlineShoppingSelection';
import type { IAppState } from '~/state/state';

/** Whether the list shows aisles and products of the selected store. */
export function shouldShowInStore(state: IAppState): boolean {
  const features = featureStore();
  const isOffered =
    features.isTreskIntegrationEnabledSelector(state) ||
    (features.isIntegratedListEnabledSelector(state) &&
      features.isIntegratedListStoreSelectorInStoreEnabledSelector(state));
  return isOffered && isCurrentListDefaultListSelector(state) && selectedStoreSelector(state) !== undefined;
}

export function shouldShowOnlineShoppingDelivery(state: IAppState): boolean {
  const { role, deliveryAddress } = onlineShoppingSelectionSelector(state);
  const isChosen = role === 'Delivery' && deliveryAddress !== undefined;
  return (
    isChosen && isShoppingOnline(state) && featureStore().isIntegratedListStoreSelectorDeliveryEnabledSelector(state)
  );
}

export function shouldShowOnlineShoppingPickup(state: IAppState): boolean {
  const { role, pickupStore } = onlineShoppingSelectionSelector(state);
  const isChosen = role === 'Pickup' && pickupStore !== undefined;
  return (
    isChosen && isShoppingOnline(state) && featureStore().isIntegratedListStoreSelectorPickupEnabledSelector(state)
  );
}

/** A selected store takes precedence over delivery and pickup. */
const isShoppingOnline = (state: IAppState): boolean =>
  Boolean(onlineShoppingSelectionSelector(state).brandId) &&
  isCurrentListDefaultListSelector(state) &&
  selectedStoreSelector(state) === undefined &&
  featureStore().isIntegratedListEnabledSelector(state);

const shouldShowOnlineShopping = (state: IAppState): boolean =>
  shouldShowOnlineShoppingDelivery(state) || shouldShowOnlineShoppingPickup(state);

const hasTabs = (state: IAppState): boolean => featureStore().isTabFrameworkWithShoppingTabEnabledSelector(state);

/** Whether the shopping tab used last is in the in-store mode. */
function isLastTabInStore({ uiState, onlineShoppingRoot }: IAppState): boolean {
  const { lastUsedShoppingTab = '' } = uiState;
  return onlineShoppingRoot.storeSelections[lastUsedShoppingTab]?.shoppingMode === 'InStore';
}

/** The brand for the products in the item menu. Empty if there is none. */
export const brandIdForShopTheKeywordSelector = (state: IAppState): string =>
  (hasTabs(state) ? state.uiState.lastUsedShoppingTab : onlineShoppingSelectionSelector(state).brandId) ?? '';

/** Whether the item menu offers a search of the marketplace: the customer doesn't shop online at any brand. */
export function shouldShowShopOnCorvane(state: IAppState, isListTabActive: boolean): boolean {
  if (!isListTabActive || !hasTabs(state) || !isCurrentListDefaultListSelector(state)) return false;
  return isLastTabInStore(state) || !state.uiState.lastUsedShoppingTab || tabViewStateSelector(state).tabs.length === 0;
}

/** The same search for apps without shopping tabs: the customer has chosen neither a store nor a location. */
export const shouldShowShopForSection = (state: IAppState): boolean =>
  featureStore().isShopForSectionEnabled(state) &&
  !hasTabs(state) &&
  !shouldShowInStore(state) &&
  !shouldShowOnlineShopping(state) &&
  !isCurrentListSharedSelector(state);

/** Whether the item menu shows matching products of the brand where the customer shops online. */
export function shouldDisplayShopTheKeyword(
  state: IAppState,
  { completed }: Pick<ListItem, 'completed'>,
  isListTabActive: boolean,
): boolean {
  if (completed) return false;
  return hasTabs(state) ? isListTabActive && !isLastTabInStore(state) : shouldShowOnlineShopping(state);
}

/** Whether the item menu shows the logo of the brand whose products or aisles it offers. */
export function shouldDisplayBrandLogoHeader(state: IAppState, isListTabActive: boolean): boolean {
  // The list tab offers products only for online shopping. An open shopping tab shows items only in the in-store mode.
  if (hasTabs(state)) return isLastTabInStore(state) !== isListTabActive;
  const isShopping = shouldShowOnlineShopping(state) || shouldShowInStore(state);
  return isShopping && Boolean(onlineShoppingSelectionSelector(state).brandId);
}

/** Whether there is a location to show that is not known to be out of date. */
export function shouldShowOrbelLocation(state: IAppState): boolean {
  const { orbelDestination, deliveryAddress, pickupStore, fetchOrbelDestinationFailed } =
    onlineShoppingSelectionSelector(state);
  return Boolean(orbelDestination || deliveryAddress || pickupStore) && !fetchOrbelDestinationFailed;
}

/** Whether the chosen address or pickup store is the customer's location at the marketplace. Ignores the shopping mode. */
export function isOrbelDataInSyncWithOnlineShoppingSelection(state: IAppState): boolean {
  const { deliveryAddress, pickupStore, orbelData, fetchOrbelDataFailed } = onlineShoppingSelectionSelector(state);
  if (fetchOrbelDataFailed) return false;
  const { selectedDeliveryAddress, selectedPickupStore } = orbelData ?? {};
  const isSame = (chosen?: { readonly id: string }, selected?: { readonly id: string }) =>
    chosen !== undefined && chosen.id === selected?.id;
  return isSame(deliveryAddress, selectedDeliveryAddress) || isSame(pickupStore, selectedPickupStore);
}

/** Whether the choice can be shown. Also `true` while its location is being checked. */
export const isEligibleToSeeOnlineShoppingSelection = (state: IAppState): boolean =>
  Boolean(onlineShoppingSelectionSelector(state).fetchOrbelDataStarted) ||
  isOrbelDataInSyncWithOnlineShoppingSelection(state);
