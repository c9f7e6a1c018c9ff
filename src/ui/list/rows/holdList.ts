import { createContext } from 'react';

/** Keeps the list around a row from scrolling while a finger moves the row: iPhones do both at once, and let the row go. */
export const HoldListContext = createContext((_isHeld: boolean): void => {});
