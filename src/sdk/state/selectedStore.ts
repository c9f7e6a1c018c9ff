import type { StateView } from '../config/stateView';
import type { IStore } from '../model/stores';

/**
 * Returns the store that was selected last. One chosen by hand takes precedence over the automatic choice that it
 * replaced.
 */
export function selectedStoreSelector(state: StateView): IStore | undefined {
  const last = state.store?.ingresses?.at(-1);
  return last?.manualOverride?.store ?? last?.store;
}
