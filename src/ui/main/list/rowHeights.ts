/**
 * The position of each row in a long list. Rows grow with their text, so each is measured on its first render. Until
 * then, the lowest measured row of its kind is the estimate. React Native would use averages, and the page would jump.
 */
import { keyExtractor, type ListRow } from './listRows';

type Rows = ArrayLike<ListRow>;

export type RowHeights = ReturnType<typeof createRowHeights>;

export function createRowHeights() {
  const heights = new Map<string, number>();
  const lowest = { header: 32, first: 64, other: 64 };
  const hasSeen = { header: false, first: false, other: false };
  /** The offset at which each row ends. */
  let ends = new WeakMap<Rows, readonly number[]>();

  // The first row of a section has no separator, so it is lower.
  const kindOf = (row: ListRow) => (row.section ? 'header' : row.isFirst ? 'first' : 'other');

  function getEnds(rows: Rows): readonly number[] {
    const cached = ends.get(rows);
    if (cached) return cached;
    let end = 0;
    const offsets = Array.from(rows, (row) => {
      end += heights.get(keyExtractor(row)) ?? lowest[kindOf(row)];
      return end;
    });
    ends.set(rows, offsets);
    return offsets;
  }

  return {
    measure(row: ListRow, height: number): void {
      const key = keyExtractor(row);
      // A hidden page reports a height of 0.
      if (height === 0 || heights.get(key) === height) return;
      const kind = kindOf(row);
      const isAsEstimated = !heights.has(key) && lowest[kind] === height;
      heights.set(key, height);
      lowest[kind] = hasSeen[kind] ? Math.min(lowest[kind], height) : height;
      hasSeen[kind] = true;
      // Keep the cache if the estimate was right: that is so for most rows when the customer scrolls down a long list.
      if (!isAsEstimated) ends = new WeakMap();
    },
    getItemLayout(rows: Rows | null | undefined, index: number) {
      const offsets = getEnds(rows ?? []);
      const offset = offsets[index - 1] ?? 0;
      return { length: (offsets[index] ?? offset) - offset, offset, index };
    },
    /** Returns the index of the row at an offset, or of the last row if the offset is below it. */
    indexAt(rows: Rows, offset: number): number {
      const index = getEnds(rows).findIndex((end) => end > offset);
      return index < 0 ? rows.length - 1 : index;
    },
  };
}
