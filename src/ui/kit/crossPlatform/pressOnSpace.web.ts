import type { KeyboardEvent } from 'react';

/** Lets the space bar activate a checkbox, as in any form. React Native for browsers only handles the Enter key. */
export const pressOnSpace = (press: () => void) => ({
  onKeyDown(event: KeyboardEvent) {
    if (event.key !== ' ') return;
    event.preventDefault(); // Otherwise the page scrolls.
    if (!event.repeat) press();
  },
});
