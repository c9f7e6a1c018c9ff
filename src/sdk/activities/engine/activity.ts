/**
 * The contract between the queue and what it carries. An activity knows one operation of the SDK: how it looks before
 * the service has answered, which request it sends, and what the answer or a refusal changes. When it may go, what lies
 * under it and what is stored is the dispatcher's business.
 *
 * A class needs a field list, a spec, `remoteEffect` and, where the state changes, `optimisticCommit`, `commit` and
 * `rollback`:
 *
 *     const fields = [
 *       ['listName', isString],
 *       ['eventName', isString],
 *       ['additionalBIParam', maybe(isRecord)],
 *       ['activityLifeCycle', maybe(isLifeCycleStatus)],
 *     ] as const;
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
 * Each field is stored from the property of its name; the class stands in `registerActivities`. Answers of the service are
 * dispatched as they came: the `dispatch` that an activity receives lays the waiting changes over them before they reach
 * the state.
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
  operation: string;
  activityType: ActivityType;
  /** Which interface of the list service it speaks: the queue looks things up there too. */
  service: 'v1' | 'v2';
};

/** The fields that every field list holds; storage gives null for those it lacks. */
export type BaseFields = {
  readonly eventName: string;
  readonly additionalBIParam?: EventProperties | null | undefined;
  readonly activityLifeCycle?: ActivityLifeCycleStatus | null | undefined;
};

/** What a look-up in the service says about a change that was perhaps carried out. */
export type ChangeOutcome =
  /** It was. `result` is what `remoteEffect` would have completed with. */
  | { readonly is: 'done'; readonly result: unknown }
  /** It was not: it waits again and is sent as if for the first time. */
  | { readonly is: 'pending' }
  /** It was not, and never can be: what it was to change is gone. */
  | { readonly is: 'impossible'; readonly reason: string };

/** What was read: whole lists for a change of items or a clear, list headers for other changes of lists. */
export type FetchedLists = {
  readonly lists: ReadonlyMap<string, ListContainer>;
  /** Whether the state or the queue knows this id already: then it is no unnoticed success of ours. */
  isKnown(id: string): boolean;
};

/** `Result` is what the service answers, `CallerResult` what the caller gets. */
export abstract class AbstractActivity<Result = unknown, CallerResult = unknown> {
  readonly className: string;
  readonly eventName: string;
  readonly additionalBIParam: EventProperties | null | undefined;
  activityLifeCycle: ActivityLifeCycleStatus;

  /** Where it stands in the queue, and under which number storage keeps it. The queue alone sets these two. */
  position = 0;
  isQueued = false;

  readonly activityType: ActivityType;
  readonly metricRecorder: SDKMetricEventRecorder;
  /** Why it was undone; its event then tells a failure. */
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

  /** Shows the change. What it dispatches before it first waits is shown at once. Completes with the answer offline. */
  async optimisticCommit(_dispatch: Dispatch, _getState: GetState): Promise<CallerResult | undefined> {
    return undefined;
  }

  async optimisticMetric(): Promise<void> {
    this.metricRecorder.recordOptimisticSuccess();
  }

  /** Sends the request, with the fields as they are when it is called. Fails with the service client's error. */
  abstract remoteEffect(dispatch: Dispatch, getState: GetState): Promise<Result>;

  /** Takes over the service's answer, all of it before it first waits. */
  abstract commit(result: Result, dispatch: Dispatch, getState: GetState): Promise<CallerResult>;

  /** Undoes what `optimisticCommit` showed, all of it before it first waits, and calls this one to keep the error. */
  async rollback(error: Error, _dispatch: Dispatch, _getState: GetState): Promise<unknown> {
    this.error = error;
    return undefined;
  }

  /** Records the event. Most classes only add their data to it, in `addEventData`. */
  async metric(_dispatch: Dispatch, getState: GetState): Promise<void> {
    const { metricRecorder, error } = this;
    this.addEventData(metricRecorder, getState());
    // Sent once more, the event is for the sinks that have not taken it: the operational count stands.
    const isFirst = metricRecorder.isSuccess === undefined;
    if (error) await metricRecorder.recordFailure(error.message, isFirst);
    else await metricRecorder.recordSuccess(isFirst);
  }

  /** How it ended, for its event: stored until the sinks have that. */
  serializeOutcome(): Fields {
    return { error: this.error?.message };
  }

  restoreOutcome({ error }: Fields): void {
    if (isString(error)) this.error = new Error(error);
    // It was counted when it ended.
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

  /** Which interface of the service it speaks. */
  getService(): 'v1' | 'v2' {
    return this.spec.service;
  }

  /**
   * The list that it reads or changes. A read without one reads all lists. A change without one, as of a store
   * subscription, waits for nothing but other changes without one.
   */
  getListId(): string | undefined {
    return undefined;
  }

  /**
   * Whether it is still to be done when its caller has heard that there is no network. What the caller then gives up, as
   * joining a list, must not happen later.
   */
  staysQueued(): boolean {
    return true;
  }

  /**
   * Asked when nobody knows whether the change was carried out. As it stands, the change is simply sent again: right for
   * what can be repeated without harm.
   */
  checkOutcome(_evidence: FetchedLists): ChangeOutcome {
    return { is: 'pending' };
  }
}

/** What a caller gets: the service's answer or, while there is no network, the optimistic one. */
export type CallerResultOf<A extends AbstractActivity> = Awaited<ReturnType<A['commit'] | A['optimisticCommit']>>;

/** Changes one or more items. Different items go side by side, changes of the same item one after the other. */
export abstract class ItemWriteActivity<Result = unknown, CallerResult = unknown> extends AbstractActivity<
  Result,
  CallerResult
> {
  abstract override getListId(): string;
  /** Key of the held list that shows the items; the service may merge several lists into it. */
  abstract getMergedListId(): string;
  abstract updateListId(listId: string): void;
  abstract getItemIds(): readonly string[];

  /** The temporary rows that a creation shows. */
  getNewItems(): readonly ListItem[] {
    return [];
  }

  /**
   * Puts this change on top of the item as it now stands without it: from here on that item lies under the change, for
   * its undo, its id and its version. Returns the item with the change, or `undefined` where the change takes it
   * away.
   */
  abstract rebaseOnto(item: ListItem): ListItem | undefined;

  /** Whether it only makes sense together with this earlier change: then it waits for it, and is undone with it. */
  dependsOn?(earlier: ItemWriteActivity): boolean;
}

/** Changes a list as a whole. It waits for all earlier changes of that list, and all later ones wait for it. */
export abstract class ListWriteActivity<Result = unknown, CallerResult = unknown> extends AbstractActivity<
  Result,
  CallerResult
> {
  abstract override getListId(): string;

  /**
   * Puts this change on top of the list as it now stands without it: from here on that list lies under the change, for
   * its undo, its id and its version. Returns the list's description with the change, or `undefined` where the change
   * takes the list away. A creation has nothing under it and returns what it is given.
   */
  abstract rebaseOntoList(list: IFullList): ListInfo | undefined;

  /** The same for one item of the list: only a clear changes items. */
  rebaseOnto(item: ListItem): ListItem {
    return item;
  }

  /** An item of the list is gone, or its creation was refused: the undo of a clear must not bring it back. */
  forgetItem(_itemId: string): void {}
}
