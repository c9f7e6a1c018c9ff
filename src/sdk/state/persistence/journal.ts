/**
 * Lists and queue in storage. Both share each storage call, so that a kill never tears them apart: first everything, then
 * what changed, until that has grown too long.
 */
import type { KeyValueStorage } from '~/platform/ports';
import type { AbstractActivity } from '../../activities/engine/activity';
import { parseJson } from '../../model/reading';
import { isText } from '../../model/shapes';
import type { ActivityQueueState } from '../activityQueue';
import { type IListState, initialListState } from '../list';
import { ListReader, writeLists } from './listLines';

export type ActivityTexts = {
  /** `JSON.stringify`, by which rows and activities share the texts of items. */
  toText(value: unknown): string | undefined;
  serialize(activity: AbstractActivity): string;
  /** Fails where the text is no activity that we know. */
  restore(text: string): readonly AbstractActivity[];
};

export type Kept = { readonly list: IListState; readonly activityQueue: ActivityQueueState };

const KEY = 'listSdk.journal.';
const WHOLE = '*';
const CHANGES = '~';
const OWNER = 'D';
/** A place in the queue, and the activity that stands there; nothing behind the place where it is gone. */
const ACTIVITY = 'A';
/** Ends every record: one without it was never completely written. */
const END = '.';
/** Everything is written anew when the changes since then are this many times as long: a start reads no more than that. */
const GROWTH = 2;
const SMALLEST_WHOLE = 100_000;

const nothing: Kept = { list: initialListState, activityQueue: { queue: [] } };

export class Journal {
  private kept = nothing;
  private readonly keptActivities = new Set<AbstractActivity>();
  /** Activities that storage does not hold as they now are. */
  private readonly changed = new Set<AbstractActivity>();
  private keys: string[] = [];
  private lastNumber = 0;
  private wholeSize = 0;
  private sizeSinceWhole = 0;
  private isRestored = false;
  private running: Promise<unknown> = Promise.resolve();

  constructor(
    private readonly storage: KeyValueStorage,
    private readonly activities: ActivityTexts,
    /** Told how many lines could not be read: each costs only what stood in it. */
    private readonly onUnreadable: (count: number) => void,
  ) {}

  async restore(): Promise<Kept> {
    const numbers = (await this.storage.keys())
      .filter((key) => key.startsWith(KEY))
      .map((key) => Number(key.slice(KEY.length)))
      .sort((one, other) => one - other);
    this.keys = numbers.map((number) => KEY + number);
    this.lastNumber = numbers.at(-1) ?? 0;
    let records: string[] = [];
    let overtaken = 0;
    for (const [index, record] of (await Promise.all(this.keys.map((key) => this.storage.get(key)))).entries()) {
      if (!record?.endsWith(`\n${END}`)) continue;
      const isWhole = record.startsWith(WHOLE);
      if (isWhole) overtaken = index;
      records = isWhole ? [record] : [...records, record];
      this.wholeSize = isWhole ? record.length : this.wholeSize;
      this.sizeSinceWhole = isWhole ? 0 : this.sizeSinceWhole + record.length;
    }
    // A kill may have come before they were gone.
    this.forget(this.keys.splice(0, overtaken));
    this.kept = this.read(records);
    this.isRestored = true;
    return this.kept;
  }

  isBehind({ list }: Kept): boolean {
    return !isSameButForTime(this.kept.list, list);
  }

  /**
   * One storage call for all that differs from what storage holds. Of the queue, only the activities that `takeChanges`
   * names are looked at. A call beside a running one comes after it. Where the lists were only found unchanged, that
   * waits for the next call, unless everything is wanted: the poller finds it every ten seconds.
   */
  save(getState: () => Kept, takeChanges: () => readonly AbstractActivity[], isEverything = false): Promise<void> {
    const saving = this.running.then(() => {
      for (const activity of takeChanges()) this.changed.add(activity);
      const next = getState();
      // What one customer had here may not stay readable for the next.
      const isOwnerNew = next.activityQueue.directedId !== this.kept.activityQueue.directedId;
      return this.write(next, isEverything, isOwnerNew);
    });
    this.running = saving.catch(() => undefined);
    return saving;
  }

