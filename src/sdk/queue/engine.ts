/** What the parts of the dispatcher share. */
import type { SdkTools } from '~/sdk/config/tools';
import type { AbstractActivity, Dispatch, GetState } from '../activities/activity';
import type { SyncListV2Activity } from '../activities/syncList';
import type { ActivityQueue, BackOff, Entry } from './queue';

export type Engine = {
  readonly tools: SdkTools;
  readonly queue: ActivityQueue;
  readonly getState: GetState;
  /** Passes the action straight to the store. */
  readonly dispatch: Dispatch;
  /** For service data: reapplies pending changes on top before it reaches the store. */
  readonly dispatchRebased: Dispatch;
  /**
   * Lists that were read whole since the start, the last time offline and their last clear. Versions in other lists may
   * be old.
   */
  readonly freshLists: Set<string>;
  /**
   * Ids of items that were created since the start and that no read has returned yet. They don't count as gone: the reads
   * may have been too early.
   */
  readonly unreadItems: Set<string>;
  /**
   * List versions from responses to list changes. The state gets them with the next read, but the next change needs
   * them now.
   */
  readonly listVersions: Map<string, number>;
  /**
   * Lists whose last look-ups failed, with the pause before the next one. `rejections` are the failures that were not the
   * service's own.
   */
  readonly failedReads: Map<string, BackOff & { readonly rejections: number }>;
  /** Settled activities whose event some sink has not accepted, oldest first. */
  readonly unrecordedActivities: Set<AbstractActivity>;
  /** Queued analytics events that the current replay has not tried yet. It tries each once. */
  readonly metricsToTry: Set<Entry>;
  /** Results that callers get after the next storage write. */
  readonly results: DeferredResult[];
  /** `true` if the access token has expired or the host fails: nothing is sent until a request succeeds. */
  isPaused: boolean;
  /** The running replay, for its event. */
  replay: SyncListV2Activity | undefined;
  /**
   * Chooses what to send, stores, and sends. Call it after each change of the queue or of anything that sending depends
   * on.
   */
  processQueue(): void;
  /** Called if a request had no response. */
  goOffline(): void;
  /** Called if the rejection of a change may mean that its list is gone, and the state still has the list. */
  onListGone(): void;
  /** Called if a change without a waiting caller has failed. */
  onReplayFailure(text: string, activity: AbstractActivity): void;
};

export type DeferredResult = {
  readonly settleCaller: () => void;
  /** Whether the result says that the change is saved. If so, settle the caller only after the storage write. */
  readonly needsStorage: boolean;
};
