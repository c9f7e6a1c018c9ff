/** The sections and items that the list page shows. */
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
  /** `true` for completed items: they can't be dragged. */
  readonly dragDropDisabled?: boolean;
  /** The category of an item dropped here. */
  readonly categoryId?: number;
};

const isCompleted = ({ title }: Section) => title === SECTION.COMPLETE_SECTION;

/** Caches the result for each section, so that an unchanged section stays the same object. */
const addDragDropDataSelector = createSelector([categoriesSelector], (categories) => {
  const cache = new WeakMap<Section, DragDropSection>();
  return (section: Section): DragDropSection => {
    const [first] = section.data;
    const cached = cache.get(section);
    if (cached) return cached;
    const dragDropData = isCompleted(section)
      ? { dragDropDisabled: true }
      : first && { categoryId: getCategoryIdByName(categories, first.categoryValue) };
    const next = { ...section, ...dragDropData };
    cache.set(section, next);
    return next;
  };
});

export const organizedListWithDragDropDataSelector = createSelector(
  [organizedListSelector, addDragDropDataSelector],
  (sections, addDragDropData) => sections.map(addDragDropData),
);

export function listDataSelector(state: IAppState): readonly DragDropSection[] {
  if (!featureStore().isOrgFeatureSortingEnabledSelector(state)) return sectionListListDataSelector(state);
  if (isInStoreViewEnabledSelector(state) && !isInStoreSortingEnabledSelector(state)) return instoreDataSelector(state);
  return isShoppingListDragDropAvailableSelector(state)
    ? organizedListWithDragDropDataSelector(state)
    : organizedListSelector(state);
}

export const firstShownListItemIdSelector = (state: IAppState): string =>
  listDataSelector(state).find(({ data }) => data.length > 0)?.data[0]?.id ?? '';

/** The number of open items that match the filters. */
export const organizedListLengthSelector = (state: IAppState): number =>
  organizedListSelector(state).reduce((sum, section) => (isCompleted(section) ? sum : sum + section.data.length), 0);

/** The open items in the order of the page, ignoring filters and categories. A drag changes this order. */
export const currentSortedListItems = createSelector(
  [activeListItemsSelector, organizedLayoutSelector],
  (items, layout) => sortItems(items, layout.open.order),
);
export const currentSortedListItemIds = createSelector([currentSortedListItems], (items) => items.map(({ id }) => id));
