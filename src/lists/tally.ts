import { changesBetween } from './changes';

type Tally<T, Key> = {
  readonly entries: readonly T[];
  readonly keyOf: (entry: T) => Key | undefined;
  readonly counts: ReadonlyMap<Key, number>;
};

/**
 * Counts the entries of a list by key; those without one are left out. After a change only what left and came is looked
 * at, and the answer is the same object while no count has changed.
 */
export function createTally<T, Key>() {
  let last: Tally<T, Key> = { entries: [], keyOf: () => undefined, counts: new Map() };
  return (entries: readonly T[], keyOf: (entry: T) => Key | undefined): ReadonlyMap<Key, number> => {
    if (last.entries === entries && last.keyOf === keyOf) return last.counts;
    const changes = last.keyOf === keyOf ? changesBetween(last.entries, entries) : undefined;
    const counts = new Map(changes && last.counts);
    const count = (found: readonly T[], step: number) => {
      for (const entry of found) {
        const key = keyOf(entry);
        if (key === undefined) continue;
        const next = (counts.get(key) ?? 0) + step;
        if (next > 0) counts.set(key, next);
        else counts.delete(key);
      }
    };
    count(changes?.came ?? entries, 1);
    count(changes?.left ?? [], -1);
    last = { entries, keyOf, counts: isSame(last.counts, counts) ? last.counts : counts };
    return last.counts;
  };
}

const isSame = <Key>(one: ReadonlyMap<Key, number>, other: ReadonlyMap<Key, number>): boolean =>
  one.size === other.size && [...one].every(([key, count]) => other.get(key) === count);
