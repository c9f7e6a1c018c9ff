import { lruMemoize } from 'reselect';
import type { ListItem } from '~/sdk/model/lists';
import { type Changes, lastChangeBetween } from '~/sdk/state/listChanges';

type Items = readonly ListItem[];

/** With more changes, a rebuild is faster. */
const MAX_CHANGES = 40;

/**
 * Compares two versions of a list by object identity. Returns `undefined` if they have too many differences. Memoized,
 * because several selectors ask for the same change.
 */
export const changesBetween = lruMemoize(
  (before: Items, after: Items) => lastChangeBetween(before, after) ?? compare(before, after),
);

function compare(before: Items, after: Items): Changes | undefined {
  const removed: ListItem[] = [];
  const added: ListItem[] = [];
  let from = 0;
  let to = 0;
  for (;;) {
    const same = countSame(before, from, after, to);
    from += same;
    to += same;
    const [previous, next] = [before[from], after[to]];
    if (previous === undefined && next === undefined) return { removed, added };
    if (removed.length + added.length >= MAX_CHANGES) return undefined;

    const isAdded =
      next !== undefined && (previous === undefined || previous === after[to + 1] || !before.includes(next, from + 1));
    if (isAdded) {
      added.push(next);
      to++;
    } else if (previous !== undefined) {
      removed.push(previous);
      from++;
    }
  }
}

/**
 * Counts the equal items from here on. Most items are unchanged, so this loop is the hot path: comparing four at a time
 * overlaps their memory accesses.
 */
function countSame(before: Items, from: number, after: Items, to: number): number {
  const most = Math.min(before.length - from, after.length - to);
  const isSame = (offset: number) => before[from + offset] === after[to + offset];
  let count = 0;
  while (count + 3 < most && isSame(count) && isSame(count + 1) && isSame(count + 2) && isSame(count + 3)) count += 4;
  while (count < most && isSame(count)) count++;
  return count;
}
