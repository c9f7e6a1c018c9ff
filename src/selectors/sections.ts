/** The sections of the list page. Unchanged sections stay the same objects. */
import { featureStore } from '~/core/features/current';
import { sortNames } from '~/lists/groupIntoSections';
import { menuLayout, organizedLayout, type SectionLayout } from '~/lists/layout';
import { SORT_LIST_PREFERENCE_ID } from '~/lists/organization';
import type { Section } from '~/lists/sections';
import { createSectionUpdater } from '~/lists/sectionUpdater';
import { currentListItemsSelector } from '~/sdk/state/list';
import { isInStoreViewEnabledSelector } from '~/selectors/stores/selectedStore';
import { createSelector } from '~/state/createSelector';
import { sortPreferenceIdSelector } from '~/state/preference';
import type { IAppState } from '~/state/state';
import { isCurrentListDefaultListSelector } from './currentList';
import { toDisplayItemSelector } from './items';
import { groceryListCategoriesSelector } from './listMetadata';
import {
  currentListCustomSortOrderSelector,
  isInStoreSortingEnabledSelector,
  organizationSelector,
} from './organization';
import { isGroupByCategorySelector } from './preferences';
import { activeBrandIdSelector } from './tabs';

type Sections = readonly Section[];

const noSections: Sections = [];

/** Each selector caches its last sections and updates them, instead of building all again. */
function createSectionsSelector(layoutSelector: (state: IAppState) => SectionLayout) {
  const updateSections = createSectionUpdater();
  return (state: IAppState): Sections => {
    const items = currentListItemsSelector(state);
    const layout = layoutSelector(state);
    if (items.length === 0 && !layout.hidesCategoriesWhenEmpty) return noSections;
    return updateSections({ items, toDisplayItem: toDisplayItemSelector(state), layout }, Date.now());
  };
}

const categoryNamesSelector = createSelector([groceryListCategoriesSelector], (categories) =>
  sortNames(categories.values()),
);

/** The in-store view is only for the customer's default list. */
const isShownAsInStore = (state: IAppState) =>
  isCurrentListDefaultListSelector(state) && isInStoreViewEnabledSelector(state);

const isSortNoLocationItemsInStoreLaunched = (state: IAppState) =>
  featureStore().isSortNoLocationItemsInStoreLaunched(state);

const menuLayoutSelector = createSelector(
  [
    sortPreferenceIdSelector,
    (state: IAppState) => (isGroupByCategorySelector(state) ? categoryNamesSelector(state) : undefined),
    isShownAsInStore,
    isSortNoLocationItemsInStoreLaunched,
  ],
  (sortPreferenceId, categoryNames, isInStore, isSortNoLocationItemsInStoreEnabled) =>
    isInStore && !categoryNames
      ? menuLayout({ sortPreferenceId, isInStoreView: true, isSortNoLocationItemsInStoreEnabled })
      : menuLayout({ sortPreferenceId, categoryNames }),
);

/** The brand whose aisles sort the in-store view. */
const inStoreBrandIdSelector = (state: IAppState) =>
  isInStoreSortingEnabledSelector(state) || featureStore().isTabFrameworkWithShoppingTabEnabledSelector(state)
    ? activeBrandIdSelector(state)
    : undefined;

const inStoreLayoutSelector = createSelector(
  [
    isShownAsInStore,
    (state: IAppState) => (isInStoreSortingEnabledSelector(state) ? sortPreferenceIdSelector(state) : ''),
    isSortNoLocationItemsInStoreLaunched,
    inStoreBrandIdSelector,
  ],
  (isInStore, sortPreferenceId, isSortNoLocationItemsInStoreEnabled, brandId) =>
    isInStore
      ? menuLayout({ sortPreferenceId, isInStoreView: true, isSortNoLocationItemsInStoreEnabled, brandId })
      : menuLayout({ sortPreferenceId: SORT_LIST_PREFERENCE_ID.NEWEST_TO_OLDEST }),
);

export const organizedLayoutSelector = createSelector(
  [
    organizationSelector,
    menuLayoutSelector,
    categoryNamesSelector,
    currentListCustomSortOrderSelector,
    activeBrandIdSelector,
  ],
  (organization, menu, categoryNames, customSortOrder = [], activeBrandId) =>
    organizedLayout(organization, { categoryNames, customSortOrder, activeBrandId }, menu),
);

/** Sorted and grouped by the older menus. */
export const sectionListListDataSelector = createSectionsSelector(menuLayoutSelector);
/** Sorted by aisle. */
export const instoreDataSelector = createSectionsSelector(inStoreLayoutSelector);
/** Filtered, sorted and grouped by the organization sheet. */
export const organizedListSelector = createSectionsSelector(organizedLayoutSelector);
