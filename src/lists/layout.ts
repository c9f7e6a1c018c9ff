/** The layout of a list: its sections, their sort order and their filter. */

import type { Organization } from './activeProviders';
import { inStoreSortingComparator } from './aisles';
import { type ShownUntil, shownUntil } from './filters';
import { GROUPING, SORT_LIST_PREFERENCE_ID, SORTING, type Sorting } from './organization';
import { byLatestAddition, type Order, orderBy } from './sorting';

export type SectionLayout = {
  /**
   * The categories that always have a section, even if it is empty, in order. `undefined` if the list isn't grouped.
   */
  readonly categoryNames?: ReadonlySet<string> | undefined;
  readonly open: SectionRule;
  readonly completed: SectionRule;
  /** Whether to omit all categories if no item is shown. */
  readonly hidesCategoriesWhenEmpty?: boolean;
};

export type SectionRule = { readonly order: Order; readonly shownUntil?: ShownUntil | undefined };

export type MenuLayoutOptions = {
  /** The choice in the older sort menu. */
  readonly sortPreferenceId: string;
  readonly categoryNames?: ReadonlySet<string> | undefined;
  /** If `true`, sorts by aisle unless the customer has chosen a sort order. */
  readonly isInStoreView?: boolean;
  readonly isSortNoLocationItemsInStoreEnabled?: boolean;
  readonly brandId?: string | undefined;
};

/** The layout chosen in the older menus. */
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

/** Ignore the custom order: the organization sheet stores it in the same preference, but the menu doesn't have it. */
const menuSortings = Object.values(SORT_LIST_PREFERENCE_ID).filter((id) => id !== SORTING.CUSTOM_ORDER);

export type ListData = {
  readonly categoryNames: ReadonlySet<string>;
  readonly customSortOrder: readonly string[];
  readonly activeBrandId: string | undefined;
};

/** The layout chosen in the organization sheet. If that has no grouping, keeps the sections of the older menus. */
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
