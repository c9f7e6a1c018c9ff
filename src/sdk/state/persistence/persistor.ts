import type { Clock, KeyValueStorage, TimerHandle, Timers } from '~/platform/interfaces';
import { type Fields, isRecord } from '~/sdk/model/typeGuards';
import type { AbstractActivity } from '../../activities/activity';
import type { RootState } from '../rootState';
import { type ActivitySerializer, Journal, type JournalState } from './journal';
import { SliceRecord, type StoredSlice } from './sliceRecords';

export type PersistenceOptions = {
  readonly storage: KeyValueStorage;
  readonly clock: Clock;
  readonly timers: Timers;
  readonly activities: ActivitySerializer;
  /** How each slice is stored. Lists and activity queue are always in the journal. */
  readonly stored: Readonly<Record<string, StoredSlice>>;
  onUnreadableLines(count: number): void;
};

type Source = { getState(): RootState };

const STORAGE_DELAY_MS = 1_000;
/** At start-up, storage may be busy: try again before you give up. */
const READ_ATTEMPTS = 3;

/**
 * The restored state: lists and activity queue as whole slices, of the others only the stored fields, which replace the
 * initial ones.
 */
export type RestoredState = Partial<JournalState> & { readonly partialSlices: Readonly<Record<string, object>> };

/** Saves the chosen slices in the device's storage. */
export class Persistor {
  private readonly journal: Journal;
  private readonly records: readonly SliceRecord[];
  private source: Source | undefined;
  /** The other slices as they were last saved. */
  private readonly saved = new Map<SliceRecord, Fields>();
  private takeUnsaved: () => readonly AbstractActivity[] = () => [];
  private timer: TimerHandle | undefined;
  private isUrgent = false;

  constructor(private readonly options: PersistenceOptions) {
    const { storage, activities, onUnreadableLines, stored } = options;
    this.journal = new Journal(storage, activities, onUnreadableLines);
    this.records = Object.entries(stored).flatMap(([name, rules]) =>
      typeof rules === 'string' ? [] : new SliceRecord(options, name, rules),
    );
  }

  /** `bootstrapped`: whether the stored data is in the state. */
  getState() {
    return { bootstrapped: this.source !== undefined };
  }

  /** Restores all slices. One that can't be read keeps its initial state. */
  async restore(): Promise<RestoredState> {
    const journal = this.attempt(() => this.journal.restore());
    const partialSlices: Record<string, object> = {};
    const readings = this.records.map(async (record) => {
      const part = await this.attempt(() => record.restore());
      if (part) partialSlices[record.name] = part;
    });
    await Promise.all(readings);
    return { ...(await journal), partialSlices };
  }

  /** Call it once the restored data is in the state. From then on, changes are saved. */
  startSaving(source: Source) {
    this.source = source;
    for (const record of this.records) this.saved.set(record, sliceOf(source, record));
  }

  /** Call it after every action. */
  onChange() {
    const { source } = this;
    if (!source) return;
    const changed = this.records.filter((record) => this.saved.get(record) !== sliceOf(source, record));
    const isUrgent = changed.some(({ isOwn }) => isOwn);
    const hasListChanged = this.journal.hasUnsavedChanges(source.getState());
    if (changed.length === 0 && !hasListChanged) return;
    if (this.timer !== undefined && (this.isUrgent || !isUrgent)) return;
    const { timers } = this.options;
    timers.clear(this.timer);
    this.isUrgent = isUrgent;
    this.timer = timers.set(() => this.flush().catch(() => this.retryLater()), isUrgent ? 0 : STORAGE_DELAY_MS);
  }

  /** Waits a second after a failed write, even if the state changes in the meantime. */
  private retryLater() {
    const { timers } = this.options;
    timers.clear(this.timer);
    this.isUrgent = true;
    this.timer = timers.set(() => {
      this.timer = undefined;
      this.onChange();
    }, STORAGE_DELAY_MS);
  }

  /** Writes all unsaved changes immediately. Rejects with the storage's error. */
  async flush(): Promise<void> {
    const { source } = this;
    if (!source) return;
    this.options.timers.clear(this.timer);
    this.timer = undefined;
    this.isUrgent = false;
    const saves = this.records.map(async (record) => {
      const previous = this.saved.get(record) ?? {};
      const next = sliceOf(source, record);
      if (record.differs(previous, next)) await record.save(next);
      this.saved.set(record, next);
    });
    await Promise.all([...saves, this.journal.save(() => source.getState(), this.takeUnsaved, true)]);
  }

  /**
   * Connects the activity queue. `takeUnsaved` returns the activities that have changed since its last call. The
   * returned function saves lists and queue.
   */
  connectQueue(takeUnsaved: () => readonly AbstractActivity[]): () => Promise<void> {
    this.takeUnsaved = takeUnsaved;
    return () => this.saveLists();
  }

  private async saveLists(): Promise<void> {
    const { source } = this;
    if (source) await this.journal.save(() => source.getState(), this.takeUnsaved);
  }

  /** Call it before another store uses the same storage. */
  stop() {
    this.options.timers.clear(this.timer);
    this.source = undefined;
  }

  private async attempt<T>(read: () => Promise<T>): Promise<T | undefined> {
    for (let attempt = 1; attempt <= READ_ATTEMPTS; attempt++) {
      try {
        return await read();
      } catch {
        await new Promise<void>((resolve) => this.options.timers.set(resolve, STORAGE_DELAY_MS));
      }
    }
    return undefined;
  }
}

function sliceOf(source: Source, { name }: SliceRecord): Fields {
  const slice: unknown = Reflect.get(source.getState(), name);
  return isRecord(slice) ? slice : {};
}
