import { getAppStore } from '~/actions/appStore';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { handlePromiseRejection } from '~/actions/fetch/rejection';
import { countSpeakers } from '~/actions/metrics/countSpeakers';
import { syncPreferencesWithProfile } from '~/actions/organize/syncPreferencesWithProfile';
import { onCustomerChange } from '~/actions/signIn/customer';
import type { AppServices, AppStore } from '~/actions/thunk';
import { type ApplicationContextDependencies, createApplicationContext } from '~/core/context/applicationContext';
import type { AppLifecycle, GlobalErrors, LocationPermission } from '~/platform/interfaces';
import { createListSdk, type ListSdkOptions } from '~/sdk/facade/createListSdk';
import { ActivityType } from '~/sdk/model/activityType';
import { EVENT } from '~/state/metrics/events';
import { createAppServices } from './appServices';
import { initGlobalException } from './globalException';
import { createListSdkFacade } from './listSdkFacade';
import { reducers } from './reducers';
import { createStoredSlices } from './storedSlices';

/** The device's capabilities, and native modules that hosts don't inject. */
export type CoreDependencies = Omit<
  ListSdkOptions,
  'stored' | 'onReplayFailure' | 'onListGone' | 'onCustomerChange' | 'lifecycle'
> &
  Omit<ApplicationContextDependencies, 'stateStoreManager' | 'createListSdk'> &
  Pick<AppServices, 'connectivity' | 'lorunService' | 'viroModule' | 'openShareSheet'> & {
    readonly lifecycle: AppLifecycle;
    readonly globalErrors: GlobalErrors;
    readonly locationPermission: LocationPermission;
    /** Tests pass one that also records the actions. */
    readonly reducer?: typeof reducers;
  };

export type Core = ReturnType<typeof createCore>;

/** Creates everything below the views: host access, list SDK and services. The app has one core, each test its own. */
export function createCore({ reducer = reducers, ...dependencies }: CoreDependencies) {
  const { clock, lifecycle, globalErrors } = dependencies;
  const {
    listSdk: listApi,
    stateStoreManager,
    tools,
  } = createListSdk({
    ...dependencies,
    stored: createStoredSlices(clock),
    onReplayFailure(message, { activityType }) {
      // A lost analytics event doesn't concern the customer.
      if (activityType !== ActivityType.METRIC) void handlePromiseRejection(getAppStore(listApi).dispatch, message);
    },
    // Like a failed poll, a failed read shows no message.
    onListGone: () =>
      void getAppStore(listApi)
        .dispatch(onFetchAllItems(EVENT.FOREGROUND_POLLER_REFRESH))
        .catch(() => undefined),
    onCustomerChange: (directedId) => getAppStore(listApi).dispatch(onCustomerChange(directedId)),
  });
  const applicationContext = createApplicationContext({
    ...dependencies,
    stateStoreManager,
    createListSdk: () => listApi,
  });
  const services = createAppServices({ ...dependencies, tools, listApi, applicationContext });

  lifecycle.subscribe((status) => {
    // Save now: the system may end an app in the background without notice.
    if (status !== 'active')
      listApi
        .getPersistor()
        ?.flush()
        .catch(() => undefined);
  });

  let hasSubscribed = false;

  return {
    applicationContext,
    services,
    ListSdk: createListSdkFacade(() => getAppStore(listApi)),

    /** Safe to call for each page: all of them share one state store. */
    async openStore(): Promise<AppStore> {
      await new Promise<void>((resolve) => applicationContext.initializeStateStore(reducer, resolve, services));
      const store = getAppStore(listApi);
      if (!hasSubscribed) {
        hasSubscribed = true;
        services.connection.subscribeTo(store);
        syncPreferencesWithProfile(store);
        countSpeakers(store, services);
        initGlobalException(globalErrors, services);
      }
      return store;
    },
  };
}
