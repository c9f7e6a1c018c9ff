/**
 * The storage format of the lists. They are written line by line, so that only changes are written, and a damaged line
 * loses only its own data. The first character of a line is its type; JSON follows.
 */

import { isArrayOf, isRecord, isString } from '~/sdk/model/typeGuards';
import type { IFullList, ListItem } from '../../model/lists';
import { booleanOr, fieldsOf, stringOr } from '../../model/reading';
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
  /** A row at its previous position, or at the end if it is new. */
  ROW: '=',
  /** A row at the end. */
  LAST_ROW: '+',
  /** Id of an unchanged row that moved to the end. */
  MOVED: '>',
  /** Id of a removed row. */
  GONE: '-',
} as const;

type ToJson = (value: unknown) => string | undefined;

export function serializeListChanges(previous: IListState, next: IListState, toJson: ToJson): string[] {
  if (previous === next) return [];
  const lines: string[] = [];
  const { allLists, hasAllLists: _, ...rest } = next;
  const hasRestChanged =
    previous.currentListId !== next.currentListId ||
    previous.lastRefresh !== next.lastRefresh ||
    previous.eTagContext !== next.eTagContext;
  if (hasRestChanged) lines.push(LINE.SLICE + JSON.stringify(rest));
  if (allLists === previous.allLists) return lines;
  const listIds = [...allLists.keys()];
  const previousIds = [...previous.allLists.keys()];
  if (listIds.length !== previousIds.length || listIds.some((listId, index) => listId !== previousIds[index])) {
    lines.push(LINE.ORDER + JSON.stringify(listIds));
  }
  for (const [listId, list] of allLists) {
    const previousList = previous.allLists.get(listId);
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
  one.localId === other.localId &&
  one.isHeaderOnly === other.isHeaderOnly;

function writeRows(lines: string[], previous: readonly ListItem[], next: readonly ListItem[], toJson: ToJson) {
  const change = lastChangeBetween(previous, next) ?? writeInPlace(lines, previous, next, toJson);
  const removed = new Set(change.removed);
  for (const row of change.added) {
    lines.push(removed.delete(row) ? LINE.MOVED + JSON.stringify(row.id) : LINE.LAST_ROW + toJson(row));
  }
  const present = removed.size > 0 ? new Set(change.added.map(({ id }) => id)) : undefined;
  for (const { id } of removed) if (!present?.has(id)) lines.push(LINE.GONE + JSON.stringify(id));
}

/** Writes the changed rows that kept their position. Returns the rows that left it, and those now at the end. */
function writeInPlace(
  lines: string[],
  previous: readonly ListItem[],
  next: readonly ListItem[],
  toJson: ToJson,
): Changes {
  const removed: ListItem[] = [];
  const added: ListItem[] = [];
  let index = 0;
  for (const row of next) {
    let previousRow = previous[index];
    while (previousRow && previousRow !== row && previousRow.id !== row.id) {
      removed.push(previousRow);
      previousRow = previous[++index];
    }
    if (!previousRow) added.push(row);
    else if (previousRow !== row) lines.push(LINE.ROW + toJson(row));
    index++;
  }
  return { removed: removed.concat(previous.slice(index)), added };
}

/** Reads a list without its rows. */
function readDescription(value: unknown): IFullList | undefined {
  const list = readFullList(value);
  const { localId, isHeaderOnly } = fieldsOf(value);
  return list && { ...list, localId: stringOr(localId, undefined), isHeaderOnly: booleanOr(isHeaderOnly, undefined) };
}

type List = { description: IFullList | undefined; rows: Map<string, ListItem> };

/** Restores the state from its lines, which must be read in the order in which they were written. */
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
        // Don't add the rows after a damaged line to the list before it.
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
    const existing = this.lists.get(listId);
    if (existing) return existing;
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
      ...this.rest,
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
