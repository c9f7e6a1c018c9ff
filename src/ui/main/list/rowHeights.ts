/**
 * Where each row of a long list stands. Rows grow with their text, so each is measured when it is first drawn; until then
 * it counts as the lowest one of its kind so far. Without this the platform's list takes averages, and the page jumps.
 */
import { keyExtractor, type ListRow } from './listRows';

type Rows = ArrayLike<ListRow>;

export type RowHeights = ReturnType<typeof createRowHeights>;

export function createRowHeights() {
  const heights = new Map<string, number>();
  const lowest = { item: 64, bar: 32 };
  const hasSeen = { item: false, bar: false };
  /** For each row the place where it ends. */
  let ends: { readonly of: Rows; readonly places: readonly number[] } | undefined;

  const kindOf = ({ item }: ListRow) => (item ? 'item' : 'bar');

  function getEnds(rows: Rows): readonly number[] {
    if (ends?.of !== rows) {
      let end = 0;
      const places = Array.from(rows, (row) => {
        end += heights.get(keyExtractor(row)) ?? lowest[kindOf(row)];
        return end;
      });
      ends = { of: rows, places };
    }
    return ends.places;
  }

  return {
    measure(row: ListRow, height: number): void {
      const key = keyExtractor(row);
      // A page that is hidden behind another has no height.
      if (height === 0 || heights.get(key) === height) return;
      heights.set(key, height);
      const kind = kindOf(row);
      lowest[kind] = hasSeen[kind] ? Math.min(lowest[kind], height) : height;
      hasSeen[kind] = true;
      ends = undefined;
    },
    getItemLayout(rows: Rows | null | undefined, index: number) {
      const places = getEnds(rows ?? []);
      const offset = places[index - 1] ?? 0;
      return { length: (places[index] ?? offset) - offset, offset, index };
    },
  };
}
