/**
 * Keeps the sections of a list up to date. The list page reads them after every change of a list of thousands, and most
 * changes concern one item. So what stands in order is left alone: only the items that changed are taken out and put
 * where they belong now. A section whose items stayed the same is the same object, and so are all sections together when
 * nothing changed: headers and rows skip drawing by that.
 */
import type { ListItem } from '~/sdk/model/lists';
import type { Changes } from '~/sdk/state/listChanges';
import { changesBetween } from './changes';
import type { DisplayItem } from './displayItem';
import type { Layout } from './layout';
import type { Section } from './sections';
import { fillShelves, ruleFor, type Shelf, type Shelves, sectionOn, sectionsOf, shelfOf } from './shelves';
import type { Order, PlaceOf } from './sorting';

/** What sections are made of. Each part counts as unchanged only while it is the same object. */
export type Arrangeable = {
  readonly items: readonly ListItem[];
  /** Returns the same object each time it is given the same item. */
  readonly show: (item: ListItem) => DisplayItem;
  readonly layout: Layout;
};

type Arrangement = {
  readonly of?: Arrangeable;
  readonly shelves: Shelves;
  readonly span: Span;
  readonly sections: readonly Section[];
};

/** A time during which the filters let the same items through: one of them watches the clock. */
type Span = { readonly from: number; readonly until: number };

export function createArranger() {
  let last: Arrangement = { shelves: new Map(), span: { from: 0, until: 0 }, sections: [] };
  return (list: Arrangeable, now: number): readonly Section[] => {
    last = arrange(list, now, last);
    return last.sections;
  };
}

function arrange(list: Arrangeable, now: number, last: Arrangement): Arrangement {
  const { items, show, layout } = list;
  const isStill = last.span.from <= now && now < last.span.until;
  const held = isStill && last.of?.show === show && last.of.layout === layout ? last.of.items : undefined;
  if (held === items) return last;

  const changes = held && changesBetween(held, items);
  const { shelves, span } = changes ? moveChanged(changes, list, now, last) : startAnew(list, now, last);
  const sections = sectionsOf(shelves, layout);
  return { of: list, shelves, span, sections: isSame(last.sections, sections) ? last.sections : sections };
}

function startAnew({ items, show, layout }: Arrangeable, now: number, last: Arrangement) {
  const shown = items.map(show);
  const shelves = [...fillShelves(shown, layout, now)].map(
    ([name, { data }]) => [name, refill(last, name, data)] as const,
  );
  return { shelves: new Map(shelves), span: spanOf(shown, layout, now) };
}

function moveChanged({ left, came }: Changes, { items, show, layout }: Arrangeable, now: number, last: Arrangement) {
  const changed = new Map<Shelf, DisplayItem[]>();
  const open = (name: Shelf): DisplayItem[] => {
    const data = changed.get(name) ?? [...(last.shelves.get(name)?.data ?? [])];
    changed.set(name, data);
    return data;
  };

  for (const item of left.map(show)) {
    const data = open(shelfOf(layout, item));
    const at = data.indexOf(item);
    if (at >= 0) data.splice(at, 1); // A filter may have kept it out.
  }
  const newcomers = came.map(show);
  const placeOf: PlaceOf = ({ id }) => items.findIndex((item) => item.id === id);
  for (const item of newcomers) {
    const name = shelfOf(layout, item);
    const { order, shownUntil } = ruleFor(layout, name);
    if (shownUntil && now >= shownUntil(item)) continue;
    const data = open(name);
    data.splice(findPlace(item, data, order, placeOf), 0, item);
  }

  const shelves = new Map(last.shelves);
  for (const [name, data] of changed) shelves.set(name, refill(last, name, data));
  const { from, until } = spanOf(newcomers, layout, now);
  return { shelves, span: { from: Math.max(from, last.span.from), until: Math.min(until, last.span.until) } };
}

/** The section stays the same object if it holds the same items. */
function refill(last: Arrangement, name: Shelf, data: readonly DisplayItem[]): Section {
  const held = last.shelves.get(name);
  if (!held) return sectionOn(name, data);
  return isSame(held.data, data) ? held : { ...held, data };
}

/** Halves the shelf until only one place is left. */
function findPlace(item: DisplayItem, data: readonly DisplayItem[], order: Order, placeOf: PlaceOf): number {
  let first = 0;
  let end = data.length;
  while (first < end) {
    const middle = (first + end) >> 1;
    const other = data[middle];
    if (other && order(other, item, placeOf) < 0) first = middle + 1;
    else end = middle;
  }
  return first;
}

function spanOf(items: readonly DisplayItem[], layout: Layout, now: number): Span {
  const ends = items.map((item) => ruleFor(layout, shelfOf(layout, item)).shownUntil?.(item));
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
  one.length === other.length && one.every((entry, at) => entry === other[at]);
