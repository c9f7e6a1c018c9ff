import { type Action, applyMiddleware, createStore, type Store } from 'redux';
import { type ThunkDispatch, type ThunkMiddleware, withExtraArgument } from 'redux-thunk';
import { catchAndLog } from '~/sdk/config/catchAndLog';
import { type PersistenceOptions, Persistor, type RestoredState } from './persistence/persistor';
import type { RootState } from './rootState';

/** Receives all actions. Declared as a method, so that a reducer may name only the actions that it handles. */
export type AnyReducer<State> = { reduce(state: State | undefined, action: Action): State }['reduce'];

export type StateStore<State extends RootState = RootState, Services = unknown> = Omit<Store<State>, 'dispatch'> & {
  dispatch: ThunkDispatch<State, Services, Action>;
};
export type PersistentStore<State extends RootState = RootState, Services = unknown> = {
  readonly store: StateStore<State, Services>;
  readonly persistor: Persistor;
};

const STATE_RESTORED = 'STATE_RESTORED';
type RestoredAction = Action<typeof STATE_RESTORED> & { readonly restored: RestoredState };
const isRestored = (action: Action): action is RestoredAction => action.type === STATE_RESTORED;

/** Creates the store and starts restoring it. Calls `onRestored` once the stored data is in the state. */
export function configurePersistentStore<State extends RootState, Services>(
  reducer: AnyReducer<State>,
  persistence: PersistenceOptions,
  onRestored: () => void,
  services: Services,
): PersistentStore<State, Services> {
  const persistor = new Persistor(persistence);
  const thunk: ThunkMiddleware<State, Action, Services> = withExtraArgument(services);
  const created = createStore(
    (state: State | undefined, action: Action) =>
      state && isRestored(action) ? withRestored(state, action.restored) : reducer(state, action),
    applyMiddleware(thunk),
  );
  // An error in one listener must stop neither the others nor the activity queue, which dispatched the action.
  const store = { ...created, subscribe: (listener: () => void) => created.subscribe(catchAndLog(listener)) };
  created.subscribe(() => persistor.onChange());
  void persistor.restore().then((restored) => {
    const action: RestoredAction = { type: STATE_RESTORED, restored };
    store.dispatch(action);
    persistor.startSaving(store);
    onRestored();
  });
  return { store, persistor };
}

/** Fields that weren't stored keep their initial values. */
function withRestored<State extends RootState>(state: State, { partialSlices, ...whole }: RestoredState): State {
  const slices = Object.entries(partialSlices).map(([name, part]) => [name, { ...Reflect.get(state, name), ...part }]);
  return { ...state, ...whole, ...Object.fromEntries(slices) };
}

const NOT_CREATED = 'store is not yet created';

/** Creates and holds the state store. A new one replaces it. */
export class StateStoreManager {
  private persistentStore: PersistentStore | undefined;

  constructor(private readonly persistence: PersistenceOptions) {}

  initializeStateStore<State extends RootState, Services>(
    reducer: AnyReducer<State>,
    onRestored: () => void,
    services: Services,
  ): PersistentStore<State, Services> {
    this.persistentStore?.persistor.stop();
    const persistentStore = configurePersistentStore(reducer, this.persistence, onRestored, services);
    this.persistentStore = persistentStore;
    return persistentStore;
  }

  getStateStore(): StateStore {
    if (!this.persistentStore) throw new Error(NOT_CREATED);
    return this.persistentStore.store;
  }

  getPersistor(): Persistor {
    if (!this.persistentStore) throw new Error(NOT_CREATED);
    return this.persistentStore.persistor;
  }
}
