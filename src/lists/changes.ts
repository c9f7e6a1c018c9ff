/** What it takes to make one version of a list into the next: who left, and who came, in order. What moved did both. */
export type Changes<T> = { readonly left: readonly T[]; readonly came: readonly T[] };

/** With more changes than this it is quicker to start anew. */
const TOO_MANY = 40;

/** Tells entries apart by identity. Answers nothing when the two versions have too little in common. */
export function changesBetween<T>(before: readonly T[], after: readonly T[]): Changes<T> | undefined {
  const left: T[] = [];
  const came: T[] = [];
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

/** Most of a list is the same in its next version, and all of it is gone over here: so this loop does nothing else. */
function countSame<T>(before: readonly T[], from: number, after: readonly T[], to: number): number {
  const most = Math.min(before.length - from, after.length - to);
  let count = 0;
  while (count < most && before[from + count] === after[to + count]) count++;
  return count;
}
