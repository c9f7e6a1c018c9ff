/** The sections of a list as one row of cells, one below the other: that is what a long list can be drawn from in parts. */
import type { DisplayItem } from '~/lists/displayItem';
import { SECTION, type Section } from '~/lists/sections';
import { itemKey } from '~/ui/list/rows/editing';

export type ListRow = BarRow | ItemRow;
type BarRow = { readonly section: Section; readonly item?: undefined };
type ItemRow = {
  readonly section?: undefined;
  readonly item: DisplayItem;
  /** The first one in its section has no line above it. */
  readonly isFirst: boolean;
};

// A row stays the same object as long as what it shows does: so it need not draw again.
const barOf = remembered((section: Section): BarRow => ({ section }));
const firstRowOf = remembered((item: DisplayItem): ItemRow => ({ item, isFirst: true }));
const rowOf = remembered((item: DisplayItem): ItemRow => ({ item, isFirst: false }));

export const itemRowOf = (item: DisplayItem, isFirst: boolean): ListRow => (isFirst ? firstRowOf(item) : rowOf(item));

/** Sections without items have no bar, the open items of a list without categories never. */
export function getListRows(sections: readonly Section[], isCompletedSectionExpanded: boolean): readonly ListRow[] {
  const rows: ListRow[] = [];
  for (const section of sections) {
    const { title, data } = section;
    if (title && data.length > 0) rows.push(barOf(section));
    if (title === SECTION.COMPLETE_SECTION && !isCompletedSectionExpanded) continue;
    for (const item of data) rows.push(itemRowOf(item, item === data[0]));
  }
  return rows;
}

/** An item keeps its row when the service gives it another id, and when it changes: what is typed or held there stays. */
export function keyExtractor({ item, section }: ListRow): string {
  if (item) return itemKey(item);
  // Two categories may have the same title: theirs differ in letter case alone.
  const [first] = section.data;
  return `section ${first?.completed ? section.title : first?.categoryValue}`;
}

function remembered<Key extends object, Value>(build: (key: Key) => Value): (key: Key) => Value {
  const kept = new WeakMap<Key, Value>();
  return (key) => {
    const held = kept.get(key);
    if (held) return held;
    const value = build(key);
    kept.set(key, value);
    return value;
  };
}
