/** Flattens sections into rows, from which a long list can render just the visible part. */
import type { DisplayItem } from '~/lists/displayItem';
import { SECTION, type Section } from '~/lists/sections';
import { itemKey } from '~/ui/items/rows/editing';

export type ListRow = HeaderRow | ItemRow;
type HeaderRow = { readonly section: Section; readonly item?: undefined };
type ItemRow = {
  readonly section?: undefined;
  readonly item: DisplayItem;
  /** Whether it is the first item of its section, which has no separator above it. */
  readonly isFirst: boolean;
};

// Reuse the row object while its content is the same, so that the row doesn't re-render.
const toHeaderRow = memoizeByObject((section: Section): HeaderRow => ({ section }));
const toFirstItemRow = memoizeByObject((item: DisplayItem): ItemRow => ({ item, isFirst: true }));
const toOtherItemRow = memoizeByObject((item: DisplayItem): ItemRow => ({ item, isFirst: false }));

export const toItemRow = (item: DisplayItem, isFirst: boolean): ListRow =>
  isFirst ? toFirstItemRow(item) : toOtherItemRow(item);

/** Empty sections have no bar, nor have the open items of a list without categories. */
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

/** Returns a key that survives a new id and other changes of the item: an edit or a touch in its row continues. */
export function keyExtractor({ item, section }: ListRow): string {
  if (item) return itemKey(item);
  // Don't use the title: it is the same for two categories that differ only in case.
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
