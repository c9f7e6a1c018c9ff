import type { Clock, RandomBytes, Timers } from '~/platform/interfaces';
import type { ConcurrencyLimiter } from '~/sdk/http/concurrencyLimiter';
import type { Fetch } from '../http/fetch';
import type { NetworkClient } from '../http/networkClient';
import type { PublishSinkConfig } from '../metrics/metricsConstants';
import type { SavedRecorder, SDKMetricEventRecorder } from '../metrics/sdkMetricEventRecorder';
import type { TarvinRESTService } from '../services/listServiceV1';
import type { TarvinRESTServiceV2 } from '../services/listServiceV2';
import type { KOVARecorder, OutcomeSuffixes } from './kovaRecorder';
import type { SDKModuleInjectionManager } from './moduleInjection';
import type { AuthTokenGetter } from './sdkConfig';
import type { SDKSessionData } from './sessionData';
import type { StateView } from './stateView';
import type { SDKTrivexConfig } from './trivexConfig';

/** The dependencies of one SDK instance. They are passed as arguments, so that one process can run many instances. */
export type SdkTools = {
  clock: Clock;
  timers: Timers;
  randomBytes: RandomBytes;
  fetch: Fetch;

  modules: SDKModuleInjectionManager;
  sessionData: SDKSessionData;
  trivexConfig: SDKTrivexConfig;
  networkClient: NetworkClient;
  /**
   * Runs the requests of all events, the application's too: a device has few connections, and events must not block the
   * lists.
   */
  limitEventRequests: ConcurrencyLimiter;
  authTokenGetter: AuthTokenGetter;
  /** `undefined` until the SDK has a state store. */
  getState(): StateView | undefined;
  isOnline(): boolean;
  /** Directed id of the customer who owns the activity queue. `undefined` before the first sign-in. */
  getQueueOwner(): string | undefined;

  kova: { start(name: string, startTime?: number, outcomeSuffixes?: OutcomeSuffixes): KOVARecorder };
  metrics: {
    start(
      eventName: string,
      sinks: PublishSinkConfig,
      startTime?: number,
      eventVersion?: number,
    ): SDKMetricEventRecorder;
    resume(saved: SavedRecorder): SDKMetricEventRecorder;
    /** Starts another event with the same data. */
    copy(
      recorder: Pick<SDKMetricEventRecorder, keyof SavedRecorder> &
        Partial<Pick<SDKMetricEventRecorder, 'delay' | 'customer'>>,
    ): SDKMetricEventRecorder;
  };

  /**
   * Clients of the list service. Get a new one for every request: it is bound to the customer who owns the activity
   * queue at that time, or to `customer`. `v1` and `v2` each keep the base URL of their first client.
   */
  services: {
    v1(customer?: string): Promise<TarvinRESTService>;
    v2(): Promise<TarvinRESTServiceV2>;
    /** Reads a list with the share id of a link instead of the customer's access token. */
    forSharing(shareId: string): Promise<TarvinRESTService>;
  };
};

/** What `createSdkTools` needs. */
export type SdkDependencies = Pick<
  SdkTools,
  'clock' | 'timers' | 'randomBytes' | 'fetch' | 'getState' | 'isOnline' | 'getQueueOwner'
> & {
  /**
   * Called if the host returns a valid directed id other than the queue owner's: the queue has no owner yet, or another
   * customer has signed in. The callback must update the owner before it returns.
   */
  onCustomerChange(directedId: string): void;
  /** Called after every response from any service, even a rejection. */
  onResponse(isSuccess: boolean): void;
};
