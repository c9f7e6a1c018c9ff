import type { StateView } from '../config/stateView';
import type { IStore } from '../model/stores';

/** The store of the customer's last choice; one picked by hand counts before the one found near by. */
export function selectedStoreSelector(state: StateView): IStore | undefined {
  const last = state.store?.ingresses?.at(-1);
  return last?.manualOverride?.store ?? last?.store;
}
