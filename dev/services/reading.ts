/*
 * Checks untyped request data before handlers use it. The `name` passed in appears in the error
 * message, so it should be the field's name as the client knows it.
 */
import { ServiceError } from './serviceError';

/** Each function returns a value from a request, or throws to reject the request as invalid input. */

export type Fields = Readonly<Record<string, unknown>>;

export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Returns the error instead of throwing it, so that the `throw` stands in each reader and
 * TypeScript narrows the value after it.
 */
const invalid = (name: string, expected: string) => new ServiceError('invalidInput', `${name} must be ${expected}`);

export function readRecord(value: unknown, name = 'body'): Fields {
  if (!isRecord(value)) throw invalid(name, 'an object');
  return value;
}

export function readString(value: unknown, name: string): string {
  if (typeof value !== 'string' || value === '') throw invalid(name, 'a string with at least one character');
  return value;
}

export function readNumber(value: unknown, name: string): number {
  if (typeof value !== 'number' || !Number.isFinite(value)) throw invalid(name, 'a number');
  return value;
}

/** A missing array is treated as empty. */
export function readRecords(value: unknown, name: string): readonly Fields[] {
  // Null counts as missing, too. A single element that is not an object rejects the whole array.
  if (value === undefined || value === null) return [];
  if (!Array.isArray(value) || !value.every(isRecord)) throw invalid(name, 'an array of objects');
  return value;
}

/**
 * Takes text, not a number. Signs and decimals are rejected, and the limit of 15 digits keeps the
 * result below 2^53, where integers are exact.
 */
export function readInteger(value: string | undefined, name: string): number {
  if (value === undefined || !/^\d{1,15}$/.test(value)) throw invalid(name, 'a whole number');
  return Number(value);
}
