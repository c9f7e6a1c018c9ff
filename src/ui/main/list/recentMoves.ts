/** Remembers which rows have just moved: a customer who completes items quickly taps where the next one was before. */
import type { Clock } from '~/platform/interfaces';
import { isWithin, systemClock } from '~/platform/time';
import { keyExtractor, type ListRow } from './listRows';
import type { RowHeights } from './rowHeights';

type Rows = readonly ListRow[];
type Change = { readonly before: Rows; readonly after: Rows; readonly offset: number; readonly at: number };

/** The time from the decision to tap to the touch. */
const REACTION_TIME_MS = 300;
/** Ignores the small corrections when a new row turns out higher than estimated. */
const MIN_MOVE = 16;

export function createRecentMoves({ getItemLayout }: RowHeights, clock: Clock = systemClock) {
  let changes: readonly Change[] = [];
  let shiftedAt = Number.NEGATIVE_INFINITY;
  const recent = () => changes.filter(({ at }) => isWithin(REACTION_TIME_MS, at, clock));

  return {
    /** Call it with the scroll offset before the list compensates for the change. */
    recordChange(before: Rows, after: Rows, offset: number): void {
      changes = [...recent(), { before, after, offset, at: clock.now() }];
    },
    /** Treats all rows as moved: content above them has appeared or gone. */
    reportRowShift(): void {
      shiftedAt = clock.now();
    },
    hasMoved(key: string, offsetNow: number): boolean {
      if (isWithin(REACTION_TIME_MS, shiftedAt, clock)) return true;
      const offsetIn = (rows: Rows) => {
        const index = rows.findIndex((row) => keyExtractor(row) === key);
        return index < 0 ? undefined : getItemLayout(rows, index).offset;
      };
      return recent().some(({ before, after, offset }) => {
        const [from, to] = [offsetIn(before), offsetIn(after)];
        return from !== undefined && to !== undefined && Math.abs(to - offsetNow - (from - offset)) >= MIN_MOVE;
      });
    },
  };
}
