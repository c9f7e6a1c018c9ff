/** The other slices in storage, one record each: {version, savedAt, data}. */
import type { Clock, KeyValueStorage } from '~/platform/interfaces';
import { type Fields, isRecord } from '~/sdk/model/typeGuards';
import { numberOr, parseJson } from '../../model/reading';

export type StoredSlice<Slice extends object = Fields> = 'journal' | 'never' | StoredSliceRules<Slice>;

export type StoredSliceRules<Slice extends object = Fields> = Rules &
  (
    | {
        /** What is kept of the slice. */
        readonly fields: readonly (keyof Slice & string)[];
        readonly read: Read<Partial<Slice>>;
      }
    | {
        /** All of it is kept, so each field must be read again. */
        readonly fields?: undefined;
        readonly read: Read<{ readonly [Name in keyof Required<Slice>]: Slice[Name] }>;
      }
  );

/**
 * Tells what of the record counts: each field it returns replaces the initial one. The record may come from another version
 * of the app, or be damaged: what can't be used is left out, down to the entry of a list.
 */
type Read<Part> = (data: Fields, saved: { readonly version: number; readonly savedAt: number }) => Part | undefined;

type Rules = {
  /** `own` exists only on this phone and is written as soon as it changes; a `copy` can be fetched again, and follows later. */
  readonly keep: 'own' | 'copy';
  /** Where it is kept. Left out, it goes by the name of the slice. */
  readonly key?: string;
  /** Raise it when the content changes its form; `read` must still understand the older ones. */
  readonly version?: number;
  /** Changes what is written. */
  write?(data: Fields): Fields;
};

const KEY = 'listSdk.slice.';

export class SliceRecord {
  private readonly key: string;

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

  /** `undefined` where nothing was kept, or nothing that can be read. */
  async restore(): Promise<object | undefined> {
    const text = await this.device.storage.get(this.key);
    const record = text === undefined ? undefined : parseJson(text);
    if (!isRecord(record) || !isRecord(record.data)) return undefined;
    try {
      const saved = { version: numberOr(record.version, 0), savedAt: numberOr(record.savedAt, 0) };
      return this.rules.read(this.pick(record.data), saved);
    } catch (error) {
      console.error(error);
      return undefined;
    }
  }

  save(slice: Fields): Promise<void> {
    const { version = 0, write = (kept: Fields) => kept } = this.rules;
    const record = { version, savedAt: this.device.clock.now(), data: write(this.pick(slice)) };
    return this.device.storage.set(this.key, JSON.stringify(record));
  }

  /** Whether something that is kept differs. */
  differs(held: Fields, next: Fields): boolean {
    const names: readonly string[] = this.rules.fields ?? Object.keys({ ...held, ...next });
    return held !== next && names.some((name) => held[name] !== next[name]);
  }

  private pick(slice: Fields): Fields {
    const fields: readonly string[] | undefined = this.rules.fields;
    return fields
      ? Object.fromEntries(fields.filter((name) => name in slice).map((name) => [name, slice[name]]))
      : slice;
  }
}
