import { createContext } from 'react';
import type { ListItem } from '~/sdk/model/lists';

/** What a row, or what stands above the rows, asks of its list. */
export type ListControls = {
  /** Keeps the list from scrolling while a finger moves the row: iPhones do both at once, and let the row go. */
  setScrollLocked(isScrollLocked: boolean): void;
  /** Whether the item's row stands elsewhere since a moment ago. */
  hasJustMoved(item: ListItem): boolean;
  /** Tells that something above the rows has come or gone, and pushed them all. */
  reportRowShift(): void;
};

export const ListControlsContext = createContext<ListControls>({
  setScrollLocked() {},
  hasJustMoved: () => false,
  reportRowShift() {},
});
