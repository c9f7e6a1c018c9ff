/** Reads fields of untrusted objects. A missing field, or one of another type, becomes the fallback. */
import { type Fields, isBoolean, isNumber, isRecord, isString } from './typeGuards';

export const stringOr = <T>(value: unknown, fallback: T): string | T => (isString(value) ? value : fallback);
export const numberOr = <T>(value: unknown, fallback: T): number | T => (isNumber(value) ? value : fallback);
export const booleanOr = <T>(value: unknown, fallback: T): boolean | T => (isBoolean(value) ? value : fallback);
export const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {});

/** Returns the fields that are strings. */
export const readStrings = (value: unknown): Readonly<Record<string, string>> =>
  Object.fromEntries(Object.entries(fieldsOf(value)).filter((entry): entry is [string, string] => isString(entry[1])));

/**
 * Adds the fields of `source` that `record` lacks, and returns `record`. Spreading takes 20 times as long, and lists
 * have thousands of items.
 */
export function copyMissingFields<T extends object>(source: Fields, record: T): T {
  for (const name in source) if (!(name in record)) Reflect.set(record, name, source[name]);
  return record;
}

/**
 * Reads the entries of an array, and skips those for which `read` returns `undefined`. Any other value gives an empty
 * array.
 */
export function readEach<T>(value: unknown, read: (entry: unknown) => T | undefined): T[] {
  if (!Array.isArray(value)) return [];
  const entries: T[] = [];
  for (const candidate of value) {
    const entry = read(candidate);
    if (entry !== undefined) entries.push(entry);
  }
  return entries;
}

/** Keeps only the last entry of each id: the service may send an item twice. */
export function uniqueBy<T>(entries: readonly T[], idOf: (entry: T) => string): readonly T[] {
  const byId = new Map(entries.map((entry) => [idOf(entry), entry]));
  return byId.size === entries.length ? entries : [...byId.values()];
}

/** Returns `undefined` for invalid JSON. */
export function parseJson(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return undefined;
  }
}
