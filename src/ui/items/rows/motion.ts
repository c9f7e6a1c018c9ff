/**
 * How a row follows the finger, slides and fades. Phones and browsers have separate implementations. Distances grow in
 * reading direction, so that swipes work alike in right-to-left scripts.
 */
export type RowMotion = {
  /** Converts a distance on the screen, which grows to the right, to reading direction. */
  toReadingDirection(dx: number): number;
  /** Moves the row without animation, to follow the finger. */
  place(x: number): void;
  slide(x: number, onEnd?: () => void): void;
  fade(opacity: number, onEnd?: () => void): void;
  /** Stops a slide and returns the row's position. */
  stopSlide(): number;
};

export const SLIDE_DURATION_MS = 200;
export const FADE_DURATION_MS = 300;
