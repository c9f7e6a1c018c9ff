import type { ListSdk } from '~/sdk/facade/listSdk';
import type { RootState } from '~/sdk/state/rootState';
import type { AnyReducer, PersistentStore, StateStoreManager } from '~/sdk/state/stateStore';

/**
 * Every main page that the host makes asks for the state store. There is one for a process: a second one on the same
 * storage would write old state over new, and send again what the first has under way.
 */
export function createStateStores(manager: StateStoreManager, getListSdk: () => ListSdk) {
  let existing: { readonly reducer: unknown; readonly restored: Promise<PersistentStore> } | undefined;

  const build = <State extends RootState>(reducer: AnyReducer<State>, services: unknown) =>
    new Promise<PersistentStore>((resolve) => {
      const persistentStore = manager.initializeStateStore(reducer, () => resolve(persistentStore), services);
    });

  return {
    /** `onRestored` runs when what was kept is in the state; whoever waits for it finds the list SDK with its store. */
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
