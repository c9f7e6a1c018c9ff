import { spaceFactor } from '../text/textSizeFactor';

/**
 * What the bottom sheet decides from numbers alone. Heights are points from the window's lower edge to the sheet's
 * upper one; a drag says how far the finger has gone since it touched down, downwards and to the right.
 */

export const BS_INTIAL_POSITION = 0.25;
export const BS_FINAL_POSITION = 0.9;

export type SheetHeights = {
  /** Where the sheet rests after it was opened. */
  initial: number;
  /** How far it can be dragged up. */
  maximum: number;
  /** Where it last came to rest. */
  settled: number;
};

export type Drag = { dx: number; dy: number };

const TOGGLE_THRESHOLD = 100;
const CAPTURE_DISTANCE = 25;
/** The smallest phone, held upright. */
const MIN_WINDOW_HEIGHT = 568;

/** A fraction of the window that is out of range is not brought into it: another one takes its place. */
export const fractionOrDefault = (requested = 0, fallback: number): number =>
  requested > 0 && requested <= BS_FINAL_POSITION ? requested : fallback;

/** Openers reckon with English texts of the usual size. */
export const scaleFraction = (fraction: number, textSizeFactor: number): number =>
  Math.max(fraction, Math.min(BS_FINAL_POSITION, fraction * spaceFactor(textSizeFactor)));

/**
 * Openers reckon a tenth of the window for a row, which is 56 points high. On a phone turned sideways that would be too
 * little: the sheet then takes what it needs, up to the most that it may have.
 */
export const fractionToHeight = (windowHeight: number, fraction: number): number =>
  Math.max(fraction * windowHeight, Math.min(fraction * MIN_WINDOW_HEIGHT, BS_FINAL_POSITION * windowHeight));

/** Whether the sheet takes a drag that began on a control of its content. */
export function shouldCaptureDrag(
  { settled, maximum }: SheetHeights,
  isContentScrolled: boolean,
  { dx, dy }: Drag,
): boolean {
  if (Math.abs(dx) + Math.abs(dy) <= CAPTURE_DISTANCE) return false;
  return settled === maximum ? dy > 0 && !isContentScrolled : Math.abs(dy) >= Math.abs(dx);
}

/** Up to its maximum the sheet follows the finger; beyond that it stretches ever more slowly. */
export function draggedHeight({ settled, maximum }: SheetHeights, dy: number): number {
  const height = settled - dy;
  return height < maximum || dy >= 0 ? height : maximum + Math.sqrt(-dy);
}

/**
 * A drag taken from the content has already gone `before` points. The sheet catches up with it over as many again,
 * instead of jumping to the finger.
 */
export function catchUpDrag(dy: number, before: number): number {
  const way = dy / before;
  if (way > 0 && way < 1) return 0;
  return way >= 1 && way < 2 ? 2 * (dy - before) : dy;
}

export type ReleaseAction = 'hide' | 'toInitial' | 'toMaximum' | 'springBack';

export function getReleaseAction({ initial, maximum, settled }: SheetHeights, dy: number): ReleaseAction {
  // A sheet made lower than its initial height must not rise when it is pulled down.
  if (dy > TOGGLE_THRESHOLD && settled <= initial) return 'hide';
  if (dy > TOGGLE_THRESHOLD && settled === maximum) return 'toInitial';
  if (dy < 0 && settled === initial) return 'toMaximum';
  return 'springBack';
}
