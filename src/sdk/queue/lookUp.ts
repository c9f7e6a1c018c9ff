/** Reads a list, or all list headers, before a change is sent: its outcome is unknown, or its version may be old. */
import type { SdkTools } from '~/sdk/config/tools';
import { STATUS } from '~/sdk/http/status';
import { ActivityType } from '~/sdk/model/activityType';
import { itemAttributesToProject } from '~/sdk/model/itemAttributes';
import { type IFullList, type ListContainer, SHARE_TYPE_SHARED_LIST } from '~/sdk/model/lists';
import { fetchListItemsByListIdComplete } from '~/sdk/state/listActions';
import { keepUnrequestedData } from '~/sdk/state/listMerges';
import { AbstractActivity, type Dispatch, type GetState, ListWriteActivity } from '../activities/activity';
import { GetListItemsActivity, GetListItemsByListIdActivity } from '../activities/items/reads/getListItems';
import { GetAllListItemsByIdV2Activity } from '../activities/items/reads/getListItemsV2';
import { GetListsV2Activity } from '../activities/lists/getLists';
import type { Engine } from './engine';
import { blocksAllRequests, classifyError, type Failure } from './failure';
import { type BackOff, isItemWrite, isOutcomeUnknown } from './queue';
import { rebaseOntoListInfo } from './rebase';
import { markPending, reconcileWithLists } from './reconcile';

const EVENT_NAME = 'Get_list_items';
const FIRST_RETRY_DELAY_MS = 5_000;
const MAX_RETRY_DELAY_MS = 60_000;
/**
 * After this many rejections the list is treated as gone: the changes are sent, and the service decides. Without a
 * look-up they may duplicate an item or overwrite a newer value, so that must not happen before minutes have passed.
 */
const MAX_REJECTIONS = 10;
/** The same limit for all failures, also those of the service itself. With the pauses, it is reached after an hour. */
const MAX_FAILURES = 60;

/**
 * Starts the pause before the next try. Without it, a change that never succeeds would be sent many times a second while
 * other requests succeed. `failures` is the number of failures in a row, from 1.
 */
export function startBackOff({ tools, processQueue }: Engine, failures: number): BackOff {
  const backOff = { failures, isActive: true };
  const end = () => {
    backOff.isActive = false;
    processQueue();
  };
  tools.timers.set(end, Math.min(FIRST_RETRY_DELAY_MS * 2 ** (failures - 1), MAX_RETRY_DELAY_MS));
  return backOff;
}

const ALL_LISTS = 'all lists';

/** What to read to find out whether this change was carried out. `undefined` if it can simply be repeated. */
export function getLookUpKey(activity: AbstractActivity): string | undefined {
  if (isItemWrite(activity)) return activity.getMergedListId();
  if (!(activity instanceof ListWriteActivity)) return undefined;
  return activity.getOperation() === 'CLEAR' ? activity.getListId() : ALL_LISTS;
}

/** `remoteEffect` resolves to a function that applies the response. */
export class LookUpActivity extends AbstractActivity<() => void, void> {
  constructor(
    tools: SdkTools,
    private readonly engine: Engine,
    /** A list id, or `ALL_LISTS`. */
    readonly key: string,
    service: 'v1' | 'v2',
  ) {
    const spec = { className: 'LookUpActivity', operation: 'GET', activityType: ActivityType.READ_LIST_DATA, service };
    super(tools, spec, { eventName: EVENT_NAME });
  }

  async remoteEffect(_dispatch: Dispatch, getState: GetState) {
    if (this.key === ALL_LISTS) {
      const lists = await this.readListContainers();
      return () => {
        reconcileWithLists(this.engine, lists);
        // Changes sent again need the new versions. The state doesn't take this response: it may lack shared lists.
        for (const { listInfo } of lists.values()) rebaseOntoListInfo(this.engine, listInfo);
      };
    }
    const list = await this.readList(getState);
    // The service has merged the list into another one. Treat it as gone: otherwise it would stay stale, and be read again
    // without a pause.
    if (list.listInfo.listId !== this.key) throw new Error(STATUS.INPUT_FAILURE.text);
    return () => {
      const cached = getState().list.allLists.get(this.key);
      this.engine.dispatchRebased(
        fetchListItemsByListIdComplete(cached ? keepUnrequestedData(list, cached) : list, true, false, true),
      );
    };
  }

  async commit(applyResult: () => void) {
    this.engine.failedReads.delete(this.key);
    applyResult();
  }

  override async metric() {}

  override getListId() {
    return this.key === ALL_LISTS ? undefined : this.key;
  }

  override staysQueued() {
    return false;
  }

  private readListContainers(): Promise<ReadonlyMap<string, ListContainer>> {
    const Read = this.getService() === 'v1' ? GetListItemsActivity : GetListsV2Activity;
    return new Read(this.tools, EVENT_NAME).remoteEffect();
  }

  private readList(getState: GetState): Promise<IFullList> {
    const { tools, key } = this;
    if (this.getService() === 'v2') {
      // Without categories, new items of others would stand in the wrong section until the next poll.
      const body = { itemAttributesToProject, itemAttributesToAggregate: [{ type: 'categorization' }] };
      const read = new GetAllListItemsByIdV2Activity(
        tools,
        key,
        EVENT_NAME,
        false,
        null,
        null,
        null,
        body,
        'GetAllListItemsByIdV2Activity',
      );
      return read.remoteEffect();
    }
    const read = (isSharedList: boolean) => {
      const query = isSharedList ? { isSharedList } : undefined;
      return new GetListItemsByListIdActivity(tools, key, EVENT_NAME, null, null, null, query).remoteEffect();
    };
    const cached = getState().list.allLists.get(key);
    if (cached) return read(cached.listInfo.shareType === SHARE_TYPE_SHARED_LIST);
    // The state doesn't have the list, so we don't know whether it is shared: try both.
    return read(false).catch((error: Error) => {
      if (classifyError(error).kind !== 'gone') throw error;
      return read(true);
    });
  }
}

export function handleFailedLookUp(engine: Engine, { key }: LookUpActivity, failure: Failure) {
  const { queue, failedReads, freshLists } = engine;
  if (failure.kind === 'network') return engine.goOffline();
  if (blocksAllRequests(failure)) {
    engine.isPaused = true;
    return;
  }
  const previous = failedReads.get(key);
  const failures = (previous?.failures ?? 0) + 1;
  const rejections = (previous?.rejections ?? 0) + (failure.isServiceFailure ? 0 : 1);
  if (failure.kind !== 'gone' && failures < MAX_FAILURES && rejections < MAX_REJECTIONS) {
    failedReads.set(key, Object.assign(startBackOff(engine, failures), { rejections }));
    return;
  }
  failedReads.delete(key);
  freshLists.add(key);
  for (const entry of queue.entries) {
    if (isOutcomeUnknown(entry) && getLookUpKey(entry.activity) === key) markPending(engine, entry);
  }
}
