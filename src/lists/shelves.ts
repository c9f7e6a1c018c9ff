/** Sorts the items of a list onto shelves, one for each section. */
import { isOther } from './categories';
import { alphabetical } from './collation';
import type { DisplayItem } from './displayItem';
import type { Layout, Rule } from './layout';
import { SECTION, type Section } from './sections';
import { sortItems } from './sorting';

/** A category, by the name that its items have for it, or one of the sections below: a category may have their names. */
export type Shelf = string | symbol;
const OPEN = Symbol('open');
const OTHER = Symbol('other');
const COMPLETED = Symbol('completed');

export type Shelves = ReadonlyMap<Shelf, Section>;

export function shelfOf({ categoryNames }: Layout, { completed, categoryValue }: DisplayItem): Shelf {
  if (completed) return COMPLETED;
  if (!categoryNames) return OPEN;
  return categoryValue === '' || isOther(categoryValue) ? OTHER : categoryValue;
}

export const ruleFor = ({ completed, open }: Layout, shelf: Shelf): Rule => (shelf === COMPLETED ? completed : open);

export function sectionOn(shelf: Shelf, data: readonly DisplayItem[]): Section {
  if (shelf === OPEN) return { data };
  if (shelf === OTHER) return { title: SECTION.OTHER_SECTION, data };
  return { title: typeof shelf === 'string' ? shelf.toUpperCase() : SECTION.COMPLETE_SECTION, data };
}

export function fillShelves(items: readonly DisplayItem[], layout: Layout, now: number): Shelves {
  const { categoryNames } = layout;
  const shelves = new Map<Shelf, DisplayItem[]>();
  for (const shelf of categoryNames ? [...categoryNames, OTHER, COMPLETED] : [OPEN, COMPLETED]) shelves.set(shelf, []);
  for (const item of items) {
    const shelf = shelfOf(layout, item);
    const { shownUntil } = ruleFor(layout, shelf);
    if (shownUntil && now >= shownUntil(item)) continue;
    const found = shelves.get(shelf);
    if (found) found.push(item);
    else shelves.set(shelf, [item]);
  }
  return new Map(
    [...shelves].map(([shelf, found]) => [shelf, sectionOn(shelf, sortItems(found, ruleFor(layout, shelf).order))]),
  );
}

const nothing: readonly Section[] = [sectionOn(OPEN, []), sectionOn(COMPLETED, [])];

export function sectionsOf(shelves: Shelves, { categoryNames, isPlainWhenEmpty }: Layout): readonly Section[] {
  const on = (shelf: Shelf) => shelves.get(shelf) ?? sectionOn(shelf, []);
  if (!categoryNames) return [OPEN, COMPLETED].map(on);

  const filled = [...shelves.keys()].filter((shelf) => on(shelf).data.length > 0);
  if (isPlainWhenEmpty && filled.length === 0) return nothing;
  // Items may name categories that their list does not have.
  const others = filled.filter((shelf) => typeof shelf === 'string').filter((name) => !categoryNames.has(name));
  const names = others.length > 0 ? inOrder([...categoryNames, ...others]) : categoryNames;
  return [...names, OTHER, ...filled.filter((shelf) => shelf === COMPLETED)].map(on);
}

/** By title; where letter case alone tells two names apart, always the same one comes first. */
export function inOrder(names: Iterable<string>): ReadonlySet<string> {
  const compare = alphabetical();
  return new Set(
    [...names].sort((one, other) => compare(one.toUpperCase(), other.toUpperCase()) || (one < other ? -1 : 1)),
  );
}
