/** Runs each time the customer opens a shopping tab. */
import { updateOrgFeatureToInStoreSortingAction } from '~/actions/organize/aisleOrder';
import { commitStoreForInStoreView, tryStoreForInStoreView } from '~/actions/stores/chooseStore';
import { tabScope } from '~/actions/stores/storeScope';
import type { AppThunk } from '~/actions/thunk';
import { isProductRecommendationsMetadata } from '~/sdk/model/metadata';
import { currentListItemsSelector } from '~/sdk/state/list';
import { isInStoreSortingEnabledSelector } from '~/selectors/organization';
import { selectedProfileIdSelector } from '~/state/profiles/profiles';
import { cachedOrbelSelector, storeShoppingPreferenceSelector } from '~/state/shopping/onlineShoppingRoot';
import { RoleIds } from '~/state/shopping/places';
import { updateLastUsedShoppingTab } from '~/state/shopping/shoppingTabs';
import { getLocationId } from '~/state/shopping/storeSelections';
import type { IAppState } from '~/state/state';
import { getMostRecentIngress } from '~/state/stores/ingresses';
import { setRemoteAndCachedOrbelLocationId } from '../currentPlace';
import { logEventWithPageName, TabEvent } from './tabEvents';

export const openShoppingTab =
  (brandId: string): AppThunk =>
  (dispatch, getState) => {
    dispatch(updateLastUsedShoppingTab(brandId));
    dispatch(setRemoteAndCachedOrbelLocationIdIfRequired(brandId));
    dispatch(setStoreForInStoreViewIfRequired(brandId));
    const state = getState();
    if (isInStoreSortingEnabledSelector(state))
      dispatch(updateOrgFeatureToInStoreSortingAction(selectedProfileIdSelector(state)));
  };

/** Moves the customer's location at the marketplace to the one chosen in this tab. */
export const setRemoteAndCachedOrbelLocationIdIfRequired =
  (brandId: string): AppThunk =>
  (dispatch, getState, { storeSelectors }) => {
    const preference = storeShoppingPreferenceSelector(getState(), brandId);
    // A pending choice already moves the customer, but isn't saved yet. A postal code has no location id.
    const { pendingAttempts } = storeSelectors.tab(brandId).getState();
    const pending = pendingAttempts.filter(({ choice }) => !choice.InStore).at(-1)?.choice;
    const locationId = pending ? (pending.Delivery ?? pending.Pickup)?.id : preference && getLocationId(preference);
    if (locationId !== undefined && locationId !== cachedOrbelSelector(getState()))
      void dispatch(setRemoteAndCachedOrbelLocationId(locationId));
  };

const setStoreForInStoreViewIfRequired =
  (brandId: string): AppThunk =>
  (dispatch, getState) => {
    const preference = storeShoppingPreferenceSelector(getState(), brandId);
    if (preference?.shoppingMode !== RoleIds.InStore) return;
    if (!hasBrandProductRecommendationSelector(getState(), brandId))
      dispatch(loadAisles(brandId)).catch(() => undefined);
    dispatch(logEventWithPageName(TabEvent.LOAD_INSTORE_VIEW, brandId));
  };

/** Checks only the first item: the service returns aisles for all items of a list, or for none. */
const hasBrandProductRecommendationSelector = (state: IAppState, brandId: string): boolean =>
  currentListItemsSelector(state)[0]?.listItemMetadata?.some(
    (entry) => isProductRecommendationsMetadata(entry) && entry.brandId === brandId,
  ) ?? false;

/** Reads the list again with the aisles of the tab's store. A choice made in the meantime takes precedence. */
const loadAisles =
  (brandId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState, { storeSelectors }) => {
    const scope = tabScope(brandId);
    const store = getMostRecentIngress(scope.ingresses(getState()))?.store;
    if (!store) return;
    const isChoiceUnchanged = storeSelectors.tab(brandId).trackChoice();
    const error = await dispatch(tryStoreForInStoreView(store, 'Manual', scope));
    if (!error && isChoiceUnchanged()) dispatch(commitStoreForInStoreView(store, 'Manual', scope));
  };
