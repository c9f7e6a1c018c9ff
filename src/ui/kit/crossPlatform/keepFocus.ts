/** Props for controls tapped while the customer types. Not needed on phones: there, taps don't move the focus. */
export const keepFocus = {};
