import type { Clock, KeyValueStorage, TimerHandle, Timers } from '~/platform/ports';
import type { AbstractActivity } from '../../activities/engine/activity';
import { type Fields, isRecord } from '../../model/shapes';
import type { RootState } from '../rootState';
import { type ActivityTexts, Journal, type Kept } from './journal';
import { SliceRecord, type StoredSlice } from './sliceRecords';

export type PersistenceOptions = {
  readonly storage: KeyValueStorage;
  readonly clock: Clock;
  readonly timers: Timers;
  readonly activities: ActivityTexts;
  /** What becomes of each slice. Lists and queue share the journal, whatever is said of them here. */
  readonly stored: Readonly<Record<string, StoredSlice>>;
  onUnreadable(count: number): void;
};

type Source = { getState(): RootState };

const PAUSE = 1_000;
/** A storage that can't be read at the start may only be busy. */
const READ_ATTEMPTS = 3;

/** What was kept: the lists and the queue whole, of other slices the fields that replace the initial ones. */
export type Restored = Partial<Kept> & { readonly parts: Readonly<Record<string, object>> };

/** Keeps the chosen slices in the device's storage. */
export class Persistor {
  private readonly journal: Journal;
  private readonly records: readonly SliceRecord[];
  private source: Source | undefined;
  /** The other slices as storage holds them, as far as we know. */
  private readonly kept = new Map<SliceRecord, Fields>();
  private takeChanges: () => readonly AbstractActivity[] = () => [];
  private timer: TimerHandle | undefined;
  private isUrgent = false;

  constructor(private readonly options: PersistenceOptions) {
    const { storage, activities, onUnreadable, stored } = options;
    this.journal = new Journal(storage, activities, onUnreadable);
    this.records = Object.entries(stored).flatMap(([name, rules]) =>
      typeof rules === 'string' ? [] : new SliceRecord(options, name, rules),
    );
  }

  /** Whether what was kept is back in the state. */
  getState() {
    return { bootstrapped: this.source !== undefined };
  }

  /** What can't be read starts anew, and costs nothing else. */
  async restore(): Promise<Restored> {
    const journal = this.attempt(() => this.journal.restore());
    const parts: Record<string, object> = {};
    const readings = this.records.map(async (record) => {
      const part = await this.attempt(() => record.restore());
      if (part) parts[record.name] = part;
    });
    await Promise.all(readings);
    return { ...(await journal), parts };
  }

  /** From here on, what changes is written. */
  follow(source: Source) {
    this.source = source;
    for (const record of this.records) this.kept.set(record, sliceOf(source, record));
  }

  /** Call it after every action. */
  onChange() {
    const { source } = this;
    if (!source) return;
    const changed = this.records.filter((record) => this.kept.get(record) !== sliceOf(source, record));
    const isUrgent = changed.some(({ isOwn }) => isOwn);
    const isListNew = this.journal.isBehind(source.getState());
    if (changed.length === 0 && !isListNew) return;
    if (this.timer !== undefined && (this.isUrgent || !isUrgent)) return;
    const { timers } = this.options;
    timers.clear(this.timer);
    this.isUrgent = isUrgent;
    this.timer = timers.set(() => this.flush().catch(() => this.rest()), isUrgent ? 0 : PAUSE);
  }

  /** A storage that refuses is not asked again at once, whatever changes meanwhile. */
  private rest() {
    const { timers } = this.options;
    timers.clear(this.timer);
    this.isUrgent = true;
    this.timer = timers.set(() => {
      this.timer = undefined;
      this.onChange();
    }, PAUSE);
  }

  /** Writes at once all that is pending; fails with the storage's error. */
  async flush(): Promise<void> {
    const { source } = this;
    if (!source) return;
    this.options.timers.clear(this.timer);
    this.timer = undefined;
    this.isUrgent = false;
    const saves = this.records.map(async (record) => {
      const held = this.kept.get(record) ?? {};
      const next = sliceOf(source, record);
      if (record.differs(held, next)) await record.save(next);
      this.kept.set(record, next);
    });
    await Promise.all([...saves, this.journal.save(() => source.getState(), this.takeChanges, true)]);
  }

  /** Whoever owns the queue tells with each storage call which of its activities have changed. */
  connect(takeChanges: () => readonly AbstractActivity[]): () => Promise<void> {
    this.takeChanges = takeChanges;
    return () => this.saveLists();
  }

  private async saveLists(): Promise<void> {
    const { source } = this;
    if (source) await this.journal.save(() => source.getState(), this.takeChanges);
  }

  /** Another store has taken over the storage. */
  stop() {
    this.options.timers.clear(this.timer);
    this.source = undefined;
  }

  private async attempt<T>(read: () => Promise<T>): Promise<T | undefined> {
    for (let attempt = 1; attempt <= READ_ATTEMPTS; attempt++) {
      try {
        return await read();
      } catch {
        await new Promise<void>((resolve) => this.options.timers.set(resolve, PAUSE));
      }
    }
    return undefined;
  }
}

function sliceOf(source: Source, { name }: SliceRecord): Fields {
  const slice: unknown = Reflect.get(source.getState(), name);
  return isRecord(slice) ? slice : {};
}
