/** What a shopping tab does each time the customer turns to it. */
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
import { locationIdOf } from '~/state/shopping/storeSelections';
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

/** Makes the place of this brand's choice the one where the marketplace believes the customer to shop. */
export const setRemoteAndCachedOrbelLocationIdIfRequired =
  (brandId: string): AppThunk =>
  (dispatch, getState) => {
    const preference = storeShoppingPreferenceSelector(getState(), brandId);
    const locationId = preference && locationIdOf(preference);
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

/** The service tells of aisles for all items of a list, or for none. */
const hasBrandProductRecommendationSelector = (state: IAppState, brandId: string): boolean =>
  currentListItemsSelector(state)[0]?.listItemMetadata?.some(
    (entry) => isProductRecommendationsMetadata(entry) && entry.brandId === brandId,
  ) ?? false;

/** The list comes again for the store of the tab. Whatever the customer chooses meanwhile counts for more. */
const loadAisles =
  (brandId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState, { storeSelectors }) => {
    const choice = tabScope(brandId);
    const store = getMostRecentIngress(choice.ingresses(getState()))?.store;
    if (!store) return;
    const isChoiceUnchanged = storeSelectors.tab(brandId).trackChoice();
    const error = await dispatch(tryStoreForInStoreView(store, 'Manual', choice));
    if (!error && isChoiceUnchanged()) dispatch(commitStoreForInStoreView(store, 'Manual', choice));
  };
