import { fireEvent } from '@testing-library/react';

/** Taps at the top left of the window. Unlike a click alone, this depends on what has just moved. */
export function touch(target: HTMLElement): void {
  fireEvent.pointerDown(target, { pageX: 0, pageY: 0 });
  fireEvent.click(target);
}
