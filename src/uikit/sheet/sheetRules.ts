import { roomFor } from '../textSize';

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
  steady: number;
};

export type Drag = { dx: number; dy: number };

const toggleThreshold = 100;
const takeOverDistance = 25;
/** The smallest phone, held upright. */
const leastWindowHeight = 568;

/** A fraction of the window that is out of range is not brought into it: another one takes its place. */
export const allowedFraction = (asked = 0, otherwise: number): number =>
  asked > 0 && asked <= BS_FINAL_POSITION ? asked : otherwise;

/** Openers reckon with English texts of the usual size. */
export const grownFraction = (fraction: number, textSize: number): number =>
  Math.max(fraction, Math.min(BS_FINAL_POSITION, fraction * roomFor(textSize)));

/**
 * Openers reckon a tenth of the window for a row, which is 56 points high. On a phone turned sideways that would be too
 * little: the sheet then takes what it needs, up to the most that it may have.
 */
export const heightIn = (windowHeight: number, fraction: number): number =>
  Math.max(fraction * windowHeight, Math.min(fraction * leastWindowHeight, BS_FINAL_POSITION * windowHeight));

/** Whether the sheet takes a drag that began on a control of its content. */
export function takesDrag({ steady, maximum }: SheetHeights, isContentScrolled: boolean, { dx, dy }: Drag): boolean {
  if (Math.abs(dx) + Math.abs(dy) <= takeOverDistance) return false;
  return steady === maximum ? dy > 0 && !isContentScrolled : Math.abs(dy) >= Math.abs(dx);
}

/** Up to its maximum the sheet follows the finger; beyond that it stretches ever more slowly. */
export function draggedHeight({ steady, maximum }: SheetHeights, dy: number): number {
  const height = steady - dy;
  return height < maximum || dy >= 0 ? height : maximum + Math.sqrt(-dy);
}

/**
 * A drag taken from the content has already gone `before` points. The sheet catches up with it over as many again,
 * instead of jumping to the finger.
 */
export function caughtUp(dy: number, before: number): number {
  const way = dy / before;
  if (way > 0 && way < 1) return 0;
  return way >= 1 && way < 2 ? 2 * (dy - before) : dy;
}

export type AfterRelease = 'hide' | 'toInitial' | 'toMaximum' | 'springBack';

export function afterRelease({ initial, maximum, steady }: SheetHeights, dy: number): AfterRelease {
  // A sheet made lower than its initial height must not rise when it is pulled down.
  if (dy > toggleThreshold && steady <= initial) return 'hide';
  if (dy > toggleThreshold && steady === maximum) return 'toInitial';
  if (dy < 0 && steady === initial) return 'toMaximum';
  return 'springBack';
}
