/** The small steps of which the list reducer is made. Each returns the same state where nothing changes. */
import type { IFullList, ListInfo, ListItem } from '../model/lists';
import type { IListState } from './list';

type Items = readonly ListItem[];

export function changeList(
  state: IListState,
  listId: string | undefined,
  change: (list: IFullList) => IFullList,
): IListState {
  const list = listId === undefined ? undefined : state.allLists.get(listId);
  return list ? putList(state, change(list)) : state;
}

/** A list already held keeps its place. */
export function putList(state: IListState, list: IFullList): IListState {
  const { listId } = list.listInfo;
  if (state.allLists.get(listId) === list) return state;
  return { ...state, allLists: new Map(state.allLists).set(listId, list) };
}

export function addEmptyList(state: IListState, listInfo: ListInfo): IListState {
  return state.allLists.has(listInfo.listId) ? state : putList(state, { listInfo, listItems: [], listMetadata: [] });
}

export function removeList(state: IListState, listId: string): IListState {
  const allLists = new Map(state.allLists);
  return allLists.delete(listId) ? { ...state, allLists } : state;
}

export const updateListInfo = (state: IListState, listInfo: ListInfo): IListState =>
  changeList(state, listInfo.listId, ({ nextToken: _, ...list }) => ({ ...list, listInfo }));

/** An item is found in the list that shows it, its `mergedListId`. */
export const changeItems = (state: IListState, listId: string | undefined, change: (items: Items) => Items) =>
  changeList(state, listId, (list) => {
    const listItems = change(list.listItems);
    return listItems === list.listItems ? list : { ...list, listItems };
  });

export const removeItem = (state: IListState, item: ListItem) =>
  changeItems(state, item.mergedListId, (items) => without(items, item.id));

/** A changed item moves to the end. So does one that comes back: a read may have brought it already. */
export const putItem = (state: IListState, item: ListItem) =>
  changeItems(state, item.mergedListId, (items) => replace(items, item.id, item));

export const without = (items: Items, id: string): Items => replace(items, id);

/** Takes an item out and puts one at the end. */
function replace(items: Items, id: string, added?: ListItem): Items {
  const at = items.findIndex((item) => item.id === id);
  if (at < 0 && !added) return items;
  const after = items.slice();
  const removed = at < 0 ? [] : after.splice(at, 1);
  if (added) after.push(added);
  lastChange = { before: items, after, removed, added: added ? [added] : [] };
  return after;
}

/** What it takes to make one version of a list into the next: what left, and what came. What moved did both. */
export type Changes = { readonly removed: Items; readonly added: Items };

/** Most changes concern one item, and whoever reads the list next need not look for it: storage, sections, counts. */
let lastChange: (Changes & { readonly before: Items; readonly after: Items }) | undefined;

/** What came stands at the end. Returns `undefined` where more has happened between the two than the last change. */
export const lastChangeBetween = (before: Items, after: Items): Changes | undefined =>
  lastChange?.before === before && lastChange.after === after ? lastChange : undefined;

export const markAsLocal = (item: ListItem): ListItem =>
  item.updateSource === 'REMOTE' ? { ...item, updateSource: 'LOCAL' } : item;
