/**
 * Keeps the identity of what did not change. Rows skip drawing by `===` and storage writes only what is new, so an answer
 * of the service that says what we know already must come out as the very records that we hold.
 */
import type { IFullList, ListItem } from '../model/lists';

/** The record held, where the new one says the same. A field that is undefined counts as missing. */
export const reuse = <T>(held: T | undefined, next: T): T => (held !== undefined && saysSame(held, next) ? held : next);

export function saysSame(a: unknown, b: unknown): boolean {
  if (a === b) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || a === null || b === null) return false;
  if (Array.isArray(a) || Array.isArray(b)) {
    return (
      Array.isArray(a) && Array.isArray(b) && a.length === b.length && a.every((entry, at) => saysSame(entry, b[at]))
    );
  }
  const fields: Record<string, unknown> = { ...b };
  for (const [name, value] of Object.entries(a)) {
    if (!saysSame(value, fields[name])) return false;
    delete fields[name];
  }
  return Object.values(fields).every((value) => value === undefined);
}

export function reuseList(held: IFullList | undefined, next: IFullList): IFullList {
  if (!held) return next;
  const list = {
    ...next,
    listInfo: reuse(held.listInfo, next.listInfo),
    listMetadata: reuse(held.listMetadata, next.listMetadata),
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
  const items = next.map((item) => reuse(byId.get(item.id), item));
  return items.length === held.length && items.every((item, at) => item === held[at]) ? held : items;
}

/** `Array.map` that returns the same array where every entry stayed the same. */
export function mapSame<T>(entries: readonly T[], change: (entry: T) => T): readonly T[] {
  const changed = entries.map(change);
  return changed.some((entry, at) => entry !== entries[at]) ? changed : entries;
}
