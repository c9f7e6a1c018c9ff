/**
 * How the lists held are written to storage: line by line, so that a damaged line costs what stands in it, and only what
 * changed. The first character of a line says what it tells; JSON follows.
 */

import { isArrayOf, isRecord, isString } from '~/sdk/model/typeGuards';
import type { IFullList, ListItem } from '../../model/lists';
import { fieldsOf, stringOr } from '../../model/reading';
import { readFullList, readStoredItem } from '../../model/readLists';
import { type IListState, initialListState } from '../list';
import { type Changes, lastChangeBetween } from '../listChanges';

const LINE = {
  /** Everything but the lists. */
  SLICE: 'S',
  /** Ids of all lists, in order. */
  ORDER: 'O',
  /** One list without its items. */
  LIST: 'L',
  /** Id of the list to which the next rows belong. */
  ROWS_OF: 'I',
  /** A row in its old place, or at the end where it is new. */
  ROW: '=',
  /** A row at the end. */
  LAST_ROW: '+',
  /** Id of a row that moved to the end as it was. */
  MOVED: '>',
  /** Id of a row that is gone. */
  GONE: '-',
} as const;

type ToJson = (value: unknown) => string | undefined;

export function serializeListChanges(held: IListState, next: IListState, toJson: ToJson): string[] {
  if (held === next) return [];
  const lines: string[] = [];
  const { allLists, ...rest } = next;
  const hasRestChanged =
    held.currentListId !== next.currentListId ||
    held.lastRefresh !== next.lastRefresh ||
    held.eTagContext !== next.eTagContext;
  if (hasRestChanged) lines.push(LINE.SLICE + JSON.stringify(rest));
  if (allLists === held.allLists) return lines;
  const listIds = [...allLists.keys()];
  const previousIds = [...held.allLists.keys()];
  if (listIds.length !== previousIds.length || listIds.some((listId, at) => listId !== previousIds[at])) {
    lines.push(LINE.ORDER + JSON.stringify(listIds));
  }
  for (const [listId, list] of allLists) {
    const previousList = held.allLists.get(listId);
    if (previousList === list) continue;
    const { listItems, ...description } = list;
    if (!previousList || !isSameDescription(previousList, list))
      lines.push(LINE.LIST + JSON.stringify([listId, description]));
    if (listItems === previousList?.listItems) continue;
    lines.push(LINE.ROWS_OF + JSON.stringify(listId));
    writeRows(lines, previousList?.listItems ?? [], listItems, toJson);
  }
  return lines;
}

const isSameDescription = (one: IFullList, other: IFullList) =>
  one.listInfo === other.listInfo &&
  one.listMetadata === other.listMetadata &&
  one.nextToken === other.nextToken &&
  one.localId === other.localId;

function writeRows(lines: string[], held: readonly ListItem[], next: readonly ListItem[], toJson: ToJson) {
  const change = lastChangeBetween(held, next) ?? writeInPlace(lines, held, next, toJson);
  const removed = new Set(change.removed);
  for (const row of change.added) {
    lines.push(removed.delete(row) ? LINE.MOVED + JSON.stringify(row.id) : LINE.LAST_ROW + toJson(row));
  }
  const present = removed.size > 0 ? new Set(change.added.map(({ id }) => id)) : undefined;
  for (const { id } of removed) if (!present?.has(id)) lines.push(LINE.GONE + JSON.stringify(id));
}

/** Writes the rows that have changed where they stood. Returns those that left their places, and those now at the end. */
function writeInPlace(lines: string[], held: readonly ListItem[], next: readonly ListItem[], toJson: ToJson): Changes {
  const removed: ListItem[] = [];
  const added: ListItem[] = [];
  let at = 0;
  for (const row of next) {
    let known = held[at];
    while (known && known !== row && known.id !== row.id) {
      removed.push(known);
      known = held[++at];
    }
    if (!known) added.push(row);
    else if (known !== row) lines.push(LINE.ROW + toJson(row));
    at++;
  }
  return { removed: removed.concat(held.slice(at)), added };
}

/** The description of a list, still without its rows. */
function readDescription(value: unknown): IFullList | undefined {
  const list = readFullList(value);
  return list && { ...list, localId: stringOr(fieldsOf(value).localId, undefined) };
}

type List = { description: IFullList | undefined; rows: Map<string, ListItem> };

/** Puts lines back together, in the order in which they were written. */
export class ListReader {
  private rest: Omit<IListState, 'allLists'> = initialListState;
  private lists = new Map<string, List>();
  private rows = new Map<string, ListItem>();

  /** Returns whether the line could be read. */
  read(kind: string, value: unknown): boolean {
    switch (kind) {
      case LINE.SLICE:
        return this.readRest(value);
      case LINE.ORDER:
        if (!isArrayOf(isString)(value)) return false;
        this.lists = new Map(value.map((listId) => [listId, this.getOrCreateList(listId)]));
        return true;
      case LINE.LIST: {
        const [listId, given] = Array.isArray(value) ? value : [];
        const description = readDescription(given);
        if (!isString(listId) || !description) return false;
        this.getOrCreateList(listId).description = description;
        return true;
      }
      case LINE.ROWS_OF:
        // Rows that follow a damaged line must not land in the list before it.
        this.rows = isString(value) ? this.getOrCreateList(value).rows : new Map();
        return isString(value);
      case LINE.LAST_ROW:
      case LINE.ROW: {
        const row = readStoredItem(value);
        if (!row) return false;
        if (kind === LINE.LAST_ROW) this.rows.delete(row.id);
        this.rows.set(row.id, row);
        return true;
      }
      case LINE.MOVED:
      case LINE.GONE: {
        const row = isString(value) ? this.rows.get(value) : undefined;
        if (row) this.rows.delete(row.id);
        if (row && kind === LINE.MOVED) this.rows.set(row.id, row);
        return isString(value);
      }
      default:
        return false;
    }
  }

  private getOrCreateList(listId: string): List {
    const known = this.lists.get(listId);
    if (known) return known;
    const list = { description: undefined, rows: new Map() };
    this.lists.set(listId, list);
    return list;
  }

  finish(): IListState {
    const allLists = new Map<string, IFullList>();
    for (const [listId, { description, rows }] of this.lists) {
      if (description) allLists.set(listId, { ...description, listItems: [...rows.values()] });
    }
    return { ...this.rest, allLists };
  }

  private readRest(value: unknown): boolean {
    if (!isRecord(value)) return false;
    const { currentListId, lastRefresh, eTagContext } = value;
    this.rest = {
      currentListId: isString(currentListId) ? currentListId : initialListState.currentListId,
      lastRefresh: typeof lastRefresh === 'number' ? lastRefresh : initialListState.lastRefresh,
      eTagContext: isETagContext(eTagContext) ? eTagContext : initialListState.eTagContext,
    };
    return true;
  }
}

const isETagContext = (value: unknown): value is IListState['eTagContext'] =>
  isRecord(value) && isArrayOf(isETagRecord)(value.lists);
const isETagRecord = (value: unknown): value is IListState['eTagContext']['lists'][number] =>
  isRecord(value) && isString(value.listId) && isArrayOf(isRecord)(value.eTags);
