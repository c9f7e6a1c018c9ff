import type { AppStore } from '~/actions/thunk';
import { appAdapter, createTabAdapter } from './adapters';
import { createStoreSelector, type StoreSelector } from './storeSelector';

export type StoreSelectors = ReturnType<typeof createStoreSelectors>;

/** The store selectors of the app and of each shopping tab. Each is created on first use, and then stays. */
export function createStoreSelectors(getStore: () => AppStore) {
  const tabs = new Map<string, StoreSelector>();
  let app: StoreSelector | undefined;
  return {
    app(): StoreSelector {
      app ??= createStoreSelector(getStore(), appAdapter);
      return app;
    },
    tab(brandId: string): StoreSelector {
      const selector = tabs.get(brandId) ?? createStoreSelector(getStore(), createTabAdapter(brandId));
      tabs.set(brandId, selector);
      return selector;
    },
  };
}
