/**
 * The sort orders of a list. Each is a total order: items that are equal by its own rule keep their previous order, or
 * its reverse. So sorting all items and inserting them one by one give the same result.
 */
import { getStringComparator } from './collation';
import type { DisplayItem } from './displayItem';
import type { Sorting } from './organization';

/** Returns the index of an item in the list that is being sorted. */
export type GetPosition = (item: DisplayItem) => number;
export type Order = (one: DisplayItem, other: DisplayItem, getPosition: GetPosition) => number;

export type Compare = (one: DisplayItem, other: DisplayItem) => number;

const byPosition: Order = (one, other, getPosition) => getPosition(one) - getPosition(other);

const withTieBreaker =
  (compare: Compare, before: Order): Order =>
  (one, other, getPosition) =>
    compare(one, other) || before(one, other, getPosition);

const reversed =
  (order: Order): Order =>
  (one, other, getPosition) =>
    order(other, one, getPosition);

const byUpdateTime: Compare = (one, other) => one.updatedDateTime - other.updatedDateTime;
const byCreationTime: Compare = (one, other) => one.createdDateTime - other.createdDateTime;

function byName(): Compare {
  const compare = getStringComparator();
  return (one, other) => compare(one.value, other.value);
}

/** Items that were never dragged come first. */
function byCustomOrder(ids: readonly string[]): Compare {
  const positions = new Map(ids.map((id, position) => [id, position]));
  const getPosition = ({ id }: DisplayItem) => positions.get(id) ?? -1;
  return (one, other) => getPosition(one) - getPosition(other);
}

export type SortingContext = {
  readonly customSortOrder: readonly string[];
  /** Compares by aisle. */
  readonly inStore: () => Compare;
};

const orders: Record<Sorting, (before: Order, context: SortingContext) => Order> = {
  NEWEST_TO_OLDEST: (before) => reversed(withTieBreaker(byUpdateTime, before)),
  OLDEST_TO_NEWEST: (before) => withTieBreaker(byUpdateTime, before),
  A_TO_Z: (before) => withTieBreaker(byName(), before),
  Z_TO_A: (before) => reversed(withTieBreaker(byName(), before)),
  IN_STORE: (before, { inStore }) => withTieBreaker(inStore(), before),
  CUSTOM_ORDER: (before, { customSortOrder }) => withTieBreaker(byCustomOrder(customSortOrder), before),
};

/** `before` is the previous order, which decides between equal items. */
export const orderBy = (sorting: Sorting, context: SortingContext, before = byPosition): Order =>
  orders[sorting](before, context);

/** The order if the customer has chosen none: latest addition first. */
export const byLatestAddition: Order = reversed(withTieBreaker(byCreationTime, byPosition));

export function sortItems(items: readonly DisplayItem[], order: Order): readonly DisplayItem[] {
  let positions: ReadonlyMap<DisplayItem, number> | undefined;
  const getPosition: GetPosition = (item) => {
    // Built only if there are equal items, which most lists don't have.
    positions ??= new Map(items.map((entry, position) => [entry, position]));
    return positions.get(item) ?? -1;
  };
  return [...items].sort((one, other) => order(one, other, getPosition));
}
