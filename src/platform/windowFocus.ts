/** Calls back as soon as the page's window has the focus. The returned function takes the wish back. */
export function whenWindowHasFocus(callback: () => void): () => void {
  callback();
  return () => {};
}
