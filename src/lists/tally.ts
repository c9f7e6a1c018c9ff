import type { ListItem } from '~/sdk/model/lists';
import { changesBetween } from './changes';

type Tally<Key> = {
  readonly items: readonly ListItem[];
  readonly keyOf: (item: ListItem) => Key | undefined;
  readonly counts: ReadonlyMap<Key, number>;
};

/**
 * Counts the items of a list by key; those without one are left out. After a change only what left and came is looked at,
 * and the answer is the same object while no count has changed.
 */
export function createTally<Key>() {
  let last: Tally<Key> = { items: [], keyOf: () => undefined, counts: new Map() };
  return (items: readonly ListItem[], keyOf: (item: ListItem) => Key | undefined): ReadonlyMap<Key, number> => {
    if (last.items === items && last.keyOf === keyOf) return last.counts;
    const changes = last.keyOf === keyOf ? changesBetween(last.items, items) : undefined;
    const counts = new Map(changes && last.counts);
    const count = (found: readonly ListItem[], step: number) => {
      for (const item of found) {
        const key = keyOf(item);
        if (key === undefined) continue;
        const next = (counts.get(key) ?? 0) + step;
        if (next > 0) counts.set(key, next);
        else counts.delete(key);
      }
    };
    count(changes?.came ?? items, 1);
    count(changes?.left ?? [], -1);
    last = { items, keyOf, counts: isSame(last.counts, counts) ? last.counts : counts };
    return last.counts;
  };
}

const isSame = <Key>(one: ReadonlyMap<Key, number>, other: ReadonlyMap<Key, number>): boolean =>
  one.size === other.size && [...one].every(([key, count]) => other.get(key) === count);
