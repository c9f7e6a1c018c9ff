const CACHE_SIZE = 30;

/** Caches the last 30 results. Callers with the same arguments share a pending promise. */
export function memoize<Args extends readonly unknown[], Result>(compute: (...args: Args) => Result) {
  const cache = new Map<string, { readonly result: Result }>();
  return (...args: Args): Result => {
    const key = JSON.stringify(args);
    const cached = cache.get(key);
    if (cached) return cached.result;
    const added = { result: compute(...args) };
    cache.set(key, added);
    const [oldest = ''] = cache.keys();
    if (cache.size > CACHE_SIZE) cache.delete(oldest);
    return added.result;
  };
}
