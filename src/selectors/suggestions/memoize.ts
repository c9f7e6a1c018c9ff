const CACHE_SIZE = 30;

/** Remembers the last answers. A promise is shared by all who ask the same while it is pending. */
export function memoize<Args extends readonly unknown[], Result>(answer: (...args: Args) => Result) {
  const cache = new Map<string, { readonly answer: Result }>();
  return (...args: Args): Result => {
    const key = JSON.stringify(args);
    const cached = cache.get(key);
    if (cached) return cached.answer;
    const added = { answer: answer(...args) };
    cache.set(key, added);
    const [oldest = ''] = cache.keys();
    if (cache.size > CACHE_SIZE) cache.delete(oldest);
    return added.answer;
  };
}
