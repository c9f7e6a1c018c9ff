/** The sections of the list page. What did not change since the last reading is the same object. */
import { featureStore } from '~/core/features/current';
import { createArranger } from '~/lists/arranger';
import { type Layout, menuLayout, organisedLayout } from '~/lists/layout';
import { SORT_LIST_PREFERENCE_ID } from '~/lists/organisation';
import type { Section } from '~/lists/sections';
import { inOrder } from '~/lists/shelves';
import { currentListItemsSelector } from '~/sdk/state/list';
import { isInStoreViewEnabledSelector } from '~/selectors/stores/selectedStore';
import { createSelector } from '~/state/memo';
import { sortPreferenceIdSelector } from '~/state/preference';
import type { IAppState } from '~/state/state';
import { isCurrentListDefaultListSelector } from './currentList';
import { showItemSelector } from './items';
import { groceryListCategoriesSelector } from './listMetadata';
import {
  currentListCustomSortOrderSelector,
  isInStoreSortingEnabledSelector,
  organisationSelector,
} from './organisation';
import { isGroupByCategorySelector } from './preferences';
import { activeBrandIdSelector } from './tabs';

type Sections = readonly Section[];

const noSections: Sections = [];

/** Each selector remembers the sections that it answered last, and works on from there. */
function createSectionsSelector(layoutSelector: (state: IAppState) => Layout) {
  const arrange = createArranger();
  return (state: IAppState): Sections => {
    const items = currentListItemsSelector(state);
    const layout = layoutSelector(state);
    if (items.length === 0 && !layout.isPlainWhenEmpty) return noSections;
    return arrange({ items, show: showItemSelector(state), layout }, Date.now());
  };
}

const categoryNamesSelector = createSelector([groceryListCategoriesSelector], (categories) =>
  inOrder(categories.values()),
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
const brandOfStoreSelector = (state: IAppState) =>
  isInStoreSortingEnabledSelector(state) || featureStore().isTabFrameworkWithShoppingTabEnabledSelector(state)
    ? activeBrandIdSelector(state)
    : undefined;

const inStoreLayoutSelector = createSelector(
  [
    isShownAsInStore,
    (state: IAppState) => (isInStoreSortingEnabledSelector(state) ? sortPreferenceIdSelector(state) : ''),
    isSortNoLocationItemsInStoreLaunched,
    brandOfStoreSelector,
  ],
  (isInStore, sortPreferenceId, isSortNoLocationItemsInStoreEnabled, brandId) =>
    isInStore
      ? menuLayout({ sortPreferenceId, isInStoreView: true, isSortNoLocationItemsInStoreEnabled, brandId })
      : menuLayout({ sortPreferenceId: SORT_LIST_PREFERENCE_ID.NEWEST_TO_OLDEST }),
);

export const organisedLayoutSelector = createSelector(
  [
    organisationSelector,
    menuLayoutSelector,
    categoryNamesSelector,
    currentListCustomSortOrderSelector,
    activeBrandIdSelector,
  ],
  (organisation, menu, categoryNames, customSortOrder = [], activeBrandId) =>
    organisedLayout(organisation, { categoryNames, customSortOrder, activeBrandId }, menu),
);

/** By the older menus. */
export const sectionListListDataSelector = createSectionsSelector(menuLayoutSelector);
/** By the way through the store. */
export const instoreDataSelector = createSectionsSelector(inStoreLayoutSelector);
/** By the customer's filters, order and groups. */
export const organizedListSelector = createSectionsSelector(organisedLayoutSelector);
