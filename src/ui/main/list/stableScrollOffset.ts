/** Others change the list, too. What the customer looks at must not move away under the finger. */
import { keyExtractor, type ListRow } from './listRows';
import type { RowHeights } from './rowHeights';

type Rows = readonly ListRow[];

/** About as many rows as are in view. */
const ROWS_PER_SCREEN = 10;

/** A bar stays the same one when its section changes; an item that has changed may rightly stand elsewhere. */
const identityOf = (row: ListRow) => row.item ?? keyExtractor(row);

/** Where to scroll to, so that the rows in view stay in their place while others come and go above them. */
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
  // Another list, or this one in another order, is looked at from its beginning.
  if (remaining.length === 0 || remaining.some((index, at) => index < (remaining[at - 1] ?? 0))) return 0;

  // When the first row in view has gone, the next ones move up to the one above it.
  while (anchor > 0 && indexAfter(anchor) === undefined) anchor--;
  const place = indexAfter(anchor);
  if (place === undefined) return offset;
  return offset + heights.getItemLayout(after, place).offset - heights.getItemLayout(before, anchor).offset;
}
