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

/**
 * One complete set of what the SDK works with. No module keeps state of its own: the app holds one set, a simulation
 * many in one process.
 */
export type SdkTools = {
  clock: Clock;
  timers: Timers;
  randomBytes: RandomBytes;
  fetch: Fetch;

  modules: SDKModuleInjectionManager;
  sessionData: SDKSessionData;
  trivexConfig: SDKTrivexConfig;
  networkClient: NetworkClient;
  /** For all events, the application's too: a device has few connections, and the lists must not wait for one. */
  limitEventRequests: ConcurrencyLimiter;
  authTokenGetter: AuthTokenGetter;
  /** `undefined` while no state store has been adopted. */
  getState(): StateView | undefined;
  isOnline(): boolean;
  /** The directed id of the customer to whom the queue of changes belongs; `undefined` before the first sign-in. */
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
    /** Another event that tells the same to begin with. */
    copy(
      recorder: Pick<SDKMetricEventRecorder, keyof SavedRecorder> &
        Partial<Pick<SDKMetricEventRecorder, 'delay' | 'customer'>>,
    ): SDKMetricEventRecorder;
  };

  /**
   * The list service's clients. Each request goes out for the customer to whom the queue belonged when its client was
   * asked for, unless another is named, so ask anew for every request. All clients of one interface keep the base address of the first.
   */
  services: {
    v1(customer?: string): Promise<TarvinRESTService>;
    v2(): Promise<TarvinRESTServiceV2>;
    /** Reads a list by the share id of a link instead of the customer's own access. */
    forSharing(shareId: string): Promise<TarvinRESTService>;
  };
};

/** What the outside lends to one set of tools. */
export type SdkDependencies = Pick<
  SdkTools,
  'clock' | 'timers' | 'randomBytes' | 'fetch' | 'getState' | 'isOnline' | 'getQueueOwner'
> & {
  /**
   * A valid directed id that is not the owner's was seen at the host: the queue has no owner yet, or another customer
   * has signed in. Whoever owns the queue settles that before it returns.
   */
  onCustomerChange(directedId: string): void;
  /** Any service answered any request, be it by a refusal. */
  onResponse(isSuccess: boolean): void;
};
