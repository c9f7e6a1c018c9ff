/**
 * What a swipe decides from numbers alone. Distances are points in the direction of reading, and downwards; speeds are
 * points a millisecond.
 */

/** How far a row can be moved. */
export type SwipeRange = { readonly min: number; readonly max: number };

/** Whether a finger that moves over a row means the row, not the list. */
export const isSwipe = (dx: number, dy: number): boolean => Math.abs(dx) > 8 && Math.abs(dx) > 1.5 * Math.abs(dy);

/** The row follows the finger; beyond its range it hardly gives. */
export function withRubberBand(x: number, { min, max }: SwipeRange): number {
  if (x > max) return max === 0 ? 0 : max + (x - max) / 4;
  return x < min ? min + (x - min) / 4 : x;
}

const checkOffDistance = 110;

export type SwipeOutcome = 'checkOff' | 'open' | 'close';

/** Where the row goes when the finger lifts: a quick flick carries it further. `from` is where it lay before. */
export function getSwipeOutcome(x: number, speed: number, from: number, buttonWidth: number): SwipeOutcome {
  const projectedX = x + 120 * speed;
  // A row that was open is only being closed, however hard.
  if (projectedX > checkOffDistance && x > 0 && from === 0) return 'checkOff';
  return projectedX < -buttonWidth / 2 ? 'open' : 'close';
}
