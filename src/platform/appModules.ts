/**
 * The native modules of the chain's app, by the names under which it registers them. Constants are properties, next to
 * the methods.
 *
 * Some methods must not reject. At the start, the screen would stay on "Loading Content...". Later, the customer's
 * changes would fail and be undone. A request that waits longer than 30 seconds for a method fails as without a network.
 * The sign-in check asks again instead.
 */
export type AppModules = {
  Auth: {
    /** Resolves to `true` if a customer is signed in. */
    isRecognizedAsync(): Promise<boolean>;
    getUserInfoAsync(): Promise<NativeUserInfo>;
    /**
     * Resolves to the token for requests to the list service. While the device is offline, it must reject with exactly
     * the message "No Internet access". With any other message, the customer's change fails and is undone.
     */
    getAccessTokenAsync(): Promise<string>;
    /**
     * Resolves to the customer's id, which starts with "crvn1.account", such as "crvn1.account.ANN". Any other string
     * means that the app doesn't know yet who is signed in. Must not reject.
     */
    getDirectedIdAsync(): Promise<string>;
  };
  AppInfo: {
    /** Numbers and dots, such as "4.2.0". */
    APP_VERSION: string;
    /** "iOS" or "Android". */
    OS: string;
    OS_VERSION: string;
    /** Resolves to an id of this installation. Must not reject. Without this method, all phones share one id. */
    getApplicationInstallIdAsync?(): Promise<string>;
    /** Resolves to the version of the app's sign-on framework. Must not reject. */
    getFrameworkVersion(): Promise<string>;
    /** Resolves to `false` if the system has started the app in the background. */
    isAppInForegroundAsync(): Promise<boolean>;
  };
  Environment: {
    DEVICE_INFO: { DEVICE_MODEL: string; DEVICE_MANUFACTURER: string };
    /**
     * Resolves to the stage of the services: "Gamma" for pre-production, "Alpha" or "Beta" for development. Any other
     * string, such as "Prod", means production. Must not reject.
     */
    getDeploymentStageAsync(): Promise<string>;
    /**
     * Resolves to the version of the screen's bundle, such as "4.2.1". "1.0" means that none was set: the screen then
     * reports `APP_VERSION`. Must not reject.
     */
    getPackageVersionAsync(): Promise<string>;
  };
  Localization: {
    /**
     * The id under which the services know the marketplace, such as "A1MOCKUS" for the mock services. Not "US". Read
     * once, when the screen's code loads. `null` if the app doesn't know it yet, as before a sign-in: then it stays
     * unknown until the next start.
     */
    currentMarketplaceId: string | null;
  };
  MetricLogger: {
    recordMetricEvent(event: NativeMetricEvent): Promise<unknown> | undefined;
    recordClickstreamMetricEvent(event: NativeClickstreamEvent): Promise<unknown> | undefined;
  };
  StoreInfo: {
    /** Opens the app's own page for choosing a store. */
    launchStoreSelector(): void;
  };
  Trivex: {
    /** Resolves to the customer's treatment, such as "T1". Resolves to the default one for unknown experiments. */
    getTreatmentAsync(experimentName: string, defaultTreatment: string): Promise<string>;
    /** Records that the experiment has affected the customer. */
    recordTriggerAsync(experimentName: string): Promise<unknown>;
  };
  /** The accounts on the device, and the household member who uses each. Missing in some apps. */
  VIRONativeModule?: {
    /** The result is opaque: pass it back to this module only. */
    getActiveAccount(): Promise<unknown>;
    /** Android stores a person for each use of the account (`mapping`), other systems one for the whole account. */
    getActorForMapping?(account: unknown, mapping: string): Promise<string | null | undefined>;
    setActorMapping?(account: unknown, personId: string, mapping: string): Promise<unknown>;
    getCurrentActorForAccount?(account: unknown): Promise<string | null | undefined>;
    setCurrentActor?(personId: string, account: unknown): Promise<unknown>;
  };
  /** Monitors the regions around stores. Missing in some apps. */
  LorunRegionMonitoring?: {
    getLORUNApplicationId(options?: object): Promise<string>;
    refreshRegionMonitors(owner: { teamId: string; clientId: string }): Promise<unknown>;
  };
};

/** The screen needs the names for shared lists, and `isSolvo` for online shopping. */
export type NativeUserInfo = {
  fullName?: string;
  email?: string;
  directedId?: string;
  givenName?: string;
  isBusiness?: boolean;
  isKibbo?: boolean;
  isSolvo?: boolean;
  isRecognized?: boolean;
};

/** Native code accepts only plain objects without functions. */
export type NativeMetricEvent = {
  channel: string;
  strings: Record<string, string>;
  counters: Record<string, number>;
  timers: Record<string, number>;
};

export type NativeClickstreamEvent = {
  channel: string;
  usageInfo: Readonly<Record<string, unknown>>;
  isAnonymous: boolean;
  dataPoints: readonly { name: string; value: string; type: string; sample: number }[];
};
