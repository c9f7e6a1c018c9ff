import { isRecord } from '~/sdk/model/typeGuards';

/**
 * `JSON.stringify` with a cache for items. A row, the change that made it and the next change of it share the same item
 * object, and each is stored. Objects in the state never change, so the cached JSON stays valid.
 */
export function createCachedStringify() {
  const cache = new WeakMap<object, string>();

  return function toJson(value: unknown): string | undefined {
    if (!isRecord(value) || !('mergedListId' in value)) return JSON.stringify(value);
    const cached = cache.get(value);
    if (cached !== undefined) return cached;
    const json = JSON.stringify(value);
    cache.set(value, json);
    return json;
  };
}
