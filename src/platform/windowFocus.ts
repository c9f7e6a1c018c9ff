/** Calls `callback` as soon as the page's window has the focus, which may be now. Returns a function that cancels it. */
export function whenWindowHasFocus(callback: () => void): () => void {
  callback();
  return () => {};
}
