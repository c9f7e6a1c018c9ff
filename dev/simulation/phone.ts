/** Starts the list SDK on a device whose storage, network, clock and customer the caller controls. */
import { combineReducers } from 'redux';
import { createListSdk, type ListSdkOptions } from '~/sdk/facade/createListSdk';
import { SDK_NETWORK_STATE } from '~/sdk/state/networkSwitcher';
import { rootReducers } from '~/sdk/state/rootState';
import type { PersistentStore } from '~/sdk/state/stateStore';
import type { Person } from '../services/people';
import { setHostModules } from './hostModules';

export type PhoneOptions = Pick<ListSdkOptions, 'storage' | 'clock' | 'timers' | 'randomBytes' | 'fetch'> &
  Partial<Pick<ListSdkOptions, 'onReplayFailure'>> & { getSignedIn: () => Person | undefined };

export type Phone = Awaited<ReturnType<typeof startPhone>>;

export async function startPhone(options: PhoneOptions) {
  const { listSdk, stateStoreManager, tools, dispatcher } = createListSdk({
    onReplayFailure: () => undefined,
    ...options,
    stored: {},
  });
  setHostModules(tools.modules, options.getSignedIn);
  const { store, persistor } = await new Promise<PersistentStore>((resolve) => {
    const built: PersistentStore = stateStoreManager.initializeStateStore(
      combineReducers(rootReducers),
      () => resolve(built),
      {},
    );
  });
  listSdk.setStateStore(store, persistor);

  const switchNetwork = (isOnline: boolean) =>
    listSdk.switchNetworkStatus(isOnline ? SDK_NETWORK_STATE.ONLINE : SDK_NETWORK_STATE.OFFLINE);
  return { listSdk, tools, store, dispatcher, switchNetwork };
}
