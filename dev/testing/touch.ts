import { fireEvent } from '@testing-library/react';

/** Taps with a finger, at the top left of the window. Unlike a click alone, this depends on what has just moved. */
export function touch(target: HTMLElement): void {
  const fingers = [{ pageX: 0, pageY: 0, identifier: 0, target }];
  fireEvent.touchStart(target, { touches: fingers, changedTouches: fingers });
  fireEvent.touchEnd(target, { touches: [], changedTouches: fingers });
  fireEvent.click(target);
}
