import type { KeyValueStorage } from '~/platform/ports';

const KEY_HAS_VIEWED_IN_SHOPPING_LIST = 'Has_viewed_in_shopping_list';

export const createStorageService = (storage: KeyValueStorage) => ({
  /** Whether the onboarding was gone through on this device. Shown once too often does less harm than never. */
  async hasViewedShoppingListAsync(): Promise<boolean> {
    try {
      return (await storage.get(KEY_HAS_VIEWED_IN_SHOPPING_LIST)) === 'true';
    } catch {
      return false;
    }
  },
  saveShoppingListStatusAsync: (hasViewed: boolean): Promise<void> =>
    storage.set(KEY_HAS_VIEWED_IN_SHOPPING_LIST, String(hasViewed)),
});
