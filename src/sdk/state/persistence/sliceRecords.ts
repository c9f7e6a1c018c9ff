/** Stores every slice except lists and activity queue, each in its own record: {version, savedAt, data}. */
import type { Clock, KeyValueStorage } from '~/platform/interfaces';
import { type Fields, isRecord } from '~/sdk/model/typeGuards';
import { numberOr, parseJson } from '../../model/reading';

export type StoredSlice<Slice extends object = Fields> = 'journal' | 'never' | StoredSliceRules<Slice>;

export type StoredSliceRules<Slice extends object = Fields> = Rules &
  (
    | {
        /** The fields that are stored. */
        readonly fields: readonly (keyof Slice & string)[];
        readonly read: Read<Partial<Slice>>;
      }
    | {
        /** The whole slice is stored, so `read` must return every field. */
        readonly fields?: undefined;
        readonly read: Read<{ readonly [Name in keyof Required<Slice>]: Slice[Name] }>;
      }
  );

/**
 * Returns the restored fields, which replace the initial ones. The data may be damaged, or come from another version of
 * the app: leave out what can't be used, down to single array entries.
 */
type Read<Part> = (data: Fields, saved: { readonly version: number; readonly savedAt: number }) => Part | undefined;

type Rules = {
  /**
   * `own`: exists only on this device, so it is written immediately. `copy`: can be fetched again, so it is written
   * later.
   */
  readonly keep: 'own' | 'copy';
  /** Key in storage, by default made from the slice's name. If you rename the slice, set the key that phones have. */
  readonly key?: string;
  /** Increase it if the format changes. `read` must still accept the older ones. */
  readonly version?: number;
  /** Converts the data before it is written. */
  write?(data: Fields): Fields;
};

const KEY = 'listSdk.slice.';

export class SliceRecord {
  readonly key: string;

  constructor(
    private readonly device: { storage: KeyValueStorage; clock: Clock },
    readonly name: string,
    private readonly rules: StoredSliceRules,
  ) {
    this.key = rules.key ?? KEY + name;
  }

  get isOwn() {
    return this.rules.keep === 'own';
  }

  /** Resolves to `undefined` if nothing readable is stored. */
  async restore(): Promise<object | undefined> {
    const json = await this.device.storage.get(this.key);
    const record = json === undefined ? undefined : parseJson(json);
    if (!isRecord(record) || !isRecord(record.data)) return undefined;
    try {
      const saved = { version: numberOr(record.version, 0), savedAt: numberOr(record.savedAt, 0) };
      // `read` gets the whole record: an earlier version may have stored a field under another name.
      const part = this.rules.read(record.data, saved);
      return part && this.pick(part);
    } catch (error) {
      console.error(error);
      return undefined;
    }
  }

  save(slice: Fields): Promise<void> {
    const { version = 0, write = (data: Fields) => data } = this.rules;
    const record = { version, savedAt: this.device.clock.now(), data: write(this.pick(slice)) };
    return this.device.storage.set(this.key, JSON.stringify(record));
  }

  /** Whether a stored field differs. */
  differs(previous: Fields, next: Fields): boolean {
    const names: readonly string[] = this.rules.fields ?? Object.keys({ ...previous, ...next });
    return previous !== next && names.some((name) => previous[name] !== next[name]);
  }

  private pick(slice: Fields): Fields {
    const fields: readonly string[] | undefined = this.rules.fields;
    return fields
      ? Object.fromEntries(fields.filter((name) => name in slice).map((name) => [name, slice[name]]))
      : slice;
  }
}
