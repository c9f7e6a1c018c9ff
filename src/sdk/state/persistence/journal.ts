/**
 * Stores lists and activity queue in the same write, so that a kill can't separate them: first a snapshot, then changes
 * until they outgrow it.
 */
import type { KeyValueStorage } from '~/platform/interfaces';
import { isString } from '~/sdk/model/typeGuards';
import type { AbstractActivity } from '../../activities/activity';
import { parseJson } from '../../model/reading';
import type { ActivityQueueState } from '../activityQueue';
import { type IListState, initialListState } from '../list';
import { ListReader, serializeListChanges } from './listLines';

export type ActivitySerializer = {
  /** `JSON.stringify` with a cache for items, which rows and activities share. */
  toJson(value: unknown): string | undefined;
  serialize(activity: AbstractActivity): string;
  /** Throws if the JSON isn't an activity of a known class. Older versions stored several activities in one entry. */
  restore(json: string): readonly AbstractActivity[];
};

export type JournalState = { readonly list: IListState; readonly activityQueue: ActivityQueueState };

const KEY = 'listSdk.journal.';
const SNAPSHOT = '*';
const CHANGES = '~';
const OWNER = 'D';
/** A position in the queue and the activity there, or only the position if the activity was removed. */
const ACTIVITY = 'A';
/** The end of each record. Without it, the record was only partly written. */
const END = '.';
/**
 * If the changes are this many times as long as the last snapshot, write a new one. This limits what a start must read.
 */
const COMPACTION_FACTOR = 2;
const MIN_COMPACTION_SIZE = 100_000;
/** A start reads each record separately. After one with more records, the next change replaces them by a snapshot. */
const MAX_RECORDS_AT_START = 50;

const emptyState: JournalState = { list: initialListState, activityQueue: { queue: [] } };

export class Journal {
  private saved = emptyState;
  private readonly savedActivities = new Set<AbstractActivity>();
  /** Activities that have changed since they were last stored. */
  private readonly changed = new Set<AbstractActivity>();
  private keys: string[] = [];
  private lastNumber = 0;
  private snapshotSize = 0;
  private sizeSinceSnapshot = 0;
  private isRestored = false;
  private running: Promise<unknown> = Promise.resolve();

  constructor(
    private readonly storage: KeyValueStorage,
    private readonly activities: ActivitySerializer,
    /** Called with the number of unreadable lines. The others are restored. */
    private readonly onUnreadableLines: (count: number) => void,
  ) {}

  async restore(): Promise<JournalState> {
    const numbers = (await this.storage.keys())
      .filter((key) => key.startsWith(KEY))
      .map((key) => Number(key.slice(KEY.length)))
      .sort((one, other) => one - other);
    this.keys = numbers.map((number) => KEY + number);
    this.lastNumber = numbers.at(-1) ?? 0;
    let records: string[] = [];
    let outdated = 0;
    for (const [index, record] of (await Promise.all(this.keys.map((key) => this.storage.get(key)))).entries()) {
      if (!record?.endsWith(`\n${END}`)) continue;
      const isSnapshot = record.startsWith(SNAPSHOT);
      if (isSnapshot) outdated = index;
      records = isSnapshot ? [record] : [...records, record];
      this.snapshotSize = isSnapshot ? record.length : this.snapshotSize;
      this.sizeSinceSnapshot = isSnapshot ? 0 : this.sizeSinceSnapshot + record.length;
    }
    if (records.length > MAX_RECORDS_AT_START) this.sizeSinceSnapshot = Number.POSITIVE_INFINITY;
    // Left over if the app was killed before it could remove them.
    this.removeKeys(this.keys.splice(0, outdated));
    this.saved = this.read(records);
    this.isRestored = true;
    return this.saved;
  }

  hasUnsavedChanges({ list }: JournalState): boolean {
    return !isEqualExceptRefreshTime(this.saved.list, list);
  }

  /**
   * Writes all changes in one storage call, after any call in flight. Of the queue, it checks only the activities that
   * `takeUnsaved` returns. If only `lastRefresh` has changed, as after every poll, it waits for the next call, unless
   * `shouldSaveRefreshTime` is set.
   */
  save(
    getState: () => JournalState,
    takeUnsaved: () => readonly AbstractActivity[],
    shouldSaveRefreshTime = false,
  ): Promise<void> {
    const saving = this.running.then(() => {
      for (const activity of takeUnsaved()) this.changed.add(activity);
      const next = getState();
      // Write a snapshot: the former customer's data must not stay in storage.
      const hasOwnerChanged = next.activityQueue.directedId !== this.saved.activityQueue.directedId;
      return this.write(next, shouldSaveRefreshTime, hasOwnerChanged);
    });
    this.running = saving.catch(() => undefined);
    return saving;
  }

