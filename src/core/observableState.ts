import type { Unsubscribe } from '~/platform/interfaces';

/** Creates a small state outside the state store, for `useSyncExternalStore`. Works before the store exists. */
export function createObservableState<State extends object>(initial: State) {
  let state = initial;
  const listeners = new Set<() => void>();
  return {
    get: () => state,
    set(changes: Partial<State>): void {
      state = { ...state, ...changes };
      for (const listener of [...listeners]) listener();
    },
    subscribe(listener: () => void): Unsubscribe {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}
