/**
 * Updates the sections of a list instead of rebuilding them: the list page reads them after every change, a list can
 * have thousands of items, and most changes concern one. Only moves the changed items.
 *
 * An unchanged section stays the same object, and so does the whole array if nothing changed. Headers and rows rely on
 * that to skip rendering.
 */
import type { ListItem } from '~/sdk/model/lists';
import type { Changes } from '~/sdk/state/listChanges';
import { changesBetween } from './changes';
import type { DisplayItem } from './displayItem';
import {
  createSection,
  getSectionKey,
  getSectionRule,
  groupIntoSections,
  type SectionKey,
  type SectionsByKey,
  toSectionList,
} from './groupIntoSections';
import type { SectionLayout } from './layout';
import type { Section } from './sections';
import type { GetPosition, Order } from './sorting';

/** The input of the sections. A part is treated as unchanged only if it is the same object. */
export type SectionSource = {
  readonly items: readonly ListItem[];
  /** Must return the same object for the same item. */
  readonly toDisplayItem: (item: ListItem) => DisplayItem;
  readonly layout: SectionLayout;
};

type CachedSections = {
  readonly of?: SectionSource;
  readonly groups: SectionsByKey;
  readonly validPeriod: ValidPeriod;
  readonly sections: readonly Section[];
};

/** The period in which the filter by days matches the same items. */
type ValidPeriod = { readonly from: number; readonly until: number };

export function createSectionUpdater() {
  let last: CachedSections = { groups: new Map(), validPeriod: { from: 0, until: 0 }, sections: [] };
  return (list: SectionSource, now: number): readonly Section[] => {
    last = updateSections(list, now, last);
    return last.sections;
  };
}

function updateSections(list: SectionSource, now: number, last: CachedSections): CachedSections {
  const { items, toDisplayItem, layout } = list;
  const isStillValid = last.validPeriod.from <= now && now < last.validPeriod.until;
  const previous =
    isStillValid && last.of?.toDisplayItem === toDisplayItem && last.of.layout === layout ? last.of.items : undefined;
  if (previous === items) return last;

  const changes = previous && changesBetween(previous, items);
  const { groups, validPeriod } = changes ? applyChanges(changes, list, now, last) : rebuildSections(list, now, last);
  const sections = toSectionList(groups, layout);
  return { of: list, groups, validPeriod, sections: isSame(last.sections, sections) ? last.sections : sections };
}

function rebuildSections({ items, toDisplayItem, layout }: SectionSource, now: number, last: CachedSections) {
  const shown = items.map(toDisplayItem);
  const groups = [...groupIntoSections(shown, layout, now)].map(
    ([name, { data }]) => [name, updateSection(last, name, data)] as const,
  );
  return { groups: new Map(groups), validPeriod: getValidPeriod(shown, layout, now) };
}

function applyChanges(
  { removed, added }: Changes,
  { items, toDisplayItem, layout }: SectionSource,
  now: number,
  last: CachedSections,
) {
  const changed = new Map<SectionKey, DisplayItem[]>();
  const open = (name: SectionKey): DisplayItem[] => {
    const data = changed.get(name) ?? [...(last.groups.get(name)?.data ?? [])];
    changed.set(name, data);
    return data;
  };

  for (const item of removed.map(toDisplayItem)) {
    const data = open(getSectionKey(layout, item));
    const index = data.indexOf(item);
    if (index >= 0) data.splice(index, 1); // It is missing if a filter hides it.
  }
  const addedItems = added.map(toDisplayItem);
  const getPosition: GetPosition = ({ id }) => items.findIndex((item) => item.id === id);
  for (const item of addedItems) {
    const name = getSectionKey(layout, item);
    const { order, shownUntil } = getSectionRule(layout, name);
    if (shownUntil && now >= shownUntil(item)) continue;
    const data = open(name);
    data.splice(findInsertIndex(item, data, order, getPosition), 0, item);
  }

  const groups = new Map(last.groups);
  for (const [name, data] of changed) groups.set(name, updateSection(last, name, data));
  const { from, until } = getValidPeriod(addedItems, layout, now);
  return {
    groups,
    validPeriod: { from: Math.max(from, last.validPeriod.from), until: Math.min(until, last.validPeriod.until) },
  };
}

/** The section stays the same object if it holds the same items. */
function updateSection(last: CachedSections, name: SectionKey, data: readonly DisplayItem[]): Section {
  const previous = last.groups.get(name);
  if (!previous) return createSection(name, data);
  return isSame(previous.data, data) ? previous : { ...previous, data };
}

/** Binary search. */
function findInsertIndex(
  item: DisplayItem,
  data: readonly DisplayItem[],
  order: Order,
  getPosition: GetPosition,
): number {
  let first = 0;
  let end = data.length;
  while (first < end) {
    const middle = (first + end) >> 1;
    const other = data[middle];
    if (other && order(other, item, getPosition) < 0) first = middle + 1;
    else end = middle;
  }
  return first;
}

function getValidPeriod(items: readonly DisplayItem[], layout: SectionLayout, now: number): ValidPeriod {
  const ends = items.map((item) => getSectionRule(layout, getSectionKey(layout, item)).shownUntil?.(item));
  let from = Number.NEGATIVE_INFINITY;
  let until = Number.POSITIVE_INFINITY;
  for (const end of ends) {
    if (end === undefined) continue;
    if (now < end) until = Math.min(until, end);
    else from = Math.max(from, end);
  }
  return { from, until };
}

const isSame = <T>(one: readonly T[], other: readonly T[]): boolean =>
  one.length === other.length && one.every((entry, index) => entry === other[index]);
