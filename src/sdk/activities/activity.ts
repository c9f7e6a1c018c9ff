/**
 * The contract between the activity queue and its activities. An activity knows one operation of the SDK: how it looks
 * before the service has responded, which request it sends, and what the response or a rejection changes in the state.
 * The dispatcher decides when it is sent, what its base is and what is stored: see `sdk/queue/README.md`.
 *
 * A class needs a field list, a spec, `remoteEffect`, `commit` and, if its change shows before the response,
 * `optimisticCommit` and `rollback`:
 *
 *     const fields = [['listName', isString], eventName, additionalBIParam, activityLifeCycle] as const;
 *
 *     export class MakeListActivity extends ListWriteActivity<ListContainer> {
 *       static getFields = () => fields;
 *       readonly listName: string;
 *
 *       constructor(tools: SdkTools, ...values: ValuesOf<typeof fields>) {
 *         const given = toNamedFields(values, fields);
 *         super(tools, { className: 'MakeListActivity', operation: 'CREATE', activityType, service: 'v2' }, given);
 *         this.listName = given.listName;
 *       }
 *
 * Each field is stored from the property of the same name. Add the class to `registerActivities`. Dispatch service data
 * unchanged: the `dispatch` that `commit` and `rollback` receive reapplies pending changes on top of it.
 */

import type { SdkTools } from '~/sdk/config/tools';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import type { ActivityType } from '~/sdk/model/activityType';
import type { EventProperties } from '~/sdk/model/callerContext';
import type { IFullList, ListContainer, ListInfo, ListItem } from '~/sdk/model/lists';
import { type Fields, isString } from '~/sdk/model/typeGuards';
import type { RootState } from '~/sdk/state/rootState';
import { ActivityLifeCycleStatus } from './lifeCycle';

export type Dispatch = (action: { readonly type: string }) => unknown;
export type GetState = () => RootState;

export type ActivitySpec = {
  /** The name under which it is stored. */
  className: string;
  /** For lists, the queue relies on 'CREATE', 'DELETE' and 'CLEAR'. */
  operation: string;
  activityType: ActivityType;
  /** The API of the list service that it uses. Look-ups on its behalf use the same one. */
  service: 'v1' | 'v2';
};

/** In every field list. `null` if storage lacks the field. */
export type BaseFields = {
  readonly eventName: string;
  readonly additionalBIParam?: EventProperties | null | undefined;
  readonly activityLifeCycle?: ActivityLifeCycleStatus | null | undefined;
};

/** What a look-up finds out about a change that the service may have carried out. */
export type ChangeOutcome =
  /** Carried out. `result` is what `remoteEffect` would have resolved to. */
  | { readonly is: 'done'; readonly result: unknown }
  /** Not carried out: it is pending again, and sent as if for the first time. */
  | { readonly is: 'pending' }
  /** Not carried out, and never can be: its target is gone. */
  | { readonly is: 'impossible'; readonly reason: string };

/** What a look-up has read: a whole list for item changes and clears, all list headers for other changes of lists. */
export type FetchedLists = {
  readonly lists: ReadonlyMap<string, ListContainer>;
  /** Whether the state or the queue already has this id. If not, one of our creations may have succeeded unnoticed. */
  isKnown(id: string): boolean;
};

/** `Result` is what `remoteEffect` resolves to, `CallerResult` what the caller gets. */
export abstract class AbstractActivity<Result = unknown, CallerResult = unknown> {
  readonly className: string;
  readonly eventName: string;
  readonly additionalBIParam: EventProperties | null | undefined;
  activityLifeCycle: ActivityLifeCycleStatus;

  /** Its place in the queue, and its key in storage. Only the dispatcher sets this field and the next three. */
  position = 0;
  isQueued = false;
  /** Whether it has settled, and only its event is left to record. */
  hasUnrecordedEvent = false;
  /** How often the service itself has failed at this change. Stored, so that the retries end even if the app restarts. */
  serviceFailures = 0;

  readonly activityType: ActivityType;
  readonly metricRecorder: SDKMetricEventRecorder;
  /** Why all or part of it was rolled back. If set, its event reports a failure. */
  error: Error | undefined;

  constructor(
    protected readonly tools: SdkTools,
    protected readonly spec: ActivitySpec,
    given: BaseFields,
  ) {
    this.className = spec.className;
    this.activityType = spec.activityType;
    this.eventName = given.eventName;
    this.additionalBIParam = given.additionalBIParam;
    this.activityLifeCycle = given.activityLifeCycle ?? ActivityLifeCycleStatus.INITIATED;
    this.metricRecorder = tools.metrics.start(given.eventName, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL);
  }

  /** Shows the change, dispatching before the first `await`. Resolves to what the caller gets offline. */
  async optimisticCommit(_dispatch: Dispatch, _getState: GetState): Promise<CallerResult | undefined> {
    return undefined;
  }

