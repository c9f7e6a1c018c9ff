import type { KeyValueStorage, LegacyStorage } from './interfaces';

/** Separates the screen's keys from those of other pages at the same address. */
export const DEFAULT_PREFIX = 'shoppingList/';
/** Key in the session storage. A page can set it to give its window storage of its own. */
export const PREFIX_KEY = 'storagePrefix';

export const isStorageLinked = () => true;

const getPrefix = () => sessionStorage.getItem(PREFIX_KEY) ?? DEFAULT_PREFIX;

export const deviceStorage: KeyValueStorage = {
  get: async (key) => localStorage.getItem(getPrefix() + key) ?? undefined,
  set: async (key, value) => localStorage.setItem(getPrefix() + key, value),
  remove: async (key) => localStorage.removeItem(getPrefix() + key),
  async keys() {
    const prefix = getPrefix();
    return Object.keys(localStorage)
      .filter((key) => key.startsWith(prefix))
      .map((key) => key.slice(prefix.length));
  },
};

/** Always empty: no earlier version ran in browsers. */
export const legacyStorage: LegacyStorage = { get: async () => undefined };
