/** How a list is cut into sections: which items have one of their own, in which order they stand, and for how long. */

import type { Organization } from './activeProviders';
import { inStoreSortingComparator } from './aisles';
import { type ShownUntil, shownUntil } from './filters';
import { GROUPING, SORT_LIST_PREFERENCE_ID, SORTING, type Sorting } from './organization';
import { byLatestAddition, type Order, orderBy } from './sorting';

export type SectionLayout = {
  /** Categories that have a section even while it is empty, in order. Absent for a list without categories. */
  readonly categoryNames?: ReadonlySet<string> | undefined;
  readonly open: SectionRule;
  readonly completed: SectionRule;
  /** Says to leave the categories out while no item at all is shown. */
  readonly hidesCategoriesWhenEmpty?: boolean;
};

export type SectionRule = { readonly order: Order; readonly shownUntil?: ShownUntil | undefined };

export type MenuLayoutOptions = {
  /** The choice of the older sort menu. */
  readonly sortPreferenceId: string;
  readonly categoryNames?: ReadonlySet<string> | undefined;
  /** In the in-store view the way through the store stands in for a missing choice. */
  readonly isInStoreView?: boolean;
  readonly isSortNoLocationItemsInStoreEnabled?: boolean;
  readonly brandId?: string | undefined;
};

/** The list as the older menus arrange it. */
export function menuLayout({
  sortPreferenceId,
  categoryNames,
  isInStoreView = false,
  isSortNoLocationItemsInStoreEnabled = false,
  brandId,
}: MenuLayoutOptions): SectionLayout {
  const chosen = menuSortings.find((id) => id === sortPreferenceId) ?? (isInStoreView ? SORTING.IN_STORE : undefined);
  const order = (sorting: Sorting, activeBrandId: string | null) =>
    orderBy(sorting, {
      customSortOrder: [],
      inStore: () => inStoreSortingComparator(isSortNoLocationItemsInStoreEnabled, activeBrandId),
    });
  return {
    categoryNames,
    open: { order: chosen ? order(chosen, brandId ?? null) : byLatestAddition },
    completed: { order: order(chosen ?? SORTING.NEWEST_TO_OLDEST, null) },
  };
}

/** The organisation sheet stores its custom order here, too, which is no order of the menu. */
const menuSortings = Object.values(SORT_LIST_PREFERENCE_ID).filter((id) => id !== SORTING.CUSTOM_ORDER);

export type ListData = {
  readonly categoryNames: ReadonlySet<string>;
  readonly customSortOrder: readonly string[];
  readonly activeBrandId: string | undefined;
};

/** The list as the customer organises it. Without groups of its own it keeps the sections of the older menus. */
export function organizedLayout(
  { filters, sortBy, groupBy }: Organization,
  { categoryNames, customSortOrder, activeBrandId = '' }: ListData,
  menu: SectionLayout,
): SectionLayout {
  const createRule = (before?: Order): SectionRule => ({
    order: orderBy(
      sortBy.type,
      { customSortOrder, inStore: () => inStoreSortingComparator(false, activeBrandId) },
      before,
    ),
    shownUntil: shownUntil(filters),
  });
  if (!groupBy) return { ...menu, open: createRule(menu.open.order) };
  const rule = createRule();
  return {
    categoryNames: groupBy.type === GROUPING.CATEGORIES ? categoryNames : undefined,
    open: rule,
    completed: rule,
    hidesCategoriesWhenEmpty: true,
  };
}
