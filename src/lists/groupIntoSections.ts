/** Groups the items of a list into sections. */
import { isOtherCategory } from './categories';
import { getStringComparator } from './collation';
import type { DisplayItem } from './displayItem';
import type { SectionLayout, SectionRule } from './layout';
import { SECTION, type Section } from './sections';
import { sortItems } from './sorting';

/** A category name, or a symbol for the other sections: a category could have the same name as one of them. */
export type SectionKey = string | symbol;
const OPEN = Symbol('open');
const OTHER = Symbol('other');
const COMPLETED = Symbol('completed');

export type SectionsByKey = ReadonlyMap<SectionKey, Section>;

/**
 * Checks completion first, so a completed item leaves its category. The key depends on nothing but
 * the layout and the item, which lets the section updater find an item again in the section where
 * it was put.
 */
export function getSectionKey({ categoryNames }: SectionLayout, { completed, categoryValue }: DisplayItem): SectionKey {
  if (completed) return COMPLETED;
  if (!categoryNames) return OPEN;
  return categoryValue === '' || isOtherCategory(categoryValue) ? OTHER : categoryValue;
}

export const getSectionRule = ({ completed, open }: SectionLayout, key: SectionKey): SectionRule =>
  key === COMPLETED ? completed : open;

/**
 * The open section has no title. A category's title is in capitals while its key keeps the
 * original case: "Dairy" is shown as "DAIRY".
 */
export function createSection(key: SectionKey, data: readonly DisplayItem[]): Section {
  if (key === OPEN) return { data };
  if (key === OTHER) return { title: SECTION.OTHER_SECTION, data };
  return { title: typeof key === 'string' ? key.toUpperCase() : SECTION.COMPLETE_SECTION, data };
}

export function groupIntoSections(items: readonly DisplayItem[], layout: SectionLayout, now: number): SectionsByKey {
  const { categoryNames } = layout;
  const groups = new Map<SectionKey, DisplayItem[]>();
  // Creates the expected groups up front, so that they exist even without items.
  for (const key of categoryNames ? [...categoryNames, OTHER, COMPLETED] : [OPEN, COMPLETED]) groups.set(key, []);
  for (const item of items) {
    const key = getSectionKey(layout, item);
    const { shownUntil } = getSectionRule(layout, key);
    // The end time itself is already hidden. An item added by someone outside the chosen profiles
    // has negative infinity here, so it is hidden at any time.
    if (shownUntil && now >= shownUntil(item)) continue;
    const found = groups.get(key);
    // A category unknown to the list gets its group with its first shown item; `toSectionList`
    // later puts it in its place.
    if (found) found.push(item);
    else groups.set(key, [item]);
  }
  return new Map(
    [...groups].map(([key, found]) => [key, createSection(key, sortItems(found, getSectionRule(layout, key).order))]),
  );
}

/**
 * Shared, so that repeated empty results hold the same section objects and the updater can keep
 * its previous array.
 */
const emptySections: readonly Section[] = [createSection(OPEN, []), createSection(COMPLETED, [])];

export function toSectionList(
  groups: SectionsByKey,
  { categoryNames, hidesCategoriesWhenEmpty }: SectionLayout,
): readonly Section[] {
  const getSection = (key: SectionKey) => groups.get(key) ?? createSection(key, []);
  if (!categoryNames) return [OPEN, COMPLETED].map(getSection);

  const filled = [...groups.keys()].filter((key) => getSection(key).data.length > 0);
  // Completed items count as filled too, so one of them is enough to keep the categories.
  if (hidesCategoriesWhenEmpty && filled.length === 0) return emptySections;
  // Items can have categories that are unknown to their list.
  const others = filled.filter((key) => typeof key === 'string').filter((name) => !categoryNames.has(name));
  // Sorts again only if there are unknown categories, otherwise keeps the given order. With Bakery
  // and Dairy, an item in Cheese gives Bakery, Cheese, Dairy.
  const names = others.length > 0 ? sortNames([...categoryNames, ...others]) : categoryNames;
  // The section for other items stays even if empty, but the completed one needs an item.
  return [...names, OTHER, ...filled.filter((key) => key === COMPLETED)].map(getSection);
}

/** Sorts ignoring case. Names that differ only in case have a fixed order. */
export function sortNames(names: Iterable<string>): ReadonlySet<string> {
  const compare = getStringComparator();
  // For "dairy" and "Dairy" the collator sees equal text, so the plain comparison decides and puts
  // "Dairy" first.
  return new Set(
    [...names].sort((one, other) => compare(one.toUpperCase(), other.toUpperCase()) || (one < other ? -1 : 1)),
  );
}
