/**
 * The native modules that the chain's app offers the screen, by the names under which it registers them.
 * Constants stand beside the operations, as the platform hands them over.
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
    /** Version of the runtime that executes the screen's code. */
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
  /** The accounts on the device, and who in the household uses each. Not every app has it. */
  VIRONativeModule?: {
    /** Whatever it answers goes back to this module only. */
    getActiveAccount(): Promise<unknown>;
    /** On Android a person is kept for one use of the account, elsewhere for the account as a whole. */
    getActorForMapping?(account: unknown, mapping: string): Promise<string | null | undefined>;
    setActorMapping?(account: unknown, personId: string, mapping: string): Promise<unknown>;
    getCurrentActorForAccount?(account: unknown): Promise<string | null | undefined>;
    setCurrentActor?(personId: string, account: unknown): Promise<unknown>;
  };
  /** Watches the regions around stores. Not every app has it. */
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

/** Native code takes plain records only, no functions. */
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
