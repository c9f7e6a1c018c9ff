/** Returns what `build` made of the source, and builds anew only when the source has become another one. */
export function derived<S, T>(read: () => S, build: (source: S) => T): () => T {
  let kept: { source: S; result: T } | undefined;
  return () => {
    const source = read();
    if (kept?.source !== source) kept = { source, result: build(source) };
    return kept.result;
  };
}
