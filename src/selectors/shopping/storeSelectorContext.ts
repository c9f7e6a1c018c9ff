/** What the application says to a store selector: the same records until something of them changes. */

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

/** Where no store is near, another search finds none either. */
const hasSearchFailed = (choice: StoreChoice | undefined): boolean =>
  choice?.fetchStoresError !== undefined && choice.fetchStoresErrorAllowRetry;

export const appStoreSelectorContext = createContextSelector({
  brands: brandsSelector,
  place: onlineShoppingSelectionSelector,
  store: selectedStoreSelector,
  storeChoice: (state) => state.store,
});

/** One for each tab: each remembers what it answered last. */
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
