import sharedStorage, { createAsyncStorage } from '@react-native-async-storage/async-storage';
import type { KeyValueStorage, LegacyStorage } from './interfaces';

const database = createAsyncStorage('shoppingList');

/**
 * Android stores a text of any length, and then cannot read back one of more than 2 MB. A long list is longer, so long
 * texts are kept in pieces. One character takes up to 3 bytes.
 */
const MAX_VALUE_LENGTH = 500_000;
/** Stands at the key of such a text; the pieces are at `key#1` and so on. */
const chunkMarker = /^in (\d+) pieces$/;
const chunkKeys = (key: string, count: number) => Array.from({ length: count }, (_, index) => `${key}#${index + 1}`);

export const deviceStorage: KeyValueStorage = {
  async get(key) {
    const text = await database.getItem(key);
    const count = chunkMarker.exec(text ?? '')?.[1];
    if (count === undefined) return text ?? undefined;
    const keys = chunkKeys(key, Number(count));
    const pieces = await database.getMany(keys);
    return keys.map((piece) => pieces[piece]).join('');
  },

  async set(key, text) {
    if (text.length <= MAX_VALUE_LENGTH) return database.setItem(key, text);
    const pieces = cut(text);
    const entries = chunkKeys(key, pieces.length).map((piece, index) => [piece, pieces[index]]);
    // All in one transaction.
    await database.setMany({ [key]: `in ${pieces.length} pieces`, ...Object.fromEntries(entries) });
  },

  async remove(key) {
    const keys = await database.getAllKeys();
    await database.removeMany([key, ...keys.filter((other) => other.startsWith(`${key}#`))]);
  },

  keys: async () => (await database.getAllKeys()).filter((key) => !key.includes('#')),
};

export const legacyStorage: LegacyStorage = { get: async (key) => (await sharedStorage.getItem(key)) ?? undefined };

function cut(text: string): string[] {
  const pieces: string[] = [];
  for (let start = 0; start < text.length; ) {
    let end = start + MAX_VALUE_LENGTH;
    // The halves of an emoji would not survive apart.
    if ((text.codePointAt(end - 1) ?? 0) > 0xffff) end -= 1;
    pieces.push(text.slice(start, end));
    start = end;
  }
  return pieces;
}
