/** One run of the list SDK on a device whose storage, network, clock and customer a test holds in its hand. */
import { combineReducers } from 'redux';
import type { Clock, KeyValueStorage, RandomBytes, Timers } from '~/platform/ports';
import type { AbstractActivity } from '~/sdk/activities/engine/activity';
import { createActivityUtility } from '~/sdk/activities/engine/activityUtility';
import { TaskDispatcher } from '~/sdk/activities/engine/taskDispatcher';
import { activityClasses } from '~/sdk/activities/registerActivities';
import { createSdkTools } from '~/sdk/facade/createSdkTools';
import type { Fetch } from '~/sdk/http/fetch';
import { createSdkConfig } from '~/sdk/services/sdkConfig';
import { NetworkSwitcher, SDK_NETWORK_STATE } from '~/sdk/state/networkSwitcher';
import { rootReducers } from '~/sdk/state/rootState';
import { configurePersistentStore } from '~/sdk/state/stateStore';
import type { Person } from '../services/people';
import { setHostModules } from './hostModules';

export type PhoneOptions = {
  storage: KeyValueStorage;
  clock: Clock;
  timers: Timers;
  randomBytes: RandomBytes;
  fetch: Fetch;
  getSignedIn: () => Person | undefined;
  onReplayFailure?: (text: string, activity: AbstractActivity) => void;
};

export type Phone = Awaited<ReturnType<typeof startPhone>>;

export async function startPhone(options: PhoneOptions) {
  const { clock, timers, onReplayFailure = () => undefined } = options;
  const tools = createSdkTools({
    ...options,
    getState: () => store.getState(),
    isOnline: () => network.isOnline(),
    getOwner: () => dispatcher.getOwner(),
    onCustomerSeen: (directedId) => dispatcher.changeOwner(directedId),
    onAnswered: (isSuccess) => {
      if (isSuccess) dispatcher.onSuccess();
      if (!network.isOnline()) void switchNetwork(true);
    },
  });
  setHostModules(tools.modules, options.getSignedIn);
  tools.modules.setSDKConfig(createSdkConfig(tools, false, false, {}));

  const switchNetwork = (isOnline: boolean) => {
    const state = isOnline ? SDK_NETWORK_STATE.ONLINE : SDK_NETWORK_STATE.OFFLINE;
    return network.switchNetworkStateTo(state, store.dispatch).catch(() => undefined);
  };
  const dispatcher = new TaskDispatcher(tools, { goOffline: () => void switchNetwork(false), onReplayFailure });
  const network = new NetworkSwitcher({
    clock,
    timers,
    kova: tools.kova,
    probe: async () => {
      const service = await tools.services.v1();
      return service.getRemoteSettings([], tools.kova.start('probe'));
    },
    replay: () => dispatcher.executeAll(),
    onOffline: () => dispatcher.onNetworkChange(),
  });

  let onRestored = () => {};
  const restored = new Promise<void>((resolve) => {
    onRestored = resolve;
  });
  const activities = createActivityUtility(tools, activityClasses);
  const stored = { network: 'never', csrf: 'never', shoppingMetadata: 'copy' } as const;
  const unreadable: number[] = [];
  const { store, persistor } = configurePersistentStore(
    combineReducers(rootReducers),
    { ...options, activities, stored, onUnreadable: (count) => unreadable.push(count) },
    onRestored,
    {},
  );
  await restored;
  dispatcher.initialize(store, (changed) => persistor.save(changed));
  return { tools, store, persistor, dispatcher, network, switchNetwork, unreadable };
}
