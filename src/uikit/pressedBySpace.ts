/** Phones tick a box by the space bar themselves. */
export const pressedBySpace = (_press: () => void): object => ({});
