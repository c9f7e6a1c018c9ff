/** Reads fields of records that came from outside. What is missing or of another kind gives the value named instead. */
import { type Fields, isBoolean, isNumber, isRecord, isString } from './typeGuards';

export const stringOr = <T>(value: unknown, fallback: T): string | T => (isString(value) ? value : fallback);
export const numberOr = <T>(value: unknown, fallback: T): number | T => (isNumber(value) ? value : fallback);
export const booleanOr = <T>(value: unknown, fallback: T): boolean | T => (isBoolean(value) ? value : fallback);
export const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {});

/** The texts of a record by their names, as settings come. */
export const readStrings = (value: unknown): Readonly<Record<string, string>> =>
  Object.fromEntries(Object.entries(fieldsOf(value)).filter((entry): entry is [string, string] => isString(entry[1])));

/**
 * Gives the record those fields of its source that it lacks. Spreading the source into it takes twenty times as long:
 * lists come with thousands of records.
 */
export function copyMissingFields<T extends object>(source: Fields, record: T): T {
  for (const name in source) if (!(name in record)) Reflect.set(record, name, source[name]);
  return record;
}

/** What can be read of a list: an entry for which `read` returns `undefined` is left out, and costs only itself. */
export function readEach<T>(value: unknown, read: (entry: unknown) => T | undefined): T[] {
  if (!Array.isArray(value)) return [];
  const entries: T[] = [];
  for (const candidate of value) {
    const entry = read(candidate);
    if (entry !== undefined) entries.push(entry);
  }
  return entries;
}

/** One entry for each id: a service may name a record twice, and the later one counts. */
export function uniqueBy<T>(entries: readonly T[], idOf: (entry: T) => string): readonly T[] {
  const byId = new Map(entries.map((entry) => [idOf(entry), entry]));
  return byId.size === entries.length ? entries : [...byId.values()];
}

/** `undefined` for a text that is no JSON. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
