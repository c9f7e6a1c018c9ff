import type { KeyValueStorage, LegacyStorage } from '~/platform/interfaces';

const KEY_HAS_VIEWED_IN_SHOPPING_LIST = 'Has_viewed_in_shopping_list';

export function createStorageService(storage: KeyValueStorage, legacyStorage: LegacyStorage) {
  const saveShoppingListStatusAsync = (hasViewed: boolean): Promise<void> =>
    storage.set(KEY_HAS_VIEWED_IN_SHOPPING_LIST, String(hasViewed));

  return {
    /** Whether this device has shown the onboarding. `false` after an error: better once too often than never. */
    async hasViewedShoppingListAsync(): Promise<boolean> {
      try {
        const status = await storage.get(KEY_HAS_VIEWED_IN_SHOPPING_LIST);
        if (status !== undefined) return status === 'true';
        const hasViewed = (await legacyStorage.get(KEY_HAS_VIEWED_IN_SHOPPING_LIST)) === 'true';
        if (hasViewed) saveShoppingListStatusAsync(hasViewed).catch(() => undefined);
        return hasViewed;
      } catch {
        return false;
      }
    },
    saveShoppingListStatusAsync,
  };
}
