import { lruMemoize } from 'reselect';
import type { ListItem } from '~/sdk/model/lists';
import { type Changes, lastChangeBetween } from '~/sdk/state/listChanges';

type Items = readonly ListItem[];

/** With more changes than this it is quicker to start anew. */
const TOO_MANY = 40;

/**
 * Tells items apart by identity. Returns `undefined` when the two versions have too little in common. After each change
 * of a list several readers ask the same, and only the first one waits.
 */
export const changesBetween = lruMemoize(
  (before: Items, after: Items) => lastChangeBetween(before, after) ?? compare(before, after),
);

function compare(before: Items, after: Items): Changes | undefined {
  const left: ListItem[] = [];
  const came: ListItem[] = [];
  let from = 0;
  let to = 0;
  for (;;) {
    const same = countSame(before, from, after, to);
    from += same;
    to += same;
    const [held, next] = [before[from], after[to]];
    if (held === undefined && next === undefined) return { left, came };
    if (left.length + came.length >= TOO_MANY) return undefined;

    const hasCome =
      next !== undefined && (held === undefined || held === after[to + 1] || !before.includes(next, from + 1));
    if (hasCome) {
      came.push(next);
      to++;
    } else if (held !== undefined) {
      left.push(held);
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
