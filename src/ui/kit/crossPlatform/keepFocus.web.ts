/** Keeps the focus in a field when another control is tapped. Otherwise browsers move it, and the keyboard closes. */
export const keepFocus = { onMouseDown: (event: { preventDefault(): void }) => event.preventDefault() };
