/** Phones tick a box by the space bar themselves. */
export const pressOnSpace = (_press: () => void): object => ({});
