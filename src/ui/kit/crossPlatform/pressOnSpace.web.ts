import type { KeyboardEvent } from 'react';

/** Lets the space bar press what is no button, as it does in every form: a checkbox hears only of the enter key. */
export const pressOnSpace = (press: () => void) => ({
  onKeyDown(event: KeyboardEvent) {
    if (event.key !== ' ') return;
    event.preventDefault(); // else the page scrolls
    if (!event.repeat) press();
  },
});
