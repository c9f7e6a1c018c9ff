/** The changes that are not settled yet and the reads that have not finished, indexed by item and list. */
import { ActivityType } from '~/sdk/model/activityType';
import { type AbstractActivity, ItemWriteActivity } from '../activities/activity';
import { ActivityLifeCycleStatus as Status } from '../activities/lifeCycle';

export type Caller = { resolve(result: unknown): void; reject(error: Error): void };

export type Entry = {
  readonly activity: AbstractActivity;
  /** Settles the caller's promise. `undefined` once settled, and after a restart. */
  caller?: Caller | undefined;
  /** What the caller gets offline, or if the change has to wait for a pause. */
  readonly optimisticResult?: Promise<unknown> | undefined;
  /** In flight, or sent after the next storage write. */
  isInFlight: boolean;
  /** Number of requests sent for it since the start, without those at which the service itself failed. */
  attempts: number;
  /** The pause before it is sent or looked up again, after requests whose outcome is unknown. */
  backOff?: BackOff | undefined;
};

/** A pause after `failures` failures in a row. Create a new one each time: the timer of an ended pause still runs. */
export type BackOff = { readonly failures: number; isActive: boolean };

export const createEntry = (
  activity: AbstractActivity,
  caller?: Caller,
  more: Partial<Pick<Entry, 'optimisticResult' | 'attempts'>> = {},
): Entry => ({ activity, caller, isInFlight: false, attempts: 0, ...more });

export const isItemWrite = (activity: AbstractActivity): activity is ItemWriteActivity =>
  activity instanceof ItemWriteActivity;

const readTypes: ReadonlySet<ActivityType> = new Set([
  ActivityType.READ_LIST_DATA,
  ActivityType.READ_LIST_DATA_SHARING,
  ActivityType.GET_CSRF_TOKEN,
]);
export const isRead = ({ activityType }: AbstractActivity) => readTypes.has(activityType);
export const isMetric = ({ activityType }: AbstractActivity) => activityType === ActivityType.METRIC;
/** Changes of lists, of their links and collaborators, and of store subscriptions. */
export const isListWrite = (activity: AbstractActivity) =>
  !isItemWrite(activity) && !isRead(activity) && !isMetric(activity);

export const isItemCreation = (activity: AbstractActivity) =>
  isItemWrite(activity) && activity.getNewItems().length > 0;

/** Whether it was sent, but the response is missing or unclear, or shows that another device was faster. */
export const isOutcomeUnknown = ({ activity, isInFlight }: Entry) =>
  !isInFlight && activity.activityLifeCycle >= Status.REMOTE_EFFECT;

const none: readonly Entry[] = [];
type Index = Map<string, Entry[]>;

export class ActivityQueue {
  private readonly all: Entry[] = [];
  private readonly listWritesOnly: Entry[] = [];
  private readonly byItem: Index = new Map();
  private readonly byList: Index = new Map();
  /** Never reused: storage identifies settled activities by position, too. */
  private lastPosition = 0;
  /** Entries with a waiting caller. */
  readonly awaited = new Set<Entry>();
  readonly inFlight = new Set<Entry>();
  /** Activities that have changed since they were last stored. */
  readonly unsaved = new Set<AbstractActivity>();

  /** Oldest first, like every array here. */
  get entries(): readonly Entry[] {
    return this.all;
  }
  get listWrites(): readonly Entry[] {
    return this.listWritesOnly;
  }
  forItem(itemId: string): readonly Entry[] {
    return this.byItem.get(itemId) ?? none;
  }
  /** Changes of this list and of its items. */
  forList(listId: string): readonly Entry[] {
    return this.byList.get(listId) ?? none;
  }

  /** Adds the entry at the end, or in the place of the entry that it replaces. */
  add(entry: Entry, position = Math.floor(this.lastPosition) + 1) {
    entry.activity.position = position;
    entry.activity.isQueued = true;
    this.lastPosition = Math.max(this.lastPosition, position);
    insert(this.all, entry);
    this.index(entry);
    if (entry.caller) this.awaited.add(entry);
    this.unsaved.add(entry.activity);
  }

  remove(entry: Entry) {
    if (!entry.activity.isQueued) return;
    entry.activity.isQueued = false;
    drop(this.all, entry);
    this.unindex(entry);
    this.awaited.delete(entry);
    this.inFlight.delete(entry);
    this.unsaved.add(entry.activity);
  }

  /**
   * Runs `change` and updates the index. Use it for every change of a queued activity: its item or list id may be new.
   */
  change<T>(entry: Entry, change: () => T): T {
    this.unindex(entry);
    const result = change();
    this.index(entry);
    this.unsaved.add(entry.activity);
    return result;
  }

  private index(entry: Entry) {
    const { activity } = entry;
    if (isItemWrite(activity)) {
      for (const itemId of activity.getItemIds()) insertInto(this.byItem, itemId, entry);
      insertInto(this.byList, activity.getMergedListId(), entry);
    } else if (isListWrite(activity)) {
      insert(this.listWritesOnly, entry);
      insertInto(this.byList, activity.getListId(), entry);
    }
  }

  private unindex(entry: Entry) {
    const { activity } = entry;
    if (isItemWrite(activity)) {
      for (const itemId of activity.getItemIds()) dropFrom(this.byItem, itemId, entry);
      dropFrom(this.byList, activity.getMergedListId(), entry);
    } else if (isListWrite(activity)) {
      drop(this.listWritesOnly, entry);
      dropFrom(this.byList, activity.getListId(), entry);
    }
  }
}

/** Later changes that only make sense together with this one. */
export const findDependents = (queue: ActivityQueue, earlier: ItemWriteActivity): readonly Entry[] =>
  queue
    .forList(earlier.getMergedListId())
    .filter(
      ({ activity }) => isItemWrite(activity) && activity.position > earlier.position && activity.dependsOn?.(earlier),
    );

/** Changes of the item or list that this activity creates. */
export function findFollowUps(queue: ActivityQueue, activity: AbstractActivity): Entry[] {
  if (isItemWrite(activity) && !isItemCreation(activity)) return [];
  if (!isItemWrite(activity) && activity.getOperation() !== 'CREATE') return [];
  const found = isItemWrite(activity)
    ? activity.getItemIds().flatMap((itemId) => queue.forItem(itemId))
    : queue.forList(activity.getListId() ?? '');
  return found.filter((entry) => entry.activity !== activity);
}

function insert(entries: Entry[], entry: Entry) {
  let index = entries.length;
  while (index > 0 && (entries[index - 1]?.activity.position ?? 0) > entry.activity.position) index--;
  entries.splice(index, 0, entry);
}

function drop(entries: Entry[], entry: Entry) {
  const index = entries.indexOf(entry);
  if (index >= 0) entries.splice(index, 1);
}

function insertInto(index: Index, key: string | undefined, entry: Entry) {
  if (key === undefined) return;
  const entries = index.get(key);
  if (entries) insert(entries, entry);
  else index.set(key, [entry]);
}

function dropFrom(index: Index, key: string | undefined, entry: Entry) {
  const entries = key === undefined ? undefined : index.get(key);
  if (!entries || key === undefined) return;
  drop(entries, entry);
  if (entries.length === 0) index.delete(key);
}
