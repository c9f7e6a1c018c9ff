import { spaceFactor } from '../text/textSizeFactor';

/**
 * Pure rules for the bottom sheet's heights and drags. Heights are in points. `dx` and `dy` are the distance from where
 * the finger touched down, positive to the right and downwards.
 */

export const BS_INTIAL_POSITION = 0.25;
export const BS_FINAL_POSITION = 0.9;

export type SheetHeights = {
  /** The height after opening. */
  initial: number;
  /** The height up to which it can be dragged. */
  maximum: number;
  /** The height after the last animation. */
  settled: number;
};

export type Drag = { dx: number; dy: number };

const TOGGLE_THRESHOLD = 100;
const CAPTURE_DISTANCE = 25;
/** The height of the smallest phone in portrait. */
const MIN_WINDOW_HEIGHT = 568;
/** Space for the status bar (24 points) and the button above the sheet (46 with its largest caption). */
const MIN_SPACE_ABOVE = 70;

/** Returns `fallback` for a fraction out of range, instead of clamping it. */
export const fractionOrDefault = (requested = 0, fallback: number): number =>
  requested > 0 && requested <= BS_FINAL_POSITION ? requested : fallback;

/** Enlarges a fraction that was chosen for English text of the default size. */
export const scaleFraction = (fraction: number, textSizeFactor: number): number =>
  Math.max(fraction, Math.min(BS_FINAL_POSITION, fraction * spaceFactor(textSizeFactor)));

/** In a low window, such as a phone's in landscape, a tenth of the height is too little space for the button above. */
export const maxSheetHeight = (windowHeight: number): number =>
  Math.max(0, Math.min(windowHeight * BS_FINAL_POSITION, windowHeight - MIN_SPACE_ABOVE));

/**
 * Callers choose fractions for a phone in portrait, about a tenth for each row of 56 points. In landscape that would be
 * too low: use the height on the smallest phone in portrait instead, up to the maximum for this window.
 */
export const fractionToHeight = (windowHeight: number, fraction: number): number =>
  Math.min(fraction * Math.max(windowHeight, MIN_WINDOW_HEIGHT), maxSheetHeight(windowHeight));

/** Whether the sheet captures a drag that began on a control of its content. */
export function shouldCaptureDrag(
  { settled, maximum }: SheetHeights,
  isContentScrolled: boolean,
  { dx, dy }: Drag,
): boolean {
  if (Math.abs(dx) + Math.abs(dy) <= CAPTURE_DISTANCE) return false;
  return settled === maximum ? dy > 0 && !isContentScrolled : Math.abs(dy) >= Math.abs(dx);
}

/** Follows the finger up to the maximum. Beyond it, the sheet resists: it grows by the square root of the distance. */
export function draggedHeight({ settled, maximum }: SheetHeights, dy: number): number {
  const height = settled - dy;
  return height < maximum || dy >= 0 ? height : maximum + Math.sqrt(-dy);
}

/**
 * A drag captured from the content has already moved `before` points. Instead of jumping to the finger, the sheet
 * catches up with it over the next `before` points.
 */
export function catchUpDrag(dy: number, before: number): number {
  const progress = dy / before;
  if (progress > 0 && progress < 1) return 0;
  return progress >= 1 && progress < 2 ? 2 * (dy - before) : dy;
}

export type ReleaseAction = 'hide' | 'toInitial' | 'toMaximum' | 'springBack';

export function getReleaseAction({ initial, maximum, settled }: SheetHeights, dy: number): ReleaseAction {
  // Compare with `<=`: a sheet resized below its initial height must not rise when it is dragged down.
  if (dy > TOGGLE_THRESHOLD && settled <= initial) return 'hide';
  if (dy > TOGGLE_THRESHOLD && settled === maximum) return 'toInitial';
  if (dy < 0 && settled === initial) return 'toMaximum';
  return 'springBack';
}
