/** What can be offered for the items of the list, by how and where the customer shops. */
import { featureStore } from '~/core/features/current';
import type { ListItem } from '~/sdk/model/lists';
import { isCurrentListDefaultListSelector, isCurrentListSharedSelector } from '~/selectors/currentList';
import { selectedStoreSelector } from '~/selectors/stores/selectedStore';
import { tabViewStateSelector } from '~/selectors/tabs';
import { onlineShoppingSelectionSelector } from '~/state/shopping/onlineShoppingSelection';
import type { IAppState } from '~/state/state';

/** The list is shown as the chosen store has it. */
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

/** Whoever has chosen a store to walk into shops there. */
const isShoppingOnline = (state: IAppState): boolean =>
  Boolean(onlineShoppingSelectionSelector(state).brandId) &&
  isCurrentListDefaultListSelector(state) &&
  selectedStoreSelector(state) === undefined &&
  featureStore().isIntegratedListEnabledSelector(state);

const shouldShowOnlineShopping = (state: IAppState): boolean =>
  shouldShowOnlineShoppingDelivery(state) || shouldShowOnlineShoppingPickup(state);

const hasTabs = (state: IAppState): boolean => featureStore().isTabFrameworkWithShoppingTabEnabledSelector(state);

/** How the customer shops in the shopping tab that they used last. */
function isLastTabInStore({ uiState, onlineShoppingRoot }: IAppState): boolean {
  const { lastUsedShoppingTab = '' } = uiState;
  return onlineShoppingRoot.storeSelections[lastUsedShoppingTab]?.shoppingMode === 'InStore';
}

/** The brand that the menu of an item is about; the empty text where there is none. */
export const brandIdForShopTheKeywordSelector = (state: IAppState): string =>
  (hasTabs(state) ? state.uiState.lastUsedShoppingTab : onlineShoppingSelectionSelector(state).brandId) ?? '';

export function shouldShowShopOnCorvane(state: IAppState, isListTabActive: boolean): boolean {
  if (!isListTabActive || !hasTabs(state) || !isCurrentListDefaultListSelector(state)) return false;
  return isLastTabInStore(state) || !state.uiState.lastUsedShoppingTab || tabViewStateSelector(state).tabs.length === 0;
}

export const shouldShowShopForSection = (state: IAppState): boolean =>
  featureStore().isShopForSectionEnabled(state) &&
  !hasTabs(state) &&
  !shouldShowInStore(state) &&
  !shouldShowOnlineShopping(state) &&
  !isCurrentListSharedSelector(state);

export function shouldDisplayShopTheKeyword(
  state: IAppState,
  { completed }: Pick<ListItem, 'completed'>,
  isListTabActive: boolean,
): boolean {
  if (completed) return false;
  return hasTabs(state) ? isListTabActive && !isLastTabInStore(state) : shouldShowOnlineShopping(state);
}

export function shouldDisplayBrandLogoHeader(state: IAppState, isListTabActive: boolean): boolean {
  if (hasTabs(state)) return isLastTabInStore(state) !== isListTabActive;
  const isShopping = shouldShowOnlineShopping(state) || shouldShowInStore(state);
  return isShopping && Boolean(onlineShoppingSelectionSelector(state).brandId);
}

/** The place of the customer's choice is what the marketplace holds, as far as we know. */
export function shouldShowOrbelLocation(state: IAppState): boolean {
  const { orbelDestination, deliveryAddress, pickupStore, fetchOrbelDestinationFailed } =
    onlineShoppingSelectionSelector(state);
  return Boolean(orbelDestination || deliveryAddress || pickupStore) && !fetchOrbelDestinationFailed;
}

/** The marketplace holds the same place as the customer's choice, whatever the way to shop there. */
export function isOrbelDataInSyncWithOnlineShoppingSelection(state: IAppState): boolean {
  const { deliveryAddress, pickupStore, orbelData, fetchOrbelDataFailed } = onlineShoppingSelectionSelector(state);
  if (fetchOrbelDataFailed) return false;
  const { selectedDeliveryAddress, selectedPickupStore } = orbelData ?? {};
  const isSame = (chosen?: { readonly id: string }, selected?: { readonly id: string }) =>
    chosen !== undefined && chosen.id === selected?.id;
  return isSame(deliveryAddress, selectedDeliveryAddress) || isSame(pickupStore, selectedPickupStore);
}

/** For hosts: the choice can also be shown while its location is being checked. No screen reads this. */
export const isEligibleToSeeOnlineShoppingSelection = (state: IAppState): boolean =>
  Boolean(onlineShoppingSelectionSelector(state).fetchOrbelDataStarted) ||
  isOrbelDataInSyncWithOnlineShoppingSelection(state);
