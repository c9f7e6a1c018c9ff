import type { KeyValueStorage, LegacyStorage } from './interfaces';

/** Separates the screen's keys from those of other pages at the same address. */
const prefix = 'shoppingList/';

export const deviceStorage: KeyValueStorage = {
  get: async (key) => localStorage.getItem(prefix + key) ?? undefined,
  set: async (key, value) => localStorage.setItem(prefix + key, value),
  remove: async (key) => localStorage.removeItem(prefix + key),
  keys: async () =>
    Object.keys(localStorage)
      .filter((key) => key.startsWith(prefix))
      .map((key) => key.slice(prefix.length)),
};

/** Always empty: no earlier version ran in browsers. */
export const legacyStorage: LegacyStorage = { get: async () => undefined };
