/** How the current list is organised, and what else the customer could choose. */
import { featureStore } from '~/core/features/current';
import {
  type AvailableSorts,
  getActiveProviders,
  getSortByProvider,
  getSortProviders,
  type Organization,
} from '~/lists/activeProviders';
import { GROUPING, SORTING } from '~/lists/organization';
import { type DisableConditions, GroupByCategoriesProvider, GroupByNoneProvider } from '~/lists/providers';
import { currentListIdSelector } from '~/sdk/state/list';
import { isOnlineSelector } from '~/sdk/state/network';
import { isInStoreViewEnabledSelector } from '~/selectors/stores/selectedStore';
import { createSelector } from '~/state/createSelector';
import { customSortOrdersMapSelector, groupPreferenceOf, orgPreferencesSelector } from '~/state/preference';
import { selectedProfileIdSelector } from '~/state/profiles/profiles';
import type { IAppState } from '~/state/state';
import { currentSortPreferenceSelector } from './preferences';

export const isInStoreSortingEnabledSelector = (state: IAppState) => featureStore().isInStoreSortingEnabled(state);

/** The list is in the order of the way through the store. */
export const isInAisleOrderSelector = (state: IAppState): boolean =>
  isInStoreSortingEnabledSelector(state) && currentSortPreferenceSelector(state) === SORTING.IN_STORE;

/** Items are dragged by those who plan at home: the store has an order of its own. */
export function isShoppingListDragDropAvailableSelector(state: IAppState): boolean {
  const features = featureStore();
  return (
    features.isShoppingListDragDropEnabled(state) &&
    features.isOrgFeatureSortingEnabledSelector(state) &&
    isOnlineSelector(state) &&
    !isInStoreViewEnabledSelector(state)
  );
}

/** Ids of the current list's items as the customer dragged them; `undefined` before the first drag. */
export function currentListCustomSortOrderSelector(state: IAppState): readonly string[] | undefined {
  const order = customSortOrdersMapSelector(state)?.[currentListIdSelector(state)];
  return order?.length ? order : undefined;
}

export const isCustomSortAvailableSelector = (state: IAppState): boolean =>
  currentListCustomSortOrderSelector(state) !== undefined && isShoppingListDragDropAvailableSelector(state);

/** The way through the store and sections by category exclude each other. */
export const isGroupByCategoriesDisabledSelector = (state: IAppState): boolean =>
  currentSortPreferenceSelector(state) === SORTING.IN_STORE && !isInStoreSortingDisabledSelector(state);
export const isInStoreSortingDisabledSelector = (state: IAppState): boolean =>
  !isInStoreSortingEnabledSelector(state) || !isInStoreViewEnabledSelector(state);

export const orgProviderDisableConditionSelector = createSelector(
  [isGroupByCategoriesDisabledSelector, isInStoreSortingDisabledSelector],
  (categories, IN_STORE): DisableConditions => ({ categories, IN_STORE }),
);

export const availableSortsSelector = createSelector(
  [isInStoreSortingEnabledSelector, isCustomSortAvailableSelector],
  (isInStoreSortingEnabled, isCustomSortAvailable): AvailableSorts => ({
    isInStoreSortingEnabled,
    isCustomSortAvailable,
  }),
);

/** What the organisation sheet offers. */
export const orgProvidersSelector = createSelector([availableSortsSelector], (available) => ({
  sorting: getSortProviders(available),
  grouping: [GroupByCategoriesProvider],
}));

const sortBySelector = (state: IAppState) =>
  getSortByProvider(currentSortPreferenceSelector(state), availableSortsSelector(state));

function groupBySelector(state: IAppState) {
  if (!featureStore().isOrgFeatureGroupingEnabledSelector(state)) return undefined;
  const grouping = groupPreferenceOf(orgPreferencesSelector(state), selectedProfileIdSelector(state));
  const isGrouped = grouping === GROUPING.CATEGORIES && !isGroupByCategoriesDisabledSelector(state);
  return isGrouped ? GroupByCategoriesProvider : GroupByNoneProvider;
}

export const organizationSelector = createSelector(
  [(state: IAppState) => orgPreferencesSelector(state).filtering, sortBySelector, groupBySelector],
  (filters, sortBy, groupBy): Organization => ({ filters, sortBy, groupBy }),
);

/** For the chips above the list. */
export const activeProvidersSelector = createSelector([organizationSelector], getActiveProviders);
