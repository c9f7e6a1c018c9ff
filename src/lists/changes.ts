import { lruMemoize } from 'reselect';
import type { ListItem } from '~/sdk/model/lists';
import { type Changes, lastChangeBetween } from '~/sdk/state/listChanges';

type Items = readonly ListItem[];

/** With more changes than this it is quicker to start anew. */
const MAX_CHANGES = 40;

/**
 * Tells items apart by identity. Returns `undefined` when the two versions have too little in common. After each change
 * of a list several readers ask the same, and only the first one waits.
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
 * Most of a list is the same in its next version, and all of it is gone over here: so this does nothing else. Comparing
 * looks into the items, and four at a time come out of memory together.
 */
function countSame(before: Items, from: number, after: Items, to: number): number {
  const most = Math.min(before.length - from, after.length - to);
  const isSame = (at: number) => before[from + at] === after[to + at];
  let count = 0;
  while (count + 3 < most && isSame(count) && isSame(count + 1) && isSame(count + 2) && isSame(count + 3)) count += 4;
  while (count < most && isSame(count)) count++;
  return count;
}
