/** Puts the items of a list on shelves, each in its order, and makes sections of them. */
import { isOther } from './categories';
import { alphabetical } from './collation';
import type { DisplayItem } from './displayItem';
import type { Layout, Rule } from './layout';
import { SECTION, type Section } from './sections';
import { sortItems } from './sorting';

/** Where an item stands: with its category, by the name that the item has for it, or on one of the shelves below. */
export type Shelf = string | symbol;
const OPEN = Symbol('open');
const OTHER = Symbol('other');
const COMPLETED = Symbol('completed');

export type Shelves = ReadonlyMap<Shelf, readonly DisplayItem[]>;

export function shelfOf({ categoryNames }: Layout, { completed, categoryValue }: DisplayItem): Shelf {
  if (completed) return COMPLETED;
  if (!categoryNames) return OPEN;
  return categoryValue === '' || isOther(categoryValue) ? OTHER : categoryValue;
}

export const ruleFor = ({ completed, open }: Layout, shelf: Shelf): Rule => (shelf === COMPLETED ? completed : open);

export function fillShelves(items: readonly DisplayItem[], layout: Layout, now: number): Shelves {
  const shelves = new Map<Shelf, DisplayItem[]>();
  for (const item of items) {
    const shelf = shelfOf(layout, item);
    const { shownUntil } = ruleFor(layout, shelf);
    if (shownUntil && now >= shownUntil(item)) continue;
    const others = shelves.get(shelf);
    if (others) others.push(item);
    else shelves.set(shelf, [item]);
  }
  return new Map([...shelves].map(([shelf, found]) => [shelf, sortItems(found, ruleFor(layout, shelf).order)]));
}

const nothing: readonly DisplayItem[] = [];

export function sectionsOf(shelves: Shelves, { categoryNames, isPlainWhenEmpty }: Layout): readonly Section[] {
  const on = (shelf: Shelf) => shelves.get(shelf) ?? nothing;
  const completed = { title: SECTION.COMPLETE_SECTION, data: on(COMPLETED) };
  if (!categoryNames || (isPlainWhenEmpty && shelves.size === 0)) return [{ data: on(OPEN) }, completed];

  // Items may name categories that their list does not have.
  const others = [...shelves.keys()].filter((shelf) => typeof shelf === 'string' && !categoryNames.includes(shelf));
  const names = others.length > 0 ? inOrder([...categoryNames, ...(others as string[])]) : categoryNames;
  return [
    ...names.map((name) => ({ title: name.toUpperCase(), data: on(name) })),
    { title: SECTION.OTHER_SECTION, data: on(OTHER) },
    ...(completed.data.length > 0 ? [completed] : []),
  ];
}

/** By title, and where only letter case tells two names apart, always the same one first. */
export function inOrder(names: Iterable<string>): readonly string[] {
  const compare = alphabetical();
  return [...new Set(names)].sort(
    (one, other) => compare(one.toUpperCase(), other.toUpperCase()) || (one < other ? -1 : 1),
  );
}
