/**
 * The orders in which items can stand. An order built here decides between any two items: those that are equal by its
 * own rule keep the order in which they stood before, or the reverse of it. So it does not matter how the items are
 * brought into order, all at once or one by one.
 */
import { alphabetical } from './collation';
import type { DisplayItem } from './displayItem';
import type { Sorting } from './organisation';

/** Where an item stands in the list that is being sorted. */
export type PlaceOf = (item: DisplayItem) => number;
export type Order = (one: DisplayItem, other: DisplayItem, placeOf: PlaceOf) => number;

export type Compare = (one: DisplayItem, other: DisplayItem) => number;

const asListed: Order = (one, other, placeOf) => placeOf(one) - placeOf(other);

const sortedBy =
  (compare: Compare, before: Order): Order =>
  (one, other, placeOf) =>
    compare(one, other) || before(one, other, placeOf);

const reversed =
  (order: Order): Order =>
  (one, other, placeOf) =>
    order(other, one, placeOf);

const byChange: Compare = (one, other) => one.updatedDateTime - other.updatedDateTime;
const byCreation: Compare = (one, other) => one.createdDateTime - other.createdDateTime;

function byName(): Compare {
  const compare = alphabetical();
  return (one, other) => compare(one.value, other.value);
}

/** An item that was never dragged comes before all that were. */
function byCustomOrder(ids: readonly string[]): Compare {
  const places = new Map(ids.map((id, place) => [id, place]));
  const placeOf = ({ id }: DisplayItem) => places.get(id) ?? -1;
  return (one, other) => placeOf(one) - placeOf(other);
}

/** What the orders need to know of their list. */
export type SortingContext = {
  readonly customSortOrder: readonly string[];
  /** The way through the store. */
  readonly inStore: () => Compare;
};

const orders: Record<Sorting, (before: Order, context: SortingContext) => Order> = {
  NEWEST_TO_OLDEST: (before) => reversed(sortedBy(byChange, before)),
  OLDEST_TO_NEWEST: (before) => sortedBy(byChange, before),
  A_TO_Z: (before) => sortedBy(byName(), before),
  Z_TO_A: (before) => reversed(sortedBy(byName(), before)),
  IN_STORE: (before, { inStore }) => sortedBy(inStore(), before),
  CUSTOM_ORDER: (before, { customSortOrder }) => sortedBy(byCustomOrder(customSortOrder), before),
};

/** `before` is the order in which the items stood until now. */
export const orderBy = (sorting: Sorting, context: SortingContext, before = asListed): Order =>
  orders[sorting](before, context);

/** While nothing is chosen, what was added last comes first. */
export const byLatestAddition: Order = reversed(sortedBy(byCreation, asListed));

export function sortItems(items: readonly DisplayItem[], order: Order): readonly DisplayItem[] {
  let places: ReadonlyMap<DisplayItem, number> | undefined;
  const placeOf: PlaceOf = (item) => {
    // Only equal items ask, and most lists have none.
    places ??= new Map(items.map((entry, place) => [entry, place]));
    return places.get(item) ?? -1;
  };
  return [...items].sort((one, other) => order(one, other, placeOf));
}
