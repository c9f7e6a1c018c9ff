/*
 * Wires the managers and helpers together and returns one object through which the host and the
 * pages reach them. Creating the context only connects the parts: modules, session, list SDK and
 * localized resources arrive when `setup` runs its steps in order. The helpers hold the module
 * manager instead of single modules, so they can be built before the host has injected anything.
 * Creation also replaces the process-wide host, which serves code without access to a context.
 */
import type { AppStore } from '~/actions/thunk';
import { featureStore, setFeatureStore } from '~/core/features/current';
import type { Clock, Device, NotificationPermission, RandomBytes } from '~/platform/interfaces';
import {
  getFontManager,
  getImageManager,
  getLocalizationManager,
  getThemeManager,
  initLocalizedResources,
} from '~/resources/current';
import type { ListSdk } from '~/sdk/facade/listSdk';
import type { NativeModuleRegistryType } from '~/sdk/model/hostModules';
import type { StateStoreManager } from '~/sdk/state/stateStore';
import { currentHost, setHost } from './currentHost';
import { moduleTypes, NativeModuleManager } from './hostModules';
import { ListSdkManager } from './listSdkManager';
import { createPermissionHelper } from './permissionHelper';
import { createPlatformHelper } from './platformHelper';
import { SessionManager } from './sessionManager';
import { createStateStores } from './stateStores';

export type ApplicationContextDependencies = {
  readonly clock: Clock;
  readonly randomBytes: RandomBytes;
  readonly device: Device;
  readonly notificationPermission: NotificationPermission;
  readonly stateStoreManager: StateStoreManager;
  /**
   * Called by `initListSdk`, not when the context is created.
   */
  createListSdk(): ListSdk;
};

export type ApplicationContext = ReturnType<typeof createApplicationContext>;

/** Gives access to the managers, helpers and host modules. The host calls `setup` once, before it shows a page. */
export function createApplicationContext(dependencies: ApplicationContextDependencies) {
  const modules = new NativeModuleManager();
  const session = new SessionManager(dependencies);
  const listSdkManager = new ListSdkManager(dependencies.createListSdk, modules, session, dependencies.device);
  const permissionHelper = createPermissionHelper(modules, dependencies.notificationPermission);
  const platformHelper = createPlatformHelper(dependencies.device);
  const { stateStoreManager } = dependencies;
  // Takes the getter instead of an SDK, because none exists yet. It is called once the stored
  // state has been restored.
  const { initializeStateStore } = createStateStores(stateStoreManager, listSdkManager.getListSdk);

  // Must come before `currentHost()` below, which would otherwise return the helpers of the
  // previous host. The last context created determines the host for the whole process.
  setHost(modules, dependencies.device);
  const { build, localization } = currentHost();

  function injectModules(nativeModules: NativeModuleRegistryType): void {
    // Goes through the known types and not the keys of the argument, so a second injection also
    // clears modules that are absent from it.
    for (const type of moduleTypes) modules.setModule({ type, module: nativeModules[type] });
  }

  return {
    injectModules,
    // Gives the session a new id and start time at each call. A list SDK that is already set up
    // isn't told about them.
    initSession: () => session.startSession(),
    initListSdk: () => listSdkManager.initListSdk(),
    // Throws if there is no `LOCALIZATION` module, so the modules must be injected first.
    initLocalizedResources: () => initLocalizedResources(localization.getCurrentLocale()),
    /** Throws at the first failure: later steps depend on earlier ones. */
    setup(nativeModules: NativeModuleRegistryType): void {
      injectModules(nativeModules);
      // Called through `this`, so `setup` must stay a method call on the context. If it were
      // destructured, it would fail here, with the modules already injected.
      this.initSession();
      // Passes the session info on, so the session must have started. Otherwise the SDK would get
      // the initial start time of 0.
      this.initListSdk();
      this.initLocalizedResources();
    },

    initializeStateStore,
    /** The cast lets hosts dispatch `CoreActions`. It is safe: the reducer covers the app's whole state. */
    getStateStore: () => stateStoreManager.getStateStore() as unknown as AppStore,
    getPersistor: () => stateStoreManager.getPersistor(),
    getSessionInfo: session.getSessionInfo,
    getListSdk: listSdkManager.getListSdk,
    setFeatureStore,
    getFeatureStore: featureStore,

    // The module getters look the module up at each call and throw if the host doesn't have it.
    // After another injection they return the new module.
    getAppInfoModule: () => modules.getModule('APP_INFO'),
    getAppNavModule: () => modules.getModule('APP_NAV'),
    getAuthModule: () => modules.getModule('AUTH'),
    getEnvironmentModule: () => modules.getModule('ENVIRONMENT'),
    getEventDispatcherModule: () => modules.getModule('EVENT_DISPATCHER'),
    getFeatureAccessModule: () => modules.getModule('FEATURE_ACCESS'),
    getLocalizationModule: () => modules.getModule('LOCALIZATION'),
    getLocationModule: () => modules.getModule('LOCATION'),
    getMetricLoggerModule: () => modules.getModule('METRIC_LOGGER'),
    getNotificationModule: () => modules.getModule('NOTIFICATION'),
    getViewEventsModule: () => modules.getModule('VIEW_EVENTS'),
    getTrivexModule: () => modules.getModule('TRIVEX'),
    getClmSubNavModule: () => modules.getModule('CLM_SUBNAV'),
    getJ4StoreSelectorModule: () => modules.getModule('J4_STORE_SELECTOR'),
    getLocalStorageModule: () => modules.getModule('LOCAL_STORAGE'),

    getPermissionHelper: () => permissionHelper,
    getThemeManager,
    getFontManager,
    getLocalizationManager,
    getImageManager,
    // Belongs to the host set at creation, even if another context has since replaced the current
    // one.
    getAppBuildHelper: () => build,
    getLocalizationHelper: () => localization,
    getPlatformHelper: () => platformHelper,
  };
}
