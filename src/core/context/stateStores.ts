import type { ListSdk } from '~/sdk/facade/listSdk';
import type { RootState } from '~/sdk/state/rootState';
import type { AnyReducer, PersistentStore, StateStoreManager } from '~/sdk/state/stateStore';

/**
 * Gives every main page the same state store. A second one on the same storage would overwrite newer state, and send
 * pending changes twice.
 */
export function createStateStores(manager: StateStoreManager, getListSdk: () => ListSdk) {
  let existing: { readonly reducer: unknown; readonly restored: Promise<PersistentStore> } | undefined;

  const build = <State extends RootState>(reducer: AnyReducer<State>, services: unknown) =>
    new Promise<PersistentStore>((resolve) => {
      const persistentStore = manager.initializeStateStore(reducer, () => resolve(persistentStore), services);
    });

  return {
    /** Calls `onRestored` when the stored state has been restored, just before the list SDK gets its store. */
    initializeStateStore<State extends RootState>(
      reducer: AnyReducer<State>,
      onRestored = () => {},
      services: unknown = {},
    ): void {
      if (existing?.reducer !== reducer) existing = { reducer, restored: build(reducer, services) };
      void existing.restored.then(({ store, persistor }) => {
        onRestored();
        getListSdk().setStateStore(store, persistor);
      });
    },
  };
}
