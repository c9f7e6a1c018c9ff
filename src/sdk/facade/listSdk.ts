/**
 * The list data SDK's interface to the application and to hosts. Operations without a caller here are kept for hosts.
 * Changes that go through the activity queue are shown immediately, and survive offline periods and restarts. They reject
 * with "Activity_Ignored", "NetworkFailure", "AuthenticationFailure", "UnknownFailure", or the service's own message, such
 * as "VersionMismatchException: …".
 */

import { DuplicateItemActionHandler } from '../activities/items/duplicates/duplicateItemActionHandler';
import { MetricActivity } from '../activities/metricEvent';
import type { ISDKSessionData } from '../config/sessionData';
import type { SdkTools } from '../config/tools';
import type { TrivexConfigData } from '../config/trivexConfig';
import { type MetricEventPublishStatus, type PublishSinkConfig, UNKNOWN } from '../metrics/metricsConstants';
import type { SDKMetricEventRecorder } from '../metrics/sdkMetricEventRecorder';
import { isValidDirectedId } from '../model/directedId';
import type {
  AppInfoModule,
  AuthModule,
  EnvironmentModule,
  LocalizationModule,
  MetricLoggerModule,
} from '../model/hostModules';
import { isDefaultList } from '../model/lists';
import type { TaskDispatcher } from '../queue/taskDispatcher';
import { createSdkConfig } from '../services/createSdkConfig';
import { type NetworkSwitcher, SDK_NETWORK_STATE } from '../state/networkSwitcher';
import type { Persistor } from '../state/persistence/persistor';
import type { StateStore } from '../state/stateStore';
import { createDirectOperations } from './directOperations';
import { createItemOperations } from './itemOperations';
import { createListOperations } from './listOperations';
import { createStoreOperations } from './storeOperations';

export type ListSdk = ReturnType<typeof buildListSdk>;

/** The application's state store, empty until `setStateStore`. */
export type StateStoreRef = { store?: StateStore; persistor?: Persistor | undefined };

type Dependencies = {
  tools: SdkTools;
  dispatcher: TaskDispatcher;
  network: NetworkSwitcher;
  stateStoreRef: StateStoreRef;
};

export function buildListSdk({ tools, dispatcher, network, stateStoreRef }: Dependencies) {
  const execute: TaskDispatcher['execute'] = (activity) => dispatcher.execute(activity);
  const duplicates = new DuplicateItemActionHandler(tools, dispatcher, () => getStateStore().getState());

  function getStateStore(): StateStore {
    if (!stateStoreRef.store) throw new Error('The state store has not been created');
    return stateStoreRef.store;
  }

  function setupSdkConfig(shouldPersist: boolean, debug: boolean, reducers: object): void {
    tools.modules.setSDKConfig(createSdkConfig(tools, shouldPersist, debug, reducers));
  }

  function initializeTaskDispatcher(): void {
    const { persistor } = stateStoreRef;
    dispatcher.initialize(getStateStore(), persistor && ((takeUnsaved) => persistor.connectQueue(takeUnsaved)));
  }

  return {
    setupModules(
      appInfo: AppInfoModule,
      auth: AuthModule,
      environment: EnvironmentModule,
      localization: LocalizationModule,
      metricLogger: MetricLoggerModule,
    ): void {
      const { modules } = tools;
      modules.setAppInfoService(appInfo);
      modules.setAuthService(auth);
      modules.setEnvironmentService(environment);
      modules.setLocalizationModuleService(localization);
      modules.setMetricLoggerModuleService(metricLogger);
    },
    /** The host's own values are added a little later. If the host fails, the session data stays unchanged. */
    setupSession(session: ISDKSessionData): void {
      tools.sessionData.addData(session).catch(() => undefined);
    },
    async addSessionDataAsync(session: ISDKSessionData): Promise<void> {
      await tools.sessionData.addData(session);
    },
    setupSdkTrivexConfig(treatments: TrivexConfigData): void {
      tools.trivexConfig.addData(treatments);
    },
    setupSdkConfig,

    /**
     * Uses this store and the activity queue restored with it. Calling it again with the same store doesn't restart the
     * queue.
     */
    setStateStore(store: StateStore, persistor?: Persistor): void {
      const isNew = store !== stateStoreRef.store;
      setupSdkConfig(false, false, {});
      stateStoreRef.store = store;
      stateStoreRef.persistor = persistor;
      if (isNew) initializeTaskDispatcher();
    },
    initializeTaskDispatcher,
    getStateStore,
    getPersistor: () => stateStoreRef.persistor,
    clearTaskDispatcherQueues: () => dispatcher.clearQueue(),
    /**
     * Call it for each sign-in. Removes the lists and pending changes of another customer, so that they are neither
     * shown nor sent.
     */
    changeCustomer(directedId: string): void {
      tools.sessionData.setCustomer(directedId || UNKNOWN);
      if (isValidDirectedId(directedId)) dispatcher.changeOwner(directedId);
    },

    /**
     * Call it after changing a list without the activity queue: reads in flight are then ignored, because they may
     * predate the change.
     */
    ignoreReadsInFlight: (listId: string) => dispatcher.ignoreReadsInFlight(listId),

    isOnline: () => network.isOnline(),
    switchNetworkStatus(state: SDK_NETWORK_STATE): void {
      if (state === SDK_NETWORK_STATE.ONLINE) dispatcher.endBackOff();
      network.switchNetworkStateTo(state, getStateStore().dispatch).catch(() => undefined);
    },
    /** Sends all pending changes. Resolves when nothing more can be sent, or at once if a replay is already running. */
    forceSyncOfflineActivity(): Promise<void> {
      dispatcher.endBackOff();
      return dispatcher.executeAll();
    },
    /** Resolves once no replay is running. */
    waitForReplay: () => dispatcher.waitForReplay(),
    /** Whether the service has not accepted or rejected all changes of the item yet. */
    hasPendingChange: (itemId: string) => dispatcher.hasPendingChange(itemId),

    isDefaultList,
    startSDKMetricEvent: (eventName: string, sinks: PublishSinkConfig, startTime?: number) =>
      tools.metrics.start(eventName, sinks, startTime),
    /**
     * Publishes a started event, or keeps it until the network is back. `failure` is the error message if `status` is a
     * failure.
     */
    logEventAsync: (event: SDKMetricEventRecorder, status: MetricEventPublishStatus, failure?: string) =>
      execute(new MetricActivity(tools, event, status, failure)),

    ...createItemOperations(tools, execute, duplicates),
    ...createListOperations(tools, execute),
    ...createStoreOperations(tools, execute),
    ...createDirectOperations(tools, getStateStore),
  };
}