  async optimisticMetric(): Promise<void> {
    this.metricRecorder.recordOptimisticSuccess();
  }

  /** Sends the request, built from the current fields. Rejects with the service client's error. */
  abstract remoteEffect(dispatch: Dispatch, getState: GetState): Promise<Result>;

  /** Applies the service's response to the state, all of it before the first `await`. */
  abstract commit(result: Result, dispatch: Dispatch, getState: GetState): Promise<CallerResult>;

  /** Undoes `optimisticCommit`, all of it before the first `await`. Overrides must set `error`, too. */
  async rollback(error: Error, _dispatch: Dispatch, _getState: GetState): Promise<unknown> {
    this.error = error;
    return undefined;
  }

  /** Records the event. Most classes only override `addEventData`. */
  async metric(_dispatch: Dispatch, getState: GetState): Promise<void> {
    const { metricRecorder, error } = this;
    this.addEventData(metricRecorder, getState());
    // A retry is only for the sinks that have not accepted the event: the operational counter has counted it.
    const isFirst = metricRecorder.isSuccess === undefined;
    if (error) await metricRecorder.recordFailure(error.message, isFirst);
    else await metricRecorder.recordSuccess(isFirst);
  }

  /** The outcome that its event reports. Stored until the sinks have accepted the event. */
  serializeOutcome(): Fields {
    return { error: this.error?.message };
  }

  restoreOutcome({ error }: Fields): void {
    if (isString(error)) this.error = new Error(error);
    // Marks the event as counted, so that `metric` doesn't count it again.
    this.metricRecorder.isSuccess = this.error === undefined;
  }

  protected addEventData(_recorder: SDKMetricEventRecorder, _state: RootState): void {}

  setStatus(status: ActivityLifeCycleStatus): void {
    this.activityLifeCycle = status;
  }

  getStatus(): ActivityLifeCycleStatus {
    return this.activityLifeCycle;
  }

  getOperation(): string {
    return this.spec.operation;
  }

  getService(): 'v1' | 'v2' {
    return this.spec.service;
  }

  /**
   * The list that it reads or changes. `undefined` for a read of all lists. Changes without a list, such as store
   * subscriptions, wait only for each other.
   */
  getListId(): string | undefined {
    return undefined;
  }

  /**
   * Whether it stays queued after its caller was settled early: offline, or because it would have to wait for a pause.
   * Return `false` if the customer then sees an error: joining a list, for example, must not happen later without notice.
   */
  staysQueued(): boolean {
    return true;
  }

  /**
   * Called if the outcome is unknown. By default the change is sent again. Override it if a repetition would do harm.
   */
  checkOutcome(_evidence: FetchedLists): ChangeOutcome {
    return { is: 'pending' };
  }
}

/** What a caller gets: the result of `commit` or, offline, that of `optimisticCommit`. */
export type CallerResultOf<A extends AbstractActivity> = Awaited<ReturnType<A['commit'] | A['optimisticCommit']>>;

/** Changes one or more items. Changes to different items are sent in parallel, changes to the same item in order. */
export abstract class ItemWriteActivity<Result = unknown, CallerResult = unknown> extends AbstractActivity<
  Result,
  CallerResult
> {
  abstract override getListId(): string;
  /** Key of the cached list that shows the items: the service may merge several lists into it. */
  abstract getMergedListId(): string;
  abstract updateListId(listId: string): void;
  abstract getItemIds(): readonly string[];

  /** The temporary rows of a creation. */
  getNewItems(): readonly ListItem[] {
    return [];
  }

  /**
   * Reapplies this change to `item`, the current item without it. That item becomes the base of the change: it provides
   * id and version, and a rollback restores it. Returns the changed item, or `undefined` if the change removes it.
   */
  abstract rebaseOnto(item: ListItem): ListItem | undefined;

  /**
   * Whether it only makes sense together with this earlier change. It then waits for that one, and is rolled back with
   * it.
   */
  dependsOn?(earlier: ItemWriteActivity): boolean;
}

/** Changes a list as a whole. It waits for all earlier changes of that list, and all later ones wait for it. */
export abstract class ListWriteActivity<Result = unknown, CallerResult = unknown> extends AbstractActivity<
  Result,
  CallerResult
> {
  abstract override getListId(): string;

  /**
   * Reapplies this change to `list`, the current list without it. That list becomes the base of the change: it provides
   * id and version, and a rollback restores it. Returns the changed list header, or `undefined` if the change removes
   * the list. A creation has no base and returns the header unchanged.
   */
  abstract rebaseOntoList(list: IFullList): ListInfo | undefined;

  /** Does the same for one item of the list. Only a clear changes items. */
  rebaseOnto(item: ListItem): ListItem {
    return item;
  }

  /** Called if an item is gone or its creation was rejected: rolling back a clear must not restore it. */
  forgetItem(_itemId: string): void {}
}
