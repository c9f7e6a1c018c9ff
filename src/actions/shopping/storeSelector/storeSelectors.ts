import type { AppStore } from '~/actions/thunk';
import { appAdapter, createTabAdapter } from './adapters';
import { createStoreSelector, type StoreSelector } from './storeSelector';

export type StoreSelectors = ReturnType<typeof createStoreSelectors>;

/** The app's store selector and those of the shopping tabs. Each begins when somebody first asks for it, and stays. */
export function createStoreSelectors(getStore: () => AppStore) {
  const tabs = new Map<string, StoreSelector>();
  let app: StoreSelector | undefined;
  return {
    app(): StoreSelector {
      app ??= createStoreSelector(getStore(), appAdapter);
      return app;
    },
    /** Of the tab of this brand. */
    tab(brandId: string): StoreSelector {
      const selector = tabs.get(brandId) ?? createStoreSelector(getStore(), createTabAdapter(brandId));
      tabs.set(brandId, selector);
      return selector;
    },
  };
}
