/** Browsers give the focus to what is pressed, and the keyboard goes with the field that had it. */
export const keepFocus = { onMouseDown: (event: { preventDefault(): void }) => event.preventDefault() };
