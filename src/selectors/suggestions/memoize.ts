const CACHE_SIZE = 30;

/** Remembers the last answers. A promise is shared by all who ask the same while it is pending. */
export function memoize<Args extends readonly unknown[], Answer>(answer: (...args: Args) => Answer) {
  const cache = new Map<string, { readonly answer: Answer }>();
  return (...args: Args): Answer => {
    const key = JSON.stringify(args);
    const known = cache.get(key);
    if (known) return known.answer;
    const added = { answer: answer(...args) };
    cache.set(key, added);
    const [oldest = ''] = cache.keys();
    if (cache.size > CACHE_SIZE) cache.delete(oldest);
    return added.answer;
  };
}
