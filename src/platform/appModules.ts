/**
 * The native modules of the chain's app, by the names under which it registers them. Constants are properties, next to
 * the methods.
 */
export type AppModules = {
  Auth: {
    isRecognizedAsync(): Promise<boolean>;
    getUserInfoAsync(): Promise<NativeUserInfo>;
    getAccessTokenAsync(): Promise<string>;
    getDirectedIdAsync(): Promise<string>;
  };
  AppInfo: {
    APP_VERSION: string;
    OS: string;
    OS_VERSION: string;
    /** The version of React Native. */
    RUNTIME_VERSION: string;
    getApplicationInstallIdAsync?(): Promise<string>;
    getFrameworkVersion(): Promise<string>;
    isAppInForegroundAsync(): Promise<boolean>;
  };
  Environment: {
    DEVICE_INFO: { DEVICE_MODEL: string; DEVICE_MANUFACTURER: string };
    getDeploymentStageAsync(): Promise<string>;
    getPackageVersionAsync(): Promise<string>;
  };
  Localization: { currentMarketplaceId: string };
  MetricLogger: {
    recordMetricEvent(event: NativeMetricEvent): Promise<unknown> | undefined;
    recordClickstreamMetricEvent(event: NativeClickstreamEvent): Promise<unknown> | undefined;
  };
  StoreInfo: { launchStoreSelector(): void };
  Trivex: {
    getTreatmentAsync(experimentName: string, defaultTreatment: string): Promise<string>;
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