  private async write(next: JournalState, shouldSaveRefreshTime: boolean, isSnapshot: boolean): Promise<void> {
    if (!this.isRestored) throw new Error('Storage could not be read, so it must not be overwritten');
    const { queue, directedId } = next.activityQueue;
    const previous = isSnapshot ? emptyState : this.saved;
    const lines = serializeListChanges(previous.list, next.list, this.activities.toJson);
    if (directedId !== previous.activityQueue.directedId) lines.push(OWNER + JSON.stringify(directedId));
    const [toStore, toRemove] = partition(isSnapshot ? queue : [...this.changed], shouldStore);
    // Write removals first: a replacement can have the same position.
    const gone = isSnapshot ? [] : toRemove.filter((activity) => this.savedActivities.has(activity));
    for (const { position } of gone) lines.push(ACTIVITY + position);
    for (const activity of toStore)
      lines.push(`${ACTIVITY}${activity.position} ${this.activities.serialize(activity)}`);
    const hasNewRefreshTime = previous.list.lastRefresh !== next.list.lastRefresh;
    const isOnlyRefreshTime =
      lines.length === 1 && hasNewRefreshTime && isEqualExceptRefreshTime(previous.list, next.list);
    // Any changed activities are reads, which are not stored.
    if (isOnlyRefreshTime && !shouldSaveRefreshTime) return this.changed.clear();
    const size = lines.reduce((sum, line) => sum + line.length, this.sizeSinceSnapshot);
    const isLong = size > Math.max(COMPACTION_FACTOR * this.snapshotSize, MIN_COMPACTION_SIZE);
    if (isLong && lines.length > 0 && !isSnapshot) {
      // If storage has no space for the snapshot, the next attempt writes only the changes.
      this.sizeSinceSnapshot = 0;
      return this.write(next, shouldSaveRefreshTime, true);
    }
    if (lines.length > 0) await this.append(isSnapshot, lines);
    this.saved = next;
    this.changed.clear();
    if (isSnapshot) this.savedActivities.clear();
    for (const activity of toStore) this.savedActivities.add(activity);
    for (const activity of toRemove) this.savedActivities.delete(activity);
  }

  private async append(isSnapshot: boolean, lines: readonly string[]) {
    const record = [isSnapshot ? SNAPSHOT : CHANGES, ...lines, END].join('\n');
    const key = KEY + (this.lastNumber + 1);
    await this.storage.set(key, record);
    this.lastNumber += 1;
    const outdated = isSnapshot ? this.keys : [];
    this.keys = isSnapshot ? [key] : [...this.keys, key];
    this.snapshotSize = isSnapshot ? record.length : this.snapshotSize;
    this.sizeSinceSnapshot = isSnapshot ? 0 : this.sizeSinceSnapshot + record.length;
    this.removeKeys(outdated);
  }

  /** Ignoring an error is safe: the newer snapshot replaces these records, and the next start removes them. */
  private removeKeys(outdated: readonly string[]) {
    for (const key of outdated) this.storage.remove(key).catch(() => undefined);
  }

  private read(records: readonly string[]): JournalState {
    const lists = new ListReader();
    const activityJson = new Map<number, string>();
    let directedId: string | undefined;
    let unreadable = 0;
    for (const line of records.flatMap((record) => record.split('\n').slice(1, -1))) {
      const kind = line.charAt(0);
      if (kind === ACTIVITY) {
        const [position = ''] = line.slice(1).split(' ', 1);
        const json = line.slice(position.length + 2);
        if (json) activityJson.set(Number(position), json);
        else activityJson.delete(Number(position));
        continue;
      }
      const value = parseJson(line.slice(1));
      if (kind === OWNER && isString(value)) directedId = value;
      else if (!lists.read(kind, value)) unreadable += 1;
    }
    const queue = [...activityJson]
      .sort(([one], [other]) => one - other)
      .flatMap(([position, json]) => {
        const activities = this.readActivity(position, json);
        if (activities.length === 0) unreadable += 1;
        return activities;
      });
    if (unreadable > 0) this.onUnreadableLines(unreadable);
    return { list: lists.finish(), activityQueue: { queue, directedId } };
  }

  private readActivity(position: number, json: string): readonly AbstractActivity[] {
    try {
      const activities = this.activities.restore(json);
      for (const [index, activity] of activities.entries()) {
        activity.position = position + index / activities.length;
        this.savedActivities.add(activity);
      }
      return activities;
    } catch {
      return [];
    }
  }
}

const isEqualExceptRefreshTime = (previous: IListState, next: IListState) =>
  previous.allLists === next.allLists &&
  previous.currentListId === next.currentListId &&
  previous.eTagContext === next.eTagContext;

/**
 * Whether the activity is stored. Reads aren't, and neither are settled changes, unless their event is still pending.
 */
const shouldStore = (activity: AbstractActivity) =>
  (activity.isQueued || activity.hasUnrecordedEvent) && activity.staysQueued();

function partition<T>(entries: readonly T[], isFirst: (entry: T) => boolean): [T[], T[]] {
  return [entries.filter(isFirst), entries.filter((entry) => !isFirst(entry))];
}
