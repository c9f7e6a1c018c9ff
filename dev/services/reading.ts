import { ServiceError } from './serviceError';

/** Readers of request bodies. What they can't read is refused as invalid input. */

export type Fields = Readonly<Record<string, unknown>>;

export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const invalid = (name: string, expected: string) => new ServiceError('invalidInput', `${name} must be ${expected}`);

export function readRecord(value: unknown, name = 'body'): Fields {
  if (!isRecord(value)) throw invalid(name, 'a record');
  return value;
}

export function readString(value: unknown, name: string): string {
  if (typeof value !== 'string' || value === '') throw invalid(name, 'a text');
  return value;
}

export function readNumber(value: unknown, name: string): number {
  if (typeof value !== 'number' || !Number.isFinite(value)) throw invalid(name, 'a number');
  return value;
}

/** A list of records; an absent list counts as empty. */
export function readRecords(value: unknown, name: string): readonly Fields[] {
  if (value === undefined || value === null) return [];
  if (!Array.isArray(value) || !value.every(isRecord)) throw invalid(name, 'a list of records');
  return value;
}

export function readInteger(value: string | undefined, name: string): number {
  if (value === undefined || !/^\d{1,15}$/.test(value)) throw invalid(name, 'a whole number');
  return Number(value);
}
