/** The application state for a store selector. Unchanged parts stay the same objects. */

import type { ShoppingBrand } from '~/sdk/model/shopping';
import type { IStore } from '~/sdk/model/stores';
import { isOnlineSelector } from '~/sdk/state/network';
import {
  selectedStoreSelector,
  tabSelectedStoreSelector,
  tabStoreChoiceSelector,
} from '~/selectors/stores/selectedStore';
import { createSelector } from '~/state/createSelector';
import { brandsSelector } from '~/state/shopping/brands';
import { onlineShoppingSelectionSelector } from '~/state/shopping/onlineShoppingSelection';
import type { ChosenPlace } from '~/state/shopping/places';
import { tabBrandSelector } from '~/state/shopping/shoppingTabs';
import { placeOf } from '~/state/shopping/storeSelections';
import type { Choice, StoreSelectorContext } from '~/state/shopping/storeSelector/selector';
import type { IAppState } from '~/state/state';
import type { StoreChoice } from '~/state/stores/storeChoice';

type Sources = {
  brands(state: IAppState): readonly ShoppingBrand[] | undefined;
  place(state: IAppState): ChosenPlace & { readonly brandId?: string | undefined };
  store(state: IAppState): IStore | undefined;
  storeChoice(state: IAppState): StoreChoice | undefined;
};

const nothingChosen: Choice = {};
const noBrands: readonly ShoppingBrand[] = [];

function createContextSelector({
  brands,
  place,
  store,
  storeChoice,
}: Sources): (state: IAppState) => StoreSelectorContext {
  const choice = createSelector(
    [
      (state: IAppState) => place(state).brandId,
      (state: IAppState) => place(state).role,
      (state: IAppState) => place(state).deliveryAddress,
      (state: IAppState) => place(state).pickupStore,
      store,
    ],
    (brandId, role, Delivery, Pickup, InStore): Choice =>
      brandId ? { brandId, role, InStore, Delivery, Pickup } : nothingChosen,
  );
  return createSelector(
    [
      isOnlineSelector,
      (state: IAppState) => brands(state) ?? noBrands,
      choice,
      (state: IAppState) => storeChoice(state)?.storeList,
      (state: IAppState) => storeChoice(state)?.waitingForStoreList ?? false,
      (state: IAppState) => hasSearchFailed(storeChoice(state)),
    ],
    (isOnline, shoppingBrands, current, stores, isSearching, isFailed): StoreSelectorContext => ({
      isOnline,
      brands: shoppingBrands,
      choice: current,
      stores,
      isSearching,
      hasSearchFailed: isFailed,
    }),
  );
}

/** Only errors that a retry may fix count: another search won't find stores if there are none nearby. */
const hasSearchFailed = (choice: StoreChoice | undefined): boolean =>
  choice?.fetchStoresError !== undefined && choice.fetchStoresErrorAllowRetry;

export const appStoreSelectorContext = createContextSelector({
  brands: brandsSelector,
  place: onlineShoppingSelectionSelector,
  store: selectedStoreSelector,
  storeChoice: (state) => state.store,
});

/** Create one for each tab: it caches its last result. */
export function createTabStoreSelectorContext(brandId: string): (state: IAppState) => StoreSelectorContext {
  const brands = createSelector([(state: IAppState) => tabBrandSelector(state, brandId)], (brand) =>
    brand ? [brand] : noBrands,
  );
  const preference = (state: IAppState) => state.onlineShoppingRoot.storeSelections[brandId];
  return createContextSelector({
    brands,
    place(state) {
      const current = preference(state);
      return current ? { brandId, ...placeOf(current) } : {};
    },
    store: (state) => tabSelectedStoreSelector(state, brandId),
    storeChoice: (state) => tabStoreChoiceSelector(state, brandId),
  });
}
