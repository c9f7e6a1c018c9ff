/** How the current list is organized, and the available choices. */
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
import { currentListIdSelector, currentListItemsSelector } from '~/sdk/state/list';
import { isOnlineSelector } from '~/sdk/state/network';
import { isDeepEqual } from '~/sdk/state/structuralSharing';
import { toCurrentIds } from '~/selectors/currentList';
import { isInStoreViewEnabledSelector } from '~/selectors/stores/selectedStore';
import { createSelector } from '~/state/createSelector';
import { customSortOrdersMapSelector, groupPreferenceOf, orgPreferencesSelector } from '~/state/preference';
import { selectedProfileIdSelector } from '~/state/profiles/profiles';
import type { IAppState } from '~/state/state';
import { currentSortPreferenceSelector } from './preferences';

/**
 * The feature store is looked up at each call, so importing this module doesn't need one yet.
 */
export const isInStoreSortingEnabledSelector = (state: IAppState) => featureStore().isInStoreSortingEnabled(state);

/** Whether the list is sorted by aisle. */
export const isInAisleOrderSelector = (state: IAppState): boolean =>
  isInStoreSortingEnabledSelector(state) && currentSortPreferenceSelector(state) === SORTING.IN_STORE;

/** Items can't be dragged while a store is selected: the list follows its aisles. */
export function isShoppingListDragDropAvailableSelector(state: IAppState): boolean {
  // These conditions also decide whether a dragged order can be used, through
  // `isCustomSortAvailableSelector`. Going offline therefore affects the order of the list, not
  // only the dragging.
  const features = featureStore();
  return (
    features.isShoppingListDragDropEnabled(state) &&
    features.isOrgFeatureSortingEnabledSelector(state) &&
    isOnlineSelector(state) &&
    !isInStoreViewEnabledSelector(state)
  );
}

/** The item ids of the current list in the dragged order. `undefined` before the first drag. */
export const currentListCustomSortOrderSelector = createSelector(
  [(state: IAppState) => customSortOrdersMapSelector(state)?.[currentListIdSelector(state)], currentListItemsSelector],
  (order, items) => (order?.length ? toCurrentIds(items, order) : undefined),
  { memoizeOptions: { resultEqualityCheck: isDeepEqual } },
);

/**
 * A stored order alone is not enough. It stays in the preferences while dragging is unavailable,
 * and counts again once the conditions hold.
 */
export const isCustomSortAvailableSelector = (state: IAppState): boolean =>
  currentListCustomSortOrderSelector(state) !== undefined && isShoppingListDragDropAvailableSelector(state);

/** Sorting by aisle and grouping by category exclude each other. */
export const isGroupByCategoriesDisabledSelector = (state: IAppState): boolean =>
  currentSortPreferenceSelector(state) === SORTING.IN_STORE && !isInStoreSortingDisabledSelector(state);
/**
 * Sorting by aisle needs both the feature and the store view. If either is missing, a stored
 * choice of `IN_STORE` no longer blocks the categories.
 */
export const isInStoreSortingDisabledSelector = (state: IAppState): boolean =>
  !isInStoreSortingEnabledSelector(state) || !isInStoreViewEnabledSelector(state);

/**
 * `true` means disabled. The object stays the same while both flags do, so it can serve as an
 * input of other memoized selectors.
 */
export const orgProviderDisableConditionSelector = createSelector(
  [isGroupByCategoriesDisabledSelector, isInStoreSortingDisabledSelector],
  (categories, IN_STORE): DisableConditions => ({ categories, IN_STORE }),
);

/**
 * Returning the two flags as one memoized object keeps `orgProvidersSelector` from rebuilding its
 * choices on unrelated changes of the state.
 */
export const availableSortsSelector = createSelector(
  [isInStoreSortingEnabledSelector, isCustomSortAvailableSelector],
  (isInStoreSortingEnabled, isCustomSortAvailable): AvailableSorts => ({
    isInStoreSortingEnabled,
    isCustomSortAvailable,
  }),
);

/** The choices in the organization sheet. */
export const orgProvidersSelector = createSelector([availableSortsSelector], (available) => ({
  sorting: getSortProviders(available),
  grouping: [GroupByCategoriesProvider],
}));

/**
 * The stored choice is read together with the available sorts, because it can outlast its
 * conditions, for example when the device goes offline after a drag.
 */
const sortBySelector = (state: IAppState) =>
  getSortByProvider(currentSortPreferenceSelector(state), availableSortsSelector(state));

/**
 * `undefined` means that the grouping feature is off, while `GroupByNoneProvider` means that it is
 * on but the list is not grouped.
 */
function groupBySelector(state: IAppState) {
  if (!featureStore().isOrgFeatureGroupingEnabledSelector(state)) return undefined;
  // The grouping choice belongs to the selected profile, so switching profiles can change the
  // sections.
  const grouping = groupPreferenceOf(orgPreferencesSelector(state), selectedProfileIdSelector(state));
  // The stored choice is not changed while aisle sorting blocks it. The categories return once the
  // customer leaves the store view or chooses another order.
  const isGrouped = grouping === GROUPING.CATEGORIES && !isGroupByCategoriesDisabledSelector(state);
  return isGrouped ? GroupByCategoriesProvider : GroupByNoneProvider;
}

/**
 * Filters, order and grouping meet here, and the chips are derived from the result. A new object
 * appears only if one of the three inputs changes, so those must keep their identity while their
 * content is the same.
 */
export const organizationSelector = createSelector(
  [(state: IAppState) => orgPreferencesSelector(state).filtering, sortBySelector, groupBySelector],
  (filters, sortBy, groupBy): Organization => ({ filters, sortBy, groupBy }),
);

/** The chips above the list. */
export const activeProvidersSelector = createSelector([organizationSelector], getActiveProviders);
