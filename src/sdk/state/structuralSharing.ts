/**
 * Reuses objects whose content hasn't changed. Rows skip rendering, and storage skips writing, by `===`: a response
 * without news must leave all objects in the state as they are.
 */
import type { IFullList, ListItem } from '~/sdk/model/lists';
import { isRecord } from '~/sdk/model/typeGuards';

/** Returns `previous` if `next` has the same content. An undefined field is treated as missing. */
export const reuseIfEqual = <T>(previous: T | undefined, next: T): T =>
  previous !== undefined && isDeepEqual(previous, next) ? previous : next;

/** Copies nothing: the poller compares all rows of a list every ten seconds. */
export function isDeepEqual(a: unknown, b: unknown): boolean {
  if (a === b) return true;
  if (Array.isArray(a) && Array.isArray(b)) {
    return a.length === b.length && a.every((entry, index) => isDeepEqual(entry, b[index]));
  }
  if (!isRecord(a) || !isRecord(b)) return false;
  for (const name in a) if (!isDeepEqual(a[name], b[name])) return false;
  for (const name in b) if (a[name] === undefined && b[name] !== undefined) return false;
  return true;
}

export function reuseList(previous: IFullList | undefined, next: IFullList): IFullList {
  if (!previous) return next;
  const list = {
    ...next,
    listInfo: reuseIfEqual(previous.listInfo, next.listInfo),
    listMetadata: reuseIfEqual(previous.listMetadata, next.listMetadata),
    listItems: reuseItems(previous.listItems, next.listItems),
  };
  const isSame =
    list.listInfo === previous.listInfo &&
    list.listMetadata === previous.listMetadata &&
    list.listItems === previous.listItems &&
    list.nextToken === previous.nextToken &&
    list.localId === previous.localId &&
    list.isHeaderOnly === previous.isHeaderOnly;
  return isSame ? previous : list;
}

function reuseItems(previous: readonly ListItem[], next: readonly ListItem[]): readonly ListItem[] {
  const byId = new Map(previous.map((item) => [item.id, item]));
  const items = next.map((item) => reuseIfEqual(byId.get(item.id), item));
  return items.length === previous.length && items.every((item, index) => item === previous[index]) ? previous : items;
}

/** Like `Array.map`, but returns the same array if no entry has changed. */
export function mapStable<T>(entries: readonly T[], change: (entry: T) => T): readonly T[] {
  const changed = entries.map(change);
  return changed.some((entry, index) => entry !== entries[index]) ? changed : entries;
}
