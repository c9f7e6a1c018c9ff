/** Memoizes `build`: reruns it only when the source changes. */
export function derived<S, T>(read: () => S, build: (source: S) => T): () => T {
  let cached: { source: S; result: T } | undefined;
  return () => {
    const source = read();
    if (cached?.source !== source) cached = { source, result: build(source) };
    return cached.result;
  };
}
