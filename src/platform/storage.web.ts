import type { KeyValueStorage, LegacyStorage } from './interfaces';

/** Several screens may be served from one address; ours are told apart by this start of their keys. */
const prefix = 'shoppingList/';

export const deviceStorage: KeyValueStorage = {
  get: async (key) => localStorage.getItem(prefix + key) ?? undefined,
  set: async (key, text) => localStorage.setItem(prefix + key, text),
  remove: async (key) => localStorage.removeItem(prefix + key),
  keys: async () =>
    Object.keys(localStorage)
      .filter((key) => key.startsWith(prefix))
      .map((key) => key.slice(prefix.length)),
};

/** There were no earlier versions for browsers. */
export const legacyStorage: LegacyStorage = { get: async () => undefined };
