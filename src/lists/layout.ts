/** How a list is cut into sections: which items have one of their own, in which order they stand, and for how long. */
import { inStoreSortingComparator } from './aisles';
import { type ShownUntil, shownUntil } from './filters';
import { GROUPING, SORT_LIST_PREFERENCE_ID, SORTING, type Sorting } from './organisation';
import type { Organisation } from './organiser';
import { byLatestAddition, type Order, orderBy } from './sorting';

export type Layout = {
  /** Categories that have a section even while it is empty, in order. Absent for a list without categories. */
  readonly categoryNames?: ReadonlySet<string> | undefined;
  readonly open: Rule;
  readonly completed: Rule;
  /** Says to leave the categories out while no item at all is shown. */
  readonly isPlainWhenEmpty?: boolean;
};

export type Rule = { readonly order: Order; readonly shownUntil?: ShownUntil | undefined };

export type MenuLayout = {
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
}: MenuLayout): Layout {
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
export function organisedLayout(
  { filters, sortBy, groupBy }: Organisation,
  { categoryNames, customSortOrder, activeBrandId = '' }: ListData,
  menu: Layout,
): Layout {
  const organise = (before?: Order): Rule => ({
    order: orderBy(
      sortBy.type,
      { customSortOrder, inStore: () => inStoreSortingComparator(false, activeBrandId) },
      before,
    ),
    shownUntil: shownUntil(filters),
  });
  if (!groupBy) return { ...menu, open: organise(menu.open.order) };
  const rule = organise();
  return {
    categoryNames: groupBy.type === GROUPING.CATEGORIES ? categoryNames : undefined,
    open: rule,
    completed: rule,
    isPlainWhenEmpty: true,
  };
}
