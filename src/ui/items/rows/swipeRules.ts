/**
 * The rules for swiping a row, as pure functions. Distances are points in reading direction or downwards, speeds are
 * points per millisecond.
 */

/** How far a row can be moved. Beyond that it resists, or stops if `isStrict`. */
export type SwipeRange = { readonly min: number; readonly max: number; readonly isStrict?: boolean };

/** Whether a movement is sideways enough to swipe the row instead of scrolling the list. */
export const isSwipe = (dx: number, dy: number): boolean => Math.abs(dx) > 8 && Math.abs(dx) > 1.5 * Math.abs(dy);

/** Returns the position of a row that follows the finger within its range. */
export function limitPosition(x: number, { min, max, isStrict }: SwipeRange): number {
  if (isStrict) return Math.min(Math.max(x, min), max);
  if (x > max) return max === 0 ? 0 : max + (x - max) / 4;
  return x < min ? min + (x - min) / 4 : x;
}

const checkOffDistance = 110;

export type SwipeOutcome = 'checkOff' | 'open' | 'close';

/** Decides what lifting the finger does. A quick flick carries the row further. `from` is its position before. */
export function getSwipeOutcome(x: number, speed: number, from: number, buttonWidth: number): SwipeOutcome {
  const projectedX = x + 120 * speed;
  // Only close a row that was open, however fast the flick.
  if (projectedX > checkOffDistance && x > 0 && from === 0) return 'checkOff';
  return projectedX < -buttonWidth / 2 ? 'open' : 'close';
}
