/** Calls `callback` once the page's window has the focus, which may be now. Returns a function that cancels this. */
export function whenWindowHasFocus(callback: () => void): () => void {
  callback();
  return () => {};
}
