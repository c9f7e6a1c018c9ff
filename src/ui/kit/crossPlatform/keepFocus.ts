/** For what is pressed while somebody types. On phones a press takes the focus from no field. */
export const keepFocus = {};
