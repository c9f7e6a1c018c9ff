/**
 * Where each row of a long list stands. Rows grow with their text, so each is measured when it is first drawn; until then
 * it counts as the lowest one of its kind so far. Without this the platform's list takes averages, and the page jumps.
 */
import { keyExtractor, type ListRow } from './listRows';

type Rows = ArrayLike<ListRow>;

export type RowHeights = ReturnType<typeof createRowHeights>;

export function createRowHeights() {
  const heights = new Map<string, number>();
  const lowest = { header: 32, first: 64, other: 64 };
  const hasSeen = { header: false, first: false, other: false };
  /** For each row the place where it ends. */
  let ends = new WeakMap<Rows, readonly number[]>();

  // The first row of a section has no line above it.
  const kindOf = (row: ListRow) => (row.section ? 'header' : row.isFirst ? 'first' : 'other');

  function getEnds(rows: Rows): readonly number[] {
    const cached = ends.get(rows);
    if (cached) return cached;
    let end = 0;
    const places = Array.from(rows, (row) => {
      end += heights.get(keyExtractor(row)) ?? lowest[kindOf(row)];
      return end;
    });
    ends.set(rows, places);
    return places;
  }

  return {
    measure(row: ListRow, height: number): void {
      const key = keyExtractor(row);
      // A page that is hidden behind another has no height.
      if (height === 0 || heights.get(key) === height) return;
      const kind = kindOf(row);
      const isAsEstimated = !heights.has(key) && lowest[kind] === height;
      heights.set(key, height);
      lowest[kind] = hasSeen[kind] ? Math.min(lowest[kind], height) : height;
      hasSeen[kind] = true;
      // Who scrolls down a long list meets one such row after the other, and no place has changed.
      if (!isAsEstimated) ends = new WeakMap();
    },
    getItemLayout(rows: Rows | null | undefined, index: number) {
      const places = getEnds(rows ?? []);
      const offset = places[index - 1] ?? 0;
      return { length: (places[index] ?? offset) - offset, offset, index };
    },
    /** The row at this place; the last one for all that comes after the rows. */
    indexAt(rows: Rows, offset: number): number {
      const index = getEnds(rows).findIndex((end) => end > offset);
      return index < 0 ? rows.length - 1 : index;
    },
  };
}
