/**
 * Keeps the identity of what did not change. Rows skip drawing by `===` and storage writes only what is new, so an answer
 * of the service that says what we know already must come out as the very records that we hold.
 */
import type { IFullList, ListItem } from '~/sdk/model/lists';
import { isRecord } from '~/sdk/model/typeGuards';

/** The record held, where the new one says the same. A field that is undefined counts as missing. */
export const reuseIfEqual = <T>(held: T | undefined, next: T): T =>
  held !== undefined && isDeepEqual(held, next) ? held : next;

/** The poller compares all rows of a list every ten seconds: nothing is copied here. */
export function isDeepEqual(a: unknown, b: unknown): boolean {
  if (a === b) return true;
  if (Array.isArray(a) && Array.isArray(b)) {
    return a.length === b.length && a.every((entry, at) => isDeepEqual(entry, b[at]));
  }
  if (!isRecord(a) || !isRecord(b)) return false;
  for (const name in a) if (!isDeepEqual(a[name], b[name])) return false;
  for (const name in b) if (a[name] === undefined && b[name] !== undefined) return false;
  return true;
}

export function reuseList(held: IFullList | undefined, next: IFullList): IFullList {
  if (!held) return next;
  const list = {
    ...next,
    listInfo: reuseIfEqual(held.listInfo, next.listInfo),
    listMetadata: reuseIfEqual(held.listMetadata, next.listMetadata),
    listItems: reuseItems(held.listItems, next.listItems),
  };
  const isSame =
    list.listInfo === held.listInfo &&
    list.listMetadata === held.listMetadata &&
    list.listItems === held.listItems &&
    list.nextToken === held.nextToken &&
    list.localId === held.localId;
  return isSame ? held : list;
}

function reuseItems(held: readonly ListItem[], next: readonly ListItem[]): readonly ListItem[] {
  const byId = new Map(held.map((item) => [item.id, item]));
  const items = next.map((item) => reuseIfEqual(byId.get(item.id), item));
  return items.length === held.length && items.every((item, at) => item === held[at]) ? held : items;
}

/** `Array.map` that returns the same array where every entry stayed the same. */
export function mapStable<T>(entries: readonly T[], change: (entry: T) => T): readonly T[] {
  const changed = entries.map(change);
  return changed.some((entry, at) => entry !== entries[at]) ? changed : entries;
}
