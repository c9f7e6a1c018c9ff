/** The sections of a list as one row of cells, one below the other: that is what a long list can be drawn from in parts. */
import type { DisplayItem } from '~/lists/displayItem';
import { SECTION, type Section } from '~/lists/sections';
import { itemKey } from '~/ui/items/rows/editing';

export type ListRow = HeaderRow | ItemRow;
type HeaderRow = { readonly section: Section; readonly item?: undefined };
type ItemRow = {
  readonly section?: undefined;
  readonly item: DisplayItem;
  /** The first one in its section has no line above it. */
  readonly isFirst: boolean;
};

// A row stays the same object as long as what it shows does: so it need not draw again.
const toHeaderRow = memoizeByObject((section: Section): HeaderRow => ({ section }));
const toFirstItemRow = memoizeByObject((item: DisplayItem): ItemRow => ({ item, isFirst: true }));
const toOtherItemRow = memoizeByObject((item: DisplayItem): ItemRow => ({ item, isFirst: false }));

export const toItemRow = (item: DisplayItem, isFirst: boolean): ListRow =>
  isFirst ? toFirstItemRow(item) : toOtherItemRow(item);

/** Sections without items have no bar, the open items of a list without categories never. */
export function getListRows(sections: readonly Section[], isCompletedSectionExpanded: boolean): readonly ListRow[] {
  const rows: ListRow[] = [];
  for (const section of sections) {
    const { title, data } = section;
    if (title && data.length > 0) rows.push(toHeaderRow(section));
    if (title === SECTION.COMPLETE_SECTION && !isCompletedSectionExpanded) continue;
    for (const item of data) rows.push(toItemRow(item, item === data[0]));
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

function memoizeByObject<Key extends object, Value>(build: (key: Key) => Value): (key: Key) => Value {
  const cache = new WeakMap<Key, Value>();
  return (key) => {
    const cached = cache.get(key);
    if (cached) return cached;
    const value = build(key);
    cache.set(key, value);
    return value;
  };
}
