import type { ListItem } from '~/sdk/model/lists';
import { changesBetween } from './changes';

type Counts<Key> = ReadonlyMap<Key, number>;
type Tally<Key> = {
  readonly items: readonly ListItem[];
  readonly keyOf: (item: ListItem) => Key | undefined;
  readonly counts: Counts<Key>;
};

/**
 * Counts the items of a list by key; those without one are left out. After a change only what left and came is looked at,
 * and the result is the same object when that leaves all counts as they were.
 */
export function createTally<Key>() {
  let last: Tally<Key> = { items: [], keyOf: () => undefined, counts: new Map() };
  return (items: readonly ListItem[], keyOf: (item: ListItem) => Key | undefined): Counts<Key> => {
    if (last.items === items && last.keyOf === keyOf) return last.counts;
    const changes = last.keyOf === keyOf ? changesBetween(last.items, items) : undefined;
    const steps = new Map<Key, number>();
    const count = (found: readonly ListItem[], step: number) => {
      for (const item of found) {
        const key = keyOf(item);
        if (key !== undefined) steps.set(key, (steps.get(key) ?? 0) + step);
      }
    };
    count(changes?.came ?? items, 1);
    count(changes?.left ?? [], -1);
    last = { items, keyOf, counts: changes ? addTo(last.counts, steps) : steps };
    return last.counts;
  };
}

function addTo<Key>(counts: Counts<Key>, steps: Counts<Key>): Counts<Key> {
  const changed = [...steps].filter(([, step]) => step !== 0);
  if (changed.length === 0) return counts;
  const next = new Map(counts);
  for (const [key, step] of changed) {
    const count = (next.get(key) ?? 0) + step;
    if (count > 0) next.set(key, count);
    else next.delete(key);
  }
  return next;
}
