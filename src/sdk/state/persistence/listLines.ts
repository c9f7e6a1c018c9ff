/**
 * How the lists held are written to storage: line by line, so that a damaged line costs what stands in it, and only what
 * changed. The first character of a line says what it tells; JSON follows.
 */
import type { IFullList, ListItem } from '../../model/lists';
import { fieldsOf, textOr } from '../../model/reading';
import { readFullList, readHeldItem } from '../../model/readLists';
import { isListOf, isRecord, isText } from '../../model/shapes';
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

type ToText = (value: unknown) => string | undefined;

export function writeLists(held: IListState, next: IListState, toText: ToText): string[] {
  if (held === next) return [];
  const lines: string[] = [];
  const { allLists, ...rest } = next;
  const isRestNew =
    held.currentListId !== next.currentListId ||
    held.lastRefresh !== next.lastRefresh ||
    held.eTagContext !== next.eTagContext;
  if (isRestNew) lines.push(LINE.SLICE + JSON.stringify(rest));
  if (allLists === held.allLists) return lines;
  const listIds = [...allLists.keys()];
  const heldIds = [...held.allLists.keys()];
  if (listIds.length !== heldIds.length || listIds.some((listId, at) => listId !== heldIds[at])) {
    lines.push(LINE.ORDER + JSON.stringify(listIds));
  }
  for (const [listId, list] of allLists) {
    const heldList = held.allLists.get(listId);
    if (heldList === list) continue;
    const { listItems, ...description } = list;
    if (!heldList || !isSameDescription(heldList, list)) lines.push(LINE.LIST + JSON.stringify([listId, description]));
    if (listItems === heldList?.listItems) continue;
    lines.push(LINE.ROWS_OF + JSON.stringify(listId));
    writeRows(lines, heldList?.listItems ?? [], listItems, toText);
  }
  return lines;
}

const isSameDescription = (one: IFullList, other: IFullList) =>
  one.listInfo === other.listInfo &&
  one.listMetadata === other.listMetadata &&
  one.nextToken === other.nextToken &&
  one.localId === other.localId;

function writeRows(lines: string[], held: readonly ListItem[], next: readonly ListItem[], toText: ToText) {
  const change = lastChangeBetween(held, next) ?? writeInPlace(lines, held, next, toText);
  const left = new Set(change.left);
  for (const row of change.came) {
    lines.push(left.delete(row) ? LINE.MOVED + JSON.stringify(row.id) : LINE.LAST_ROW + toText(row));
  }
  const present = left.size > 0 ? new Set(change.came.map(({ id }) => id)) : undefined;
  for (const { id } of left) if (!present?.has(id)) lines.push(LINE.GONE + JSON.stringify(id));
}

/** Writes the rows that have changed where they stood. Returns those that left their places, and those now at the end. */
function writeInPlace(lines: string[], held: readonly ListItem[], next: readonly ListItem[], toText: ToText): Changes {
  const left: ListItem[] = [];
  const came: ListItem[] = [];
  let at = 0;
  for (const row of next) {
    let known = held[at];
    while (known && known !== row && known.id !== row.id) {
      left.push(known);
      known = held[++at];
    }
    if (!known) came.push(row);
    else if (known !== row) lines.push(LINE.ROW + toText(row));
    at++;
  }
  return { left: left.concat(held.slice(at)), came };
}

/** The description of a list, still without its rows. */
function readDescription(value: unknown): IFullList | undefined {
  const list = readFullList(value);
  return list && { ...list, localId: textOr(fieldsOf(value).localId, undefined) };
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
        if (!isListOf(isText)(value)) return false;
        this.lists = new Map(value.map((listId) => [listId, this.listOf(listId)]));
        return true;
      case LINE.LIST: {
        const [listId, given] = Array.isArray(value) ? value : [];
        const description = readDescription(given);
        if (!isText(listId) || !description) return false;
        this.listOf(listId).description = description;
        return true;
      }
      case LINE.ROWS_OF:
        // Rows that follow a damaged line must not land in the list before it.
        this.rows = isText(value) ? this.listOf(value).rows : new Map();
        return isText(value);
      case LINE.LAST_ROW:
      case LINE.ROW: {
        const row = readHeldItem(value);
        if (!row) return false;
        if (kind === LINE.LAST_ROW) this.rows.delete(row.id);
        this.rows.set(row.id, row);
        return true;
      }
      case LINE.MOVED:
      case LINE.GONE: {
        const row = isText(value) ? this.rows.get(value) : undefined;
        if (row) this.rows.delete(row.id);
        if (row && kind === LINE.MOVED) this.rows.set(row.id, row);
        return isText(value);
      }
      default:
        return false;
    }
  }

  private listOf(listId: string): List {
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
      currentListId: isText(currentListId) ? currentListId : initialListState.currentListId,
      lastRefresh: typeof lastRefresh === 'number' ? lastRefresh : initialListState.lastRefresh,
      eTagContext: isETagContext(eTagContext) ? eTagContext : initialListState.eTagContext,
    };
    return true;
  }
}

const isETagContext = (value: unknown): value is IListState['eTagContext'] =>
  isRecord(value) && isListOf(isETagRecord)(value.lists);
const isETagRecord = (value: unknown): value is IListState['eTagContext']['lists'][number] =>
  isRecord(value) && isText(value.listId) && isListOf(isRecord)(value.eTags);
