/** Finds where a dragged row is dropped. */

import type { DragCompletion } from '~/actions/organize/dropItem';
import type { DisplayItem } from '~/lists/displayItem';
import { SECTION } from '~/lists/sections';
import type { DragDropSection } from '~/selectors/listPage';
import { type ListRow, toItemRow } from './listRows';

type Rows = readonly ListRow[];
type Layout = { readonly offset: number; readonly length: number };

const middleOf = ({ offset, length }: Layout) => offset + length / 2;
const isCompletedHeader = ({ section }: ListRow) => section?.title === SECTION.COMPLETE_SECTION;

/**
 * A row makes space once the dragged one covers half of it. Nothing is dropped among completed items. `dy` is the
 * distance of the drag, positive downwards.
 */
export function findDropIndex(rows: Rows, layoutOf: (index: number) => Layout, from: number, dy: number): number {
  const first = rows[0]?.section ? 1 : 0;
  const completedHeaderIndex = rows.findIndex(isCompletedHeader);
  const last = (completedHeaderIndex < 0 ? rows.length : completedHeaderIndex) - 1;
  const { offset, length } = layoutOf(from);
  const [top, bottom] = [offset + dy, offset + dy + length];
  let to = from;
  if (dy > 0) {
    while (to < last && bottom > middleOf(layoutOf(to + 1))) to++;
  } else {
    while (to > first && top < middleOf(layoutOf(to - 1))) to--;
  }
  return to;
}

export function moveRow(rows: Rows, from: number, to: number): Rows {
  const moved = [...rows];
  moved.splice(to, 0, ...moved.splice(from, 1));
  return moved.map((row, index) => (row.item ? toItemRow(row.item, !moved[index - 1]?.item) : row));
}

/** Describes a finished drag by sections. `undefined` if the row isn't an item. */
export function getDragCompletion(rows: Rows, from: number, to: number): DragCompletion | undefined {
  const item = rows[from]?.item;
  if (!item) return undefined;
  const data = sectionsOf(moveRow(rows, from, to));
  const isIn = (section: ShownSection) => section.data.includes(item);
  const sectionIndex = data.findIndex(isIn);
  const itemIndex = data[sectionIndex]?.data.indexOf(item) ?? 0;
  return {
    data,
    newItem: { sectionIndex, itemIndex, itemData: item },
    oldItem: { sectionIndex: sectionsOf(rows).findIndex(isIn) },
    relativeItemInfo:
      itemIndex > 0 ? { relativeReference: -1, relativePosition: 1 } : { relativeReference: 1, relativePosition: 0 },
  };
}

type ShownSection = Omit<DragDropSection, 'data'> & { readonly data: DisplayItem[] };

function sectionsOf(rows: Rows): readonly ShownSection[] {
  const sections: ShownSection[] = rows[0]?.section ? [] : [{ data: [] }];
  for (const { section, item } of rows) {
    if (section) sections.push({ ...section, data: [] });
    else sections.at(-1)?.data.push(item);
  }
  return sections;
}
