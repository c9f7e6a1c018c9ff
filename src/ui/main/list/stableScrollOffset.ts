/** Keeps the visible rows in place when another device changes the list. */
import { keyExtractor, type ListRow } from './listRows';
import type { RowHeights } from './rowHeights';

type Rows = readonly ListRow[];

/** About the number of visible rows. */
const ROWS_PER_SCREEN = 10;

/**
 * A bar keeps its identity when its section changes, but not in another list. A changed item doesn't keep it: its new
 * position can be right.
 */
const identityOf = (row: ListRow) => row.item ?? `${keyExtractor(row)} ${row.section.data[0]?.mergedListId}`;

/** Returns the scroll offset that keeps the row with this key in place. `undefined` if it isn't in both lists. */
export function getOffsetThatKeeps(
  key: string,
  before: Rows,
  after: Rows,
  offset: number,
  heights: RowHeights,
): number | undefined {
  const indexIn = (rows: Rows) => rows.findIndex((row) => keyExtractor(row) === key);
  const [from, to] = [indexIn(before), indexIn(after)];
  if (from < 0 || to < 0) return undefined;
  return offset + heights.getItemLayout(after, to).offset - heights.getItemLayout(before, from).offset;
}

/** Returns the scroll offset that keeps the visible rows in place when rows above them are added or removed. */
export function getStableScrollOffset(before: Rows, after: Rows, offset: number, heights: RowHeights): number {
  const indexes = new Map(after.map((row, index) => [identityOf(row), index]));
  const indexAfter = (index: number) => {
    const row = before[index];
    return row && indexes.get(identityOf(row));
  };
  let anchor = heights.indexAt(before, offset);
  const remaining = Array.from({ length: ROWS_PER_SCREEN }, (_, index) => indexAfter(anchor + index)).filter(
    (index) => index !== undefined,
  );
  // Show another list, or another order, from the top.
  if (remaining.length === 0 || remaining.some((index, at) => index < (remaining[at - 1] ?? 0))) return 0;

  // If the first visible row was removed, anchor to the row above it, so that the next ones move up.
  while (anchor > 0 && indexAfter(anchor) === undefined) anchor--;
  const newIndex = indexAfter(anchor);
  if (newIndex === undefined) return offset;
  return offset + heights.getItemLayout(after, newIndex).offset - heights.getItemLayout(before, anchor).offset;
}
