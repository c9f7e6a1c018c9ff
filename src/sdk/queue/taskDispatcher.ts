/** Runs the activity queue. README.md explains its states and rules. */
import { catchAndLog } from '~/sdk/config/catchAndLog';
import type { SdkTools } from '~/sdk/config/tools';
import { STATUS } from '~/sdk/http/status';
import { EVENT } from '~/sdk/model/events';
import { persistActivityQueue } from '~/sdk/state/activityQueue';
import { storeCsrfTokens } from '~/sdk/state/csrf';
import { isListAction, resetStore } from '~/sdk/state/listActions';
import type { RootState } from '~/sdk/state/rootState';
import type { AbstractActivity, CallerResultOf, Dispatch } from '../activities/activity';
import { ActivityLifeCycleStatus as Status } from '../activities/lifeCycle';
import { SyncListV2Activity } from '../activities/syncList';
import { applyOptimistically } from './applyOptimistically';
import { ignoreReadsInFlight } from './chooseNext';
import { dispatchRebased } from './dispatchRebased';
import type { Engine } from './engine';
import { ACTIVITY_IGNORED } from './failure';
import { type CreateSave, createQueueProcessor } from './processQueue';
import { ActivityQueue, createEntry, isListWrite, isMetric, isRead } from './queue';
import { metricActivityAndPersistState, settleCaller } from './settle';

export type StateStore = { readonly dispatch: Dispatch; getState(): RootState };

export type DispatcherOptions = {
  goOffline(): void;
  /** Called if the rejection of a change may mean that its list is gone, and the state still has the list. */
  onListGone(): void;
  /** Called if a change without a waiting caller was finally rejected. */
  onReplayFailure(text: string, activity: AbstractActivity): void;
};

/** If only one change is rejected for its token, each success of another request would otherwise send it again at once. */
const MIN_RESUME_INTERVAL_MS = 10_000;

export class TaskDispatcher {
  private engine: Engine | undefined;
  private store: StateStore | undefined;
  private hasJustResumed = false;
  private idleListeners: (() => void)[] = [];

  constructor(
    private readonly tools: SdkTools,
    private readonly options: DispatcherOptions,
  ) {}

  /** Adopts a store together with the queue restored in it. */
  initialize(store: StateStore, createSave: CreateSave = (takeUnsaved) => async () => void takeUnsaved()) {
    if (this.engine) dropAll(this.engine);
    for (const result of this.engine?.results.splice(0) ?? []) result.settleCaller();
    this.endReplay();
    this.store = store;
    const engine = this.createEngine(store, createSave);
    this.engine = engine;
    for (const activity of store.getState().activityQueue.queue) {
      if (isRead(activity)) continue;
      if (activity.getStatus() === Status.INITIATED) applyOptimistically(engine, activity).catch(() => undefined);
      const entry = createEntry(activity);
      engine.queue.add(entry, activity.position || undefined);
      if (activity.getStatus() < Status.COMMITTED) continue;
      // Only its event is left to record. Adding it first has reserved its position.
      engine.queue.remove(entry);
      engine.unrecordedActivities.add(activity);
      activity.hasUnrecordedEvent = true;
    }
  }

  getStore(): StateStore {
    if (!this.store) throw new Error('The task dispatcher was used before the state store was injected');
    return this.store;
  }

  /** Resolves to the service's response or, offline, as soon as the change is stored. */
  execute<A extends AbstractActivity>(activity: A): Promise<CallerResultOf<A>>;
  async execute(activity: AbstractActivity): Promise<unknown> {
    const engine = this.getEngine();
    const isNew = activity.getStatus() < Status.OPTIMISTIC_COMMIT;
    const optimisticResult = isNew ? applyOptimistically(engine, activity) : undefined;
    return new Promise((resolve, reject) => {
      engine.queue.add(createEntry(activity, { resolve, reject }, { optimisticResult }));
      // A change that isn't kept for later fails if an earlier one is paused. So end the pauses.
      if (isListWrite(activity) && !activity.staysQueued()) this.endBackOff();
      else engine.processQueue();
    });
  }

  /**
   * Queues a change that accompanies another one and has no caller of its own. `onReplayFailure` gets its rejection.
   */
  enqueue(activity: AbstractActivity): void {
    const engine = this.getEngine();
    applyOptimistically(engine, activity).catch(() => undefined);
    engine.queue.add(createEntry(activity));
    engine.processQueue();
  }

  /** Sends everything that can be sent, then resolves. Resolves at once if a replay is already running. */
  async executeAll(): Promise<void> {
    const { engine } = this;
    if (!engine) return;
    engine.isPaused = false;
    engine.processQueue();
    if (engine.replay) return;
    engine.replay = new SyncListV2Activity(this.tools, EVENT.SYNC_ACTION_QUEUE_V2);
    for (const entry of engine.queue.entries)
      if (isMetric(entry.activity) && !entry.caller && !entry.isInFlight) engine.metricsToTry.add(entry);
    if (this.tools.isOnline()) {
      for (const activity of [...engine.unrecordedActivities]) void metricActivityAndPersistState(engine, activity);
    }
    await this.waitForReplay();
  }

