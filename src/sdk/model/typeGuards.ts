/**
 * Type guards for untrusted data, mostly from storage. They copy nothing, because a start reads thousands of records.
 */
import type { IFullList, ListContainer, ListInfo, ListItem } from './lists';
import type { ListMetadata } from './metadata';

export type TypeGuard<T> = (value: unknown) => value is T;

export const isString = (value: unknown): value is string => typeof value === 'string';
export const isNumber = (value: unknown): value is number => typeof value === 'number';
export const isBoolean = (value: unknown): value is boolean => typeof value === 'boolean';

export type Fields = { readonly [name: string]: unknown };
export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export const isArrayOf =
  <T>(isEntry: TypeGuard<T>): TypeGuard<readonly T[]> =>
  (value): value is readonly T[] =>
    Array.isArray(value) && value.every(isEntry);

/** Also accepts a missing value. Stored activities have `null` for one. */
export const optional =
  <T>(guard: TypeGuard<T>): TypeGuard<T | null | undefined> =>
  (value): value is T | null | undefined =>
    value === undefined || value === null || guard(value);

export const isListItem = (value: unknown): value is ListItem =>
  isRecord(value) &&
  isString(value.id) &&
  isString(value.listId) &&
  isString(value.mergedListId) &&
  isString(value.value) &&
  isBoolean(value.completed) &&
  isNumber(value.version);

export const isListInfo = (value: unknown): value is ListInfo =>
  isRecord(value) && isString(value.listId) && isString(value.listName) && isNumber(value.version);

export const isListContainer = (value: unknown): value is ListContainer =>
  isRecord(value) &&
  isListInfo(value.listInfo) &&
  (value.listItems === undefined || isArrayOf(isListItem)(value.listItems));

export const isFullList = (value: unknown): value is IFullList =>
  isRecord(value) &&
  isListInfo(value.listInfo) &&
  isArrayOf(isListItem)(value.listItems) &&
  Array.isArray(value.listMetadata);

/** Checks only `type`, by which readers select the entries. */
export const isMetadataList = isArrayOf(
  (value: unknown): value is ListMetadata => isRecord(value) && isString(value.type),
);
