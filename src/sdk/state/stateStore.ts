import { type Action, applyMiddleware, createStore, type Store } from 'redux';
import { type ThunkDispatch, type ThunkMiddleware, withExtraArgument } from 'redux-thunk';
import { catchAndLog } from '~/sdk/config/catchAndLog';
import { type PersistenceOptions, Persistor, type RestoredState } from './persistence/persistor';
import type { RootState } from './rootState';

/** As a method, so that reducers fit that name only the actions they know. They get all of them. */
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

/** Builds the store and starts to bring back what was kept. `onRestored` runs when it is in the state. */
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
  // A screen that fails on a change must stop neither the other listeners nor the queue, which made the change.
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

/** Fields that were not kept have their initial values. */
function withRestored<State extends RootState>(state: State, { partialSlices, ...whole }: RestoredState): State {
  const slices = Object.entries(partialSlices).map(([name, part]) => [name, { ...Reflect.get(state, name), ...part }]);
  return { ...state, ...whole, ...Object.fromEntries(slices) };
}

const NOT_CREATED = 'store is not yet created';

/** Builds and holds the one state store. Building it again replaces it. */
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
