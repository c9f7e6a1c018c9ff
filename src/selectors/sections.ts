/** The sections of the list page. What did not change since the last reading is the same object. */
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

/** Each selector remembers the sections that it answered last, and works on from there. */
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

/** Only the customer's own default list is shown as the store has it. */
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

/** The brand whose aisles count when the customer has not chosen to sort by them. */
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

/** By the older menus. */
export const sectionListListDataSelector = createSectionsSelector(menuLayoutSelector);
/** By the way through the store. */
export const instoreDataSelector = createSectionsSelector(inStoreLayoutSelector);
/** By the customer's filters, order and groups. */
export const organizedListSelector = createSectionsSelector(organizedLayoutSelector);
