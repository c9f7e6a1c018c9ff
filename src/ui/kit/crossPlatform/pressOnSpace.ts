/** Not needed on phones: there, the space bar already activates a checkbox. */
export const pressOnSpace = (_press: () => void): object => ({});
