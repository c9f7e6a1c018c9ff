import { createContext } from 'react';

/** What a list offers to its rows. */
export type ListControls = {
  /** Stops the list from scrolling during a swipe: iPhones would scroll as well, and cancel the swipe. */
  setScrollLocked(isScrollLocked: boolean): void;
};

export const ListControlsContext = createContext<ListControls>({ setScrollLocked() {} });
