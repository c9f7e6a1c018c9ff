/*
 * Keeps the counts of the last call together with the items and key function that they came from.
 * The same inputs return them at once; with the same function, the differences between the two
 * arrays become signed deltas on a copy.
 */
import type { ListItem } from '~/sdk/model/lists';
import { changesBetween } from './changes';

type Counts<Key> = ReadonlyMap<Key, number>;
type CachedCounts<Key> = {
  readonly items: readonly ListItem[];
  /**
   * Compared by identity: a function created anew for each call forces a full count.
   */
  readonly keyOf: (item: ListItem) => Key | undefined;
  readonly counts: Counts<Key>;
};

/**
 * Counts the items of a list by key, without items whose key is `undefined`. After a change, only counts the
 * differences. Returns the same object while all counts are equal.
 */
export function createItemCounter<Key>() {
  let last: CachedCounts<Key> = { items: [], keyOf: () => undefined, counts: new Map() };
  return (items: readonly ListItem[], keyOf: (item: ListItem) => Key | undefined): Counts<Key> => {
    if (last.items === items && last.keyOf === keyOf) return last.counts;
    const changes = last.keyOf === keyOf ? changesBetween(last.items, items) : undefined;
    const deltas = new Map<Key, number>();
    const count = (found: readonly ListItem[], delta: number) => {
      for (const item of found) {
        const key = keyOf(item);
        if (key !== undefined) deltas.set(key, (deltas.get(key) ?? 0) + delta);
      }
    };
    // Without a difference to go by, all items count as added and none as removed, so the deltas
    // are the full counts.
    count(changes?.added ?? items, 1);
    count(changes?.removed ?? [], -1);
    last = { items, keyOf, counts: changes ? applyDeltas(last.counts, deltas) : deltas };
    return last.counts;
  };
}

function applyDeltas<Key>(counts: Counts<Key>, deltas: Counts<Key>): Counts<Key> {
  // One item added and one removed under the same key cancel out.
  const changed = [...deltas].filter(([, delta]) => delta !== 0);
  if (changed.length === 0) return counts;
  const next = new Map(counts);
  for (const [key, delta] of changed) {
    const count = (next.get(key) ?? 0) + delta;
    // Drops a key at zero, as a full count wouldn't contain it either.
    if (count > 0) next.set(key, count);
    else next.delete(key);
  }
  return next;
}
