import { getAppStore } from '~/actions/appStore';
import { handlePromiseRejection } from '~/actions/fetch/rejection';
import { countSpeakers } from '~/actions/metrics/countSpeakers';
import { followSelectedProfile } from '~/actions/organise/followProfile';
import { onCustomerSeen } from '~/actions/signIn/customer';
import type { AppServices, AppStore } from '~/actions/thunk';
import { type ContextParts, createApplicationContext } from '~/core/context/applicationContext';
import type { AppLifecycle, GlobalErrors, LocationPermission } from '~/platform/ports';
import { createListSdk, type ListSdkOptions } from '~/sdk/facade/createListSdk';
import { createAppServices } from './appServices';
import { initGlobalException } from './globalException';
import { createListSdkFacade } from './listSdkFacade';
import { reducers } from './reducers';
import { createStoredSlices } from './storedSlices';

/** All that a device gives, and the few host services that are no modules of their own. */
export type CoreParts = Omit<ListSdkOptions, 'stored' | 'onReplayFailure' | 'onCustomerSeen' | 'lifecycle'> &
  Omit<ContextParts, 'stateStoreManager' | 'createListSdk'> &
  Pick<AppServices, 'connectivity' | 'lorunService' | 'viroModule' | 'openShareSheet'> & {
    readonly lifecycle: AppLifecycle;
    readonly globalErrors: GlobalErrors;
    readonly locationPermission: LocationPermission;
    /** Tests look over its shoulder. */
    readonly reducer?: typeof reducers;
  };

export type Core = ReturnType<typeof createCore>;

/** Everything behind the screens, put together on one device: the app holds one, each test makes its own. */
export function createCore({ reducer = reducers, ...parts }: CoreParts) {
  const { clock, lifecycle, globalErrors } = parts;
  const {
    listSdk: listApi,
    stateStoreManager,
    tools,
  } = createListSdk({
    ...parts,
    stored: createStoredSlices(clock),
    onReplayFailure: (text) => void handlePromiseRejection(getAppStore(listApi).dispatch, text),
    onCustomerSeen: (directedId) => getAppStore(listApi).dispatch(onCustomerSeen(directedId)),
  });
  const applicationContext = createApplicationContext({ ...parts, stateStoreManager, createListSdk: () => listApi });
  const services = createAppServices({ ...parts, tools, listApi, applicationContext });

  lifecycle.subscribe((status) => {
    // From here on the system may end the app without a word.
    if (status !== 'active')
      listApi
        .getPersistor()
        ?.flush()
        .catch(() => undefined);
  });

  let isFollowed = false;

  return {
    applicationContext,
    services,
    ListSdk: createListSdkFacade(() => getAppStore(listApi)),

    /** Every main page asks for the store. There is one, and whatever follows it does so once. */
    async openStore(): Promise<AppStore> {
      await new Promise<void>((resolve) => applicationContext.initializeStateStore(reducer, resolve, services));
      const store = getAppStore(listApi);
      if (!isFollowed) {
        isFollowed = true;
        services.connection.follow(store);
        followSelectedProfile(store);
        countSpeakers(store, services);
        initGlobalException(globalErrors, services);
      }
      return store;
    },
  };
}
