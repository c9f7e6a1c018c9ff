/**
 * How a row follows the finger, slides and fades. Phones and browsers each have their own way to draw it. Distances grow
 * in the direction in which the customer reads: so a row does the same in every script.
 */
export type RowMotion = {
  /** A distance on the screen, which grows to the right, in the direction of reading. */
  toReadingDirection(dx: number): number;
  /** Puts the row there at once, under the finger. */
  place(x: number): void;
  slide(x: number, onEnd?: () => void): void;
  fade(opacity: number, onEnd?: () => void): void;
  /** Ends a slide, and tells how far it came. */
  stopSlide(): number;
};

export const SLIDE_DURATION_MS = 200;
export const FADE_DURATION_MS = 300;