  /** Resolves once no replay is running. */
  async waitForReplay(): Promise<void> {
    if (this.engine?.replay) await new Promise<void>((resolve) => this.idleListeners.push(resolve));
  }

  hasPendingChange(itemId: string): boolean {
    return (this.engine?.queue.forItem(itemId).length ?? 0) > 0;
  }

  /** Drops all changes. Their callers get "Activity_Ignored". */
  clearQueue() {
    if (!this.engine) return;
    dropAll(this.engine);
    this.engine.processQueue();
  }

  /** Call it after the SDK has gone offline. Settles the callers of pending changes, and marks all lists as stale. */
  onNetworkChange() {
    if (!this.tools.isOnline()) this.engine?.freshLists.clear();
    this.engine?.processQueue();
  }

  /**
   * Ends the pauses after failed requests and look-ups. Call it if the next try may do better, but not after each
   * success: a change that never succeeds would be sent again each time.
   */
  endBackOff() {
    const { engine } = this;
    if (!engine) return;
    for (const entry of engine.queue.entries) entry.backOff = undefined;
    engine.failedReads.clear();
    engine.processQueue();
  }

  /** Call it after each change that bypasses the activity queue: an older response would overwrite it. */
  ignoreReadsInFlight(listId: string) {
    if (this.engine) ignoreReadsInFlight(this.engine, listId);
  }

  /** Call it after each successful request: it shows that the access token is valid again. */
  onRequestSuccess() {
    if (!this.engine?.isPaused || this.hasJustResumed) return;
    this.hasJustResumed = true;
    this.tools.timers.set(() => {
      this.hasJustResumed = false;
    }, MIN_RESUME_INTERVAL_MS);
    void this.executeAll();
  }

  /** Directed id of the customer to whom the queue belongs. */
  getQueueOwner(): string | undefined {
    return this.store?.getState().activityQueue.directedId;
  }

  /**
   * Clears queue and lists when the customer changes: nothing may be shown to, or sent for, the next one. Adopts a
   * queue that has no owner yet.
   */
  changeOwner(directedId: string) {
    const { engine } = this;
    if (!engine || directedId === this.getQueueOwner()) return;
    if (this.getQueueOwner() !== undefined) {
      this.clearQueue();
      engine.freshLists.clear();
      engine.failedReads.clear();
      engine.dispatch(resetStore());
      engine.dispatch(storeCsrfTokens([]));
    }
    engine.isPaused = false;
    this.publish(engine, directedId);
    engine.processQueue();
  }

  private getEngine(): Engine {
    this.getStore();
    if (!this.engine) throw new Error('The task dispatcher has no queue');
    return this.engine;
  }

  private publish(engine: Engine, directedId = this.getQueueOwner()) {
    const queue = [...engine.unrecordedActivities, ...engine.queue.entries.map(({ activity }) => activity)];
    engine.dispatch(persistActivityQueue(queue, directedId));
  }

  private createEngine({ dispatch, getState }: StateStore, createSave: CreateSave): Engine {
    const { tools, options } = this;
    const engine: Engine = {
      tools,
      queue: new ActivityQueue(),
      getState,
      dispatch,
      dispatchRebased: (action) => (isListAction(action) ? dispatchRebased(engine, action) : dispatch(action)),
      freshLists: new Set(),
      unreadItems: new Set(),
      listVersions: new Map(),
      failedReads: new Map(),
      unrecordedActivities: new Set(),
      metricsToTry: new Set(),
      results: [],
      isPaused: false,
      replay: undefined,
      // An engine whose store was replaced must not write any more.
      processQueue: () => void (this.engine === engine && processQueue()),
      goOffline: options.goOffline,
      onListGone: catchAndLog(options.onListGone),
      onReplayFailure: catchAndLog(options.onReplayFailure),
    };
    const save = createSave(() => this.takeUnsaved(engine));
    const processQueue = createQueueProcessor(engine, save, () => this.onIdle(engine));
    return engine;
  }

  private takeUnsaved(engine: Engine): readonly AbstractActivity[] {
    const { unsaved } = engine.queue;
    const changed = [...unsaved];
    unsaved.clear();
    if (changed.length > 0) this.publish(engine);
    return changed;
  }

  private onIdle(engine: Engine) {
    const { replay } = engine;
    engine.replay = undefined;
    // Record only replays that had something to do.
    if (replay?.getStatus() === Status.REMOTE_EFFECT) {
      if (!this.tools.isOnline()) replay.error ??= new Error(STATUS.NETWORK_FAILURE.text);
      replay.metric(engine.dispatch, engine.getState).catch(() => undefined);
    }
    if (this.engine === engine) this.endReplay();
  }

  private endReplay() {
    for (const listener of this.idleListeners.splice(0)) listener();
  }
}

function dropAll(engine: Engine) {
  for (const entry of [...engine.queue.entries]) {
    engine.queue.remove(entry);
    settleCaller(engine, entry, ({ reject }) => reject(new Error(ACTIVITY_IGNORED)));
  }
  for (const activity of engine.unrecordedActivities) {
    activity.hasUnrecordedEvent = false;
    engine.queue.unsaved.add(activity);
  }
  engine.unrecordedActivities.clear();
}
