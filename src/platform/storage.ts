import { createAsyncStorage } from '@react-native-async-storage/async-storage';
import type { KeyValueStorage } from './ports';

const database = createAsyncStorage('shoppingList');

export const deviceStorage: KeyValueStorage = {
  get: async (key) => (await database.getItem(key)) ?? undefined,
  set: (key, text) => database.setItem(key, text),
  remove: (key) => database.removeItem(key),
  keys: () => database.getAllKeys(),
};
