/** Who ticks one item after the other has a finger on its way when the rows below the first one move up. */
import type { Clock } from '~/platform/interfaces';
import { systemClock } from '~/platform/time';
import { keyExtractor, type ListRow } from './listRows';
import type { RowHeights } from './rowHeights';

type Rows = readonly ListRow[];
type Change = { readonly before: Rows; readonly after: Rows; readonly offset: number; readonly at: number };

/** As long as a finger takes from the decision to the touch. */
const REACTION_TIME_MS = 300;
/** Rows that are drawn for the first time may turn out a little higher than thought. */
const MIN_MOVE = 16;

export function createRecentMoves({ getItemLayout }: RowHeights, clock: Clock = systemClock) {
  let changes: readonly Change[] = [];
  let shiftedAt = Number.NEGATIVE_INFINITY;
  const recent = () => changes.filter(({ at }) => clock.now() - at < REACTION_TIME_MS);

  return {
    /** Other rows are on the screen. The list, which was scrolled as far as this, may scroll now to make up for it. */
    recordChange(before: Rows, after: Rows, offset: number): void {
      changes = [...recent(), { before, after, offset, at: clock.now() }];
    },
    /** Something above the rows has come or gone, and with it all of them have moved. */
    reportRowShift(): void {
      shiftedAt = clock.now();
    },
    hasMoved(key: string, offsetNow: number): boolean {
      if (clock.now() - shiftedAt < REACTION_TIME_MS) return true;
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