  private async write(next: Kept, isEverything: boolean, isWhole: boolean): Promise<void> {
    if (!this.isRestored) throw new Error('Storage could not be read: what it holds must not be overwritten');
    const { queue, directedId } = next.activityQueue;
    const held = isWhole ? nothing : this.kept;
    const lines = writeLists(held.list, next.list, this.activities.toText);
    if (directedId !== held.activityQueue.directedId) lines.push(OWNER + JSON.stringify(directedId));
    const [staying, leaving] = partition(isWhole ? queue : [...this.changed], isKept);
    // First what is gone: its place may be taken by what stands in for it.
    const gone = isWhole ? [] : leaving.filter((activity) => this.keptActivities.has(activity));
    for (const { place } of gone) lines.push(ACTIVITY + place);
    for (const activity of staying) lines.push(`${ACTIVITY}${activity.place} ${this.activities.serialize(activity)}`);
    const isTimeNew = held.list.lastRefresh !== next.list.lastRefresh;
    const isOnlyTime = lines.length === 1 && isTimeNew && isSameButForTime(held.list, next.list);
    // Only reads have changed besides, which are not kept.
    if (isOnlyTime && !isEverything) return this.changed.clear();
    const size = lines.reduce((sum, line) => sum + line.length, this.sizeSinceWhole);
    const isLong = size > Math.max(GROWTH * this.wholeSize, SMALLEST_WHOLE);
    if (isLong && !isWhole) return this.write(next, isEverything, true);
    if (lines.length > 0) await this.append(isWhole, lines);
    this.kept = next;
    this.changed.clear();
    if (isWhole) this.keptActivities.clear();
    for (const activity of staying) this.keptActivities.add(activity);
    for (const activity of leaving) this.keptActivities.delete(activity);
  }

  private async append(isWhole: boolean, lines: readonly string[]) {
    const text = [isWhole ? WHOLE : CHANGES, ...lines, END].join('\n');
    const key = KEY + (this.lastNumber + 1);
    await this.storage.set(key, text);
    this.lastNumber += 1;
    const overtaken = isWhole ? this.keys : [];
    this.keys = isWhole ? [key] : [...this.keys, key];
    this.wholeSize = isWhole ? text.length : this.wholeSize;
    this.sizeSinceWhole = isWhole ? 0 : this.sizeSinceWhole + text.length;
    this.forget(overtaken);
  }

  /** Left over, they change nothing: everything written since then counts before them. The next start tries again. */
  private forget(overtaken: readonly string[]) {
    for (const key of overtaken) this.storage.remove(key).catch(() => undefined);
  }

  private read(records: readonly string[]): Kept {
    const lists = new ListReader();
    const texts = new Map<number, string>();
    let directedId: string | undefined;
    let unreadable = 0;
    for (const line of records.flatMap((record) => record.split('\n').slice(1, -1))) {
      const kind = line.charAt(0);
      if (kind === ACTIVITY) {
        const [place = ''] = line.slice(1).split(' ', 1);
        const text = line.slice(place.length + 2);
        if (text) texts.set(Number(place), text);
        else texts.delete(Number(place));
        continue;
      }
      const value = parseJson(line.slice(1));
      if (kind === OWNER && isText(value)) directedId = value;
      else if (!lists.read(kind, value)) unreadable += 1;
    }
    const queue = [...texts]
      .sort(([one], [other]) => one - other)
      .flatMap(([place, text]) => {
        const activities = this.readActivity(place, text);
        if (activities.length === 0) unreadable += 1;
        return activities;
      });
    if (unreadable > 0) this.onUnreadable(unreadable);
    return { list: lists.finish(), activityQueue: { queue, directedId } };
  }

  private readActivity(place: number, text: string): readonly AbstractActivity[] {
    try {
      const activities = this.activities.restore(text);
      for (const [index, activity] of activities.entries()) {
        activity.place = place + index / activities.length;
        this.keptActivities.add(activity);
      }
      return activities;
    } catch {
      return [];
    }
  }
}

const isSameButForTime = (held: IListState, next: IListState) =>
  held.allLists === next.allLists && held.currentListId === next.currentListId && held.eTagContext === next.eTagContext;

/** Reads are never taken up again. What is settled leaves, unless its event still waits. */
const isKept = (activity: AbstractActivity) => activity.isQueued && activity.outlivesItsCaller();

function partition<T>(entries: readonly T[], isFirst: (entry: T) => boolean): [T[], T[]] {
  return [entries.filter(isFirst), entries.filter((entry) => !isFirst(entry))];
}
