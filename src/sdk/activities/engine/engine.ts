/** What the parts of the dispatcher share. */
import type { SdkTools } from '~/sdk/config/tools';
import type { AbstractActivity, Dispatch, GetState } from './activity';
import type { ActivityQueue, Entry } from './queue';
import type { SyncListV2Activity } from './syncList';

export type Engine = {
  readonly tools: SdkTools;
  readonly queue: ActivityQueue;
  readonly getState: GetState;
  /** Straight to the store. */
  readonly dispatch: Dispatch;
  /** For what the service says: the waiting changes are laid over it on its way to the store. */
  readonly dispatchRebased: Dispatch;
  /**
   * Lists read whole since the start, the last time offline and the last clear. Elsewhere versions may be old, and the
   * first interface would write old values over newer ones.
   */
  readonly freshLists: Set<string>;
  /** What the service answered to changes of lists. The state learns it with the next read, the next change needs it now. */
  readonly listVersions: Map<string, number>;
  /** Lists that could not be read lately: how often in a row, and whether the next try must wait. */
  readonly failedReads: Map<string, { count: number; isBackingOff: boolean }>;
  /** Settled activities whose event no sink took, oldest first. */
  readonly unrecordedActivities: Set<AbstractActivity>;
  /** Events that waited for a replay: each is tried once in it. */
  readonly metricsToTry: Set<Entry>;
  /** What callers hear once the next storage call is done. */
  readonly results: DeferredResult[];
  /** The access token has run out, or the host fails: nothing is sent until some request succeeds. */
  isPaused: boolean;
  /** The record of the replay that is running. */
  replay: SyncListV2Activity | undefined;
  /** Something has happened: choose what goes out next, store, and let it leave. */
  processQueue(): void;
  /** A request stayed unanswered. */
  goOffline(): void;
  /** A change that nobody waits for has failed. */
  onReplayFailure(text: string, activity: AbstractActivity): void;
};

export type DeferredResult = {
  readonly settleCaller: () => void;
  /** It says that the change is kept, so storage must hold it. */
  readonly needsStorage: boolean;
};
