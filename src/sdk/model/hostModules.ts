/**
 * The modules of the host app. `APP_INFO`, `AUTH`, `ENVIRONMENT`, `LOCALIZATION`, `METRIC_LOGGER` and `VIEW_EVENTS` are
 * required. A host may leave out the others: a feature that needs a missing module fails when it uses it. "Shop for …" in
 * the item menu needs `APP_NAV`. It is on by default: `isShopForSectionEnabled` turns it off.
 *
 * `platform/appModules.ts` says which methods must not reject. This applies to those of other hosts, too.
 */

export type UserInfo = {
  fullName: string;
  email: string;
  directedId: string;
  givenName: string;
  isBusiness: boolean;
  isKibbo: boolean;
  isSolvo: boolean;
  isRecognized: boolean;
};

export type MarketplaceInfo = {
  /** The marketplace's realm, such as "US". */
  id: string;
  /** The marketplace's id in requests to the services. Empty if the host doesn't know it. */
  obfuscatedId: string;
  secureBaseUrl: string;
  supportedLocales: readonly string[];
  primaryLocale: string;
};

export type AppInfoModule = {
  APP_NAME: string;
  APP_VERSION: string;
  OS: string;
  OS_VERSION: string;
  /** Version of React Native. */
  RUNTIME_VERSION: string;
  getApplicationInstallIdAsync(): Promise<string>;
  /** Version of the host's sign-on framework. */
  getFrameworkVersionAsync(): Promise<string>;
};

/** Opaque: only `unsubscribe` of the same module reads it. */
export type HostSubscription = unknown;

export type AuthModule = {
  isRecognizedAsync(): Promise<boolean>;
  getUserInfoAsync(): Promise<UserInfo>;
  /** Rejects with "No Internet access" if a new token is needed and the device has no network. */
  getAccessTokenAsync(): Promise<string>;
  getDirectedIdAsync(): Promise<string>;
  promptSignInAsync(): Promise<unknown>;
  subscribeToUserSignedIn(callback: () => void): HostSubscription;
  subscribeToUserSignedOut(callback: () => void): HostSubscription;
  unsubscribe(subscription: HostSubscription): void;
};

export type EnvironmentModule = {
  getDeviceModel(): string;
  getDeviceManufacturer(): string;
  isMobileBetaBuild(): boolean;
  getDeploymentStageAsync(): Promise<string>;
  /** Version of the screen's script bundle. */
  getPackageVersionAsync(): Promise<string>;
};

export type LocalizationModule = {
  /** Language, "_", region, such as "en_US". May change while the app runs: read it at the time of use. */
  readonly currentLocale: string;
  readonly currentMarketplaceId: string;
  readonly currentMarketplaceBaseUrl: string;
  getLocaleAsync(): Promise<string>;
  getMarketplaceAsync(): Promise<string>;
  getMarketplaceInfoAsync(): Promise<MarketplaceInfo>;
};

export type MetricEvent = {
  addCounter(name: string, count: number): MetricEvent;
  addTimer(name: string, milliseconds: number): MetricEvent;
};

export type ClickstreamDataPoint = { name: string; value: string; type: string; sample: number };
export type ClickstreamMetricEvent = {
  setUsageInfo(usage: Readonly<Record<string, unknown>>): ClickstreamMetricEvent;
  setAnonymous(isAnonymous: boolean): ClickstreamMetricEvent;
  addDataPoint(point: ClickstreamDataPoint): ClickstreamMetricEvent;
  record(): void;
};

export type MetricLoggerModule = {
  createMetricEvent(): MetricEvent;
  recordMetricEvent(event: MetricEvent): unknown;
  createClickstreamMetricEvent(channel: string): ClickstreamMetricEvent;
  recordClickstreamMetricEvent(event: ClickstreamMetricEvent): unknown;
  DataPointTypeCK: string;
};

export type ViewEventsModule = {
  getOnNavigateInSubscription(owner: unknown, callback: () => void): { remove(): void };
  getOnNavigateOutSubscription(owner: unknown, callback: () => void): { remove(): void };
};

export type TrivexModule = {
  getTreatmentAsync(experimentName: string): Promise<string>;
  recordTriggerAsync(experimentName: string): Promise<unknown>;
};

export type FeatureAccessModule = { getFeatureFlag(experimentName: string): Promise<string | undefined> };

export type AppNavModule = {
  /** Must work without `this`: callers detach it from its module. */
  navigateToUrl: (url: string) => void;
  forward(page: string, options: object): void;
  back(): void;
};

export type EventDispatcherModule = { postEvent(name: string): void };

export type Coordinates = {
  latitude: number;
  longitude: number;
  accuracy?: number | null;
  altitude?: number | null;
  altitudeAccuracy?: number | null;
  heading?: number | null;
  speed?: number | null;
};
/** Some hosts nest the coordinates in `coords`, others put them next to the status. */
export type HostPosition = { status?: unknown; statusText?: string } & ({ coords: Coordinates } | Coordinates);
/** Times in milliseconds. */
export type LocationOptions = { enableHighAccuracy?: boolean; timeout?: number; maximumAge?: number };
export type LocationModule = {
  checkLocationPermission(): Promise<unknown>;
  getCurrentLocation(options?: LocationOptions): Promise<HostPosition>;
  requestLocationPermission(callbacks: { onGranted(): void; onDenied(): void; onError(error: unknown): void }): void;
};

export type NotificationModule = {
  getListOfSubscriptionIds(): Promise<readonly string[]>;
  getSubscriptionAsync(topic: string): Promise<boolean>;
  setSubscriptionAsync(topic: string, isSubscribed: boolean): Promise<boolean>;
};

export type ClmSubnavProperties = {
  clmBrandId: string;
  clmPropertyName: 'clmBrandId';
  addressId: string | undefined;
  clmPropertyValue: string;
  referrer: 'NorraShoppingList';
  subnavView: true;
};
/** `Element` is the host's type for rendered content: the list data SDK doesn't depend on React. */
export type ClmSubnavModule<Element = unknown> = { getClmSubNavRenderer(properties: ClmSubnavProperties): Element };

export type J4StoreSelectorModule<Element = unknown> = {
  getJ4StoreSelectorIngress(properties: {
    storeData: unknown;
    onStoreSelectedCallBack: (...values: readonly unknown[]) => void;
  }): Element;
  getStoreData(clmBrandId: string): Promise<unknown>;
};

export type NativeModuleRegistryType = {
  APP_INFO?: AppInfoModule;
  APP_NAV?: AppNavModule;
  AUTH?: AuthModule;
  ENVIRONMENT?: EnvironmentModule;
  EVENT_DISPATCHER?: EventDispatcherModule;
  FEATURE_ACCESS?: FeatureAccessModule;
  LOCALIZATION?: LocalizationModule;
  LOCATION?: LocationModule;
  METRIC_LOGGER?: MetricLoggerModule;
  NOTIFICATION?: NotificationModule;
  VIEW_EVENTS?: ViewEventsModule;
  TRIVEX?: TrivexModule;
  CLM_SUBNAV?: ClmSubnavModule;
  J4_STORE_SELECTOR?: J4StoreSelectorModule;
  LOCAL_STORAGE?: unknown;
};
