import { createContext } from 'react';
import type { ListItem } from '~/sdk/model/lists';

/** What a list offers to its rows and to the content above them. */
export type ListControls = {
  /** Stops the list from scrolling during a swipe: iPhones would scroll as well, and cancel the swipe. */
  setScrollLocked(isScrollLocked: boolean): void;
  /** Whether the item's row has just moved on the screen, so that a tap on it was probably meant for another row. */
  hasJustMoved(item: ListItem): boolean;
  /** Reports that content above the rows has appeared or gone, which moved them all. */
  reportRowShift(): void;
};

export const ListControlsContext = createContext<ListControls>({
  setScrollLocked() {},
  hasJustMoved: () => false,
  reportRowShift() {},
});
