import { isRecord } from '~/sdk/model/typeGuards';

/**
 * `JSON.stringify` that remembers the texts of items. A row, the change that made it and the next change on top of it hold
 * the very same item, and each is stored; records in the state never change, so their texts stay right.
 */
export function createCachedStringify() {
  const texts = new WeakMap<object, string>();

  return function toJson(value: unknown): string | undefined {
    if (!isRecord(value) || !('mergedListId' in value)) return JSON.stringify(value);
    const known = texts.get(value);
    if (known !== undefined) return known;
    const text = JSON.stringify(value);
    texts.set(value, text);
    return text;
  };
}
