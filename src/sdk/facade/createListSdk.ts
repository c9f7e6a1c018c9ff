import type { AppLifecycle, KeyValueStorage } from '~/platform/interfaces';
import type { AbstractActivity } from '../activities/activity';
import { createActivityUtility } from '../activities/activityUtility';
import { activityClasses } from '../activities/registerActivities';
import type { SdkDependencies } from '../config/tools';
import { TaskDispatcher } from '../queue/taskDispatcher';
import { NetworkSwitcher, SDK_NETWORK_STATE } from '../state/networkSwitcher';
import type { StoredSlice } from '../state/persistence/sliceRecords';
import { StateStoreManager } from '../state/stateStore';
import { createSdkTools } from './createSdkTools';
import { buildListSdk, type StateStoreRef } from './listSdk';

export type ListSdkOptions = Pick<SdkDependencies, 'clock' | 'timers' | 'randomBytes' | 'fetch'> & {
  storage: KeyValueStorage;
  /** How each slice of the state is stored. Lists and activity queue always are. */
  stored: Readonly<Record<string, StoredSlice>>;
  lifecycle?: AppLifecycle;
  /**
   * Called if the service rejects a change whose caller no longer waits, such as one made offline. The change has been
   * rolled back.
   */
  onReplayFailure(text: string, activity: AbstractActivity): void;
  /**
   * Called if the rejection of a change may mean that its list is gone. Read all lists: until then the state still has
   * the list, and each further change in it fails.
   */
  onListGone?(): void;
  /**
   * Called if a request finds another customer signed in at the host than `changeCustomer` named last. The former
   * customer's data has been removed.
   */
  onCustomerChange?(directedId: string): void;
};

/**
 * Creates a list SDK and the manager of its state store.
 *
 *     const { listSdk, stateStoreManager } = createListSdk(options);
 *     listSdk.setupModules(appInfo, auth, environment, localization, metricLogger);
 *     const { store, persistor } = stateStoreManager.initializeStateStore(reducer, onRestored, services);
 *     // Once it is restored:
 *     listSdk.setStateStore(store, persistor);
 */
export function createListSdk(options: ListSdkOptions) {
  const { clock, timers, storage, stored, lifecycle, onReplayFailure, onListGone, onCustomerChange } = options;
  const stateStoreRef: StateStoreRef = {};
  const tools = createSdkTools({
    ...options,
    getState: () => stateStoreRef.store?.getState(),
    isOnline: () => network.isOnline(),
    getQueueOwner: () => dispatcher.getQueueOwner(),
    onCustomerChange(directedId) {
      listSdk.changeCustomer(directedId);
      onCustomerChange?.(directedId);
    },
    onResponse(isSuccess) {
      if (isSuccess) dispatcher.onRequestSuccess();
      if (!network.isOnline()) network.reportResponse(dispatcher.getStore().dispatch);
    },
  });
  const dispatcher = new TaskDispatcher(tools, {
    goOffline: () => switchTo(SDK_NETWORK_STATE.OFFLINE),
    onReplayFailure,
    onListGone: () => onListGone?.(),
  });
  const network = new NetworkSwitcher({
    clock,
    timers,
    kova: tools.kova,
    probe: async () => (await tools.services.v1()).getRemoteSettings([], tools.kova.start('probe')),
    replay: () => dispatcher.executeAll(),
    onOffline: () => dispatcher.onNetworkChange(),
  });
  const switchTo = (state: SDK_NETWORK_STATE) => {
    network.switchNetworkStateTo(state, dispatcher.getStore().dispatch).catch(() => undefined);
  };
  lifecycle?.subscribe((status) => {
    if (status !== 'active') return;
    dispatcher.endBackOff();
    network.probeNow();
  });

  const stateStoreManager = new StateStoreManager({
    storage,
    clock,
    timers,
    stored,
    activities: createActivityUtility(tools, activityClasses),
    onUnreadableLines: (count) => tools.kova.start('Unreadable_activity').record(count),
  });
  const listSdk = buildListSdk({ tools, dispatcher, network, stateStoreRef });
  return { listSdk, stateStoreManager, tools, dispatcher };
}
