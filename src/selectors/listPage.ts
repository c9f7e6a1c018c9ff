/** What the list page shows at the moment. */
import { featureStore } from '~/core/features/current';
import { getCategoryIdByName } from '~/lists/categories';
import { SECTION, type Section } from '~/lists/sections';
import { sortItems } from '~/lists/sorting';
import { isInStoreViewEnabledSelector } from '~/selectors/stores/selectedStore';
import { createSelector } from '~/state/createSelector';
import type { IAppState } from '~/state/state';
import { activeListItemsSelector } from './items';
import { categoriesSelector } from './listMetadata';
import { isInStoreSortingEnabledSelector, isShoppingListDragDropAvailableSelector } from './organization';
import {
  instoreDataSelector,
  organizedLayoutSelector,
  organizedListSelector,
  sectionListListDataSelector,
} from './sections';

export type DragDropSection = Section & {
  /** Completed items stay where they are. */
  readonly dragDropDisabled?: boolean;
  /** An item dropped here gets this category. */
  readonly categoryId?: number;
};

const isCompleted = ({ title }: Section) => title === SECTION.COMPLETE_SECTION;

/** One mark for each section: it must stay the same object as long as its section does. */
const addDragDropDataSelector = createSelector([categoriesSelector], (categories) => {
  const cache = new WeakMap<Section, DragDropSection>();
  return (section: Section): DragDropSection => {
    const [first] = section.data;
    const cached = cache.get(section);
    if (cached) return cached;
    const mark = isCompleted(section)
      ? { dragDropDisabled: true }
      : first && { categoryId: getCategoryIdByName(categories, first.categoryValue) };
    const next = { ...section, ...mark };
    cache.set(section, next);
    return next;
  };
});

export const organizedListWithDragDropDataSelector = createSelector(
  [organizedListSelector, addDragDropDataSelector],
  (sections, mark) => sections.map(mark),
);

/** The sections on the page. */
export function listDataSelector(state: IAppState): readonly DragDropSection[] {
  if (!featureStore().isOrgFeatureSortingEnabledSelector(state)) return sectionListListDataSelector(state);
  if (isInStoreViewEnabledSelector(state) && !isInStoreSortingEnabledSelector(state)) return instoreDataSelector(state);
  return isShoppingListDragDropAvailableSelector(state)
    ? organizedListWithDragDropDataSelector(state)
    : organizedListSelector(state);
}

export const firstShownListItemIdSelector = (state: IAppState): string =>
  listDataSelector(state).find(({ data }) => data.length > 0)?.data[0]?.id ?? '';

/** How many open items the filters let through. */
export const organizedListLengthSelector = (state: IAppState): number =>
  organizedListSelector(state).reduce((sum, section) => (isCompleted(section) ? sum : sum + section.data.length), 0);

/** The open items in the order of the page, without filters and categories: where a dragged item starts from. */
export const currentSortedListItems = createSelector(
  [activeListItemsSelector, organizedLayoutSelector],
  (items, layout) => sortItems(items, layout.open.order),
);
export const currentSortedListItemIds = createSelector([currentSortedListItems], (items) => items.map(({ id }) => id));
