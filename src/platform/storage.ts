import sharedStorage, { createAsyncStorage } from '@react-native-async-storage/async-storage';
import { TurboModuleRegistry } from 'react-native';
import type { KeyValueStorage, LegacyStorage } from './interfaces';

/** Whether the app contains the library's native half. Without it, all reads and writes reject. */
export const isStorageLinked = () => TurboModuleRegistry.get('RNAsyncStorage') !== null;

const database = createAsyncStorage('shoppingList');

/**
 * Android stores strings of any length, but can't read back more than 2 MB. A long list exceeds that, so longer strings
 * are split. One character takes up to 3 bytes.
 */
const MAX_VALUE_LENGTH = 500_000;
/** Stored at the key of a split string. Its pieces are at `key#1` and so on. */
const chunkMarker = /^in (\d+) pieces$/;
const chunkKeys = (key: string, count: number) => Array.from({ length: count }, (_, index) => `${key}#${index + 1}`);
/** Returns no keys if the string isn't split. */
const findChunks = (key: string, value: string | null) =>
  chunkKeys(key, Number(chunkMarker.exec(value ?? '')?.[1] ?? 0));

export const deviceStorage: KeyValueStorage = {
  async get(key) {
    const value = await database.getItem(key);
    const keys = findChunks(key, value);
    if (keys.length === 0) return value ?? undefined;
    const pieces = await database.getMany(keys);
    return keys.map((piece) => pieces[piece]).join('');
  },

  async set(key, value) {
    if (value.length <= MAX_VALUE_LENGTH) return database.setItem(key, value);
    const pieces = split(value);
    const entries = chunkKeys(key, pieces.length).map((piece, index) => [piece, pieces[index]]);
    // `setMany` runs in one transaction.
    await database.setMany({ [key]: `in ${pieces.length} pieces`, ...Object.fromEntries(entries) });
  },

  async remove(key) {
    await database.removeMany([key, ...findChunks(key, await database.getItem(key))]);
  },

  keys: async () => (await database.getAllKeys()).filter((key) => !key.includes('#')),
};

export const legacyStorage: LegacyStorage = { get: async (key) => (await sharedStorage.getItem(key)) ?? undefined };

function split(value: string): string[] {
  const pieces: string[] = [];
  for (let start = 0; start < value.length; ) {
    let end = start + MAX_VALUE_LENGTH;
    // Don't split a surrogate pair: the halves of an emoji can't be stored separately.
    if ((value.codePointAt(end - 1) ?? 0) > 0xffff) end -= 1;
    pieces.push(value.slice(start, end));
    start = end;
  }
  return pieces;
}
