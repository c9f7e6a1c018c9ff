/** Helpers of the list reducer. Each returns the same state if nothing changes. */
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

/** Adds or replaces a list. An existing one keeps its position. */
export function putList(state: IListState, list: IFullList): IListState {
  const { listId } = list.listInfo;
  if (state.allLists.get(listId) === list) return state;
  return { ...state, allLists: new Map(state.allLists).set(listId, list) };
}

export function addEmptyList(state: IListState, listInfo: ListInfo, isHeaderOnly?: boolean): IListState {
  if (state.allLists.has(listInfo.listId)) return state;
  return putList(state, { listInfo, listItems: [], listMetadata: [], isHeaderOnly });
}

export function removeList(state: IListState, listId: string): IListState {
  const allLists = new Map(state.allLists);
  return allLists.delete(listId) ? { ...state, allLists } : state;
}

export const updateListInfo = (state: IListState, listInfo: ListInfo): IListState =>
  changeList(state, listInfo.listId, ({ nextToken: _, ...list }) => ({ ...list, listInfo }));

/** `listId` is the items' `mergedListId`: the list that shows them. */
export const changeItems = (state: IListState, listId: string | undefined, change: (items: Items) => Items) =>
  changeList(state, listId, (list) => {
    const listItems = change(list.listItems);
    return listItems === list.listItems ? list : { ...list, listItems };
  });

export const removeItem = (state: IListState, item: ListItem) =>
  changeItems(state, item.mergedListId, (items) => without(items, item.id));

/**
 * Adds the item at the end of its list, and removes its previous version. Even an item that a rollback restores can have
 * one: a read may have returned it in the meantime. Keeps the local id, which the service doesn't know: a menu that was
 * opened on a new item finds the item by it.
 */
export const putItem = (state: IListState, item: ListItem) =>
  changeItems(state, item.mergedListId, (items) => {
    const localId = item.localId ?? items[findItemIndex(items, item.id)]?.localId;
    return replace(items, item.id, localId === item.localId ? item : { ...item, localId });
  });

export const without = (items: Items, id: string): Items => replace(items, id);

/**
 * Returns -1 if the item is missing. Searches from the end: each change puts its item there, and customers often change
 * the same item again.
 */
export function findItemIndex(items: Items, id: string | undefined): number {
  let index = items.length - 1;
  while (index >= 0 && items[index]?.id !== id) index--;
  return index;
}

/** Removes an item, and adds one at the end. */
function replace(items: Items, id: string, added?: ListItem): Items {
  const index = findItemIndex(items, id);
  if (index < 0 && !added) return items;
  const after = items.slice();
  const removed = index < 0 ? [] : after.splice(index, 1);
  if (added) after.push(added);
  lastChange = { before: items, after, removed, added: added ? [added] : [] };
  return after;
}

/** The difference between two versions of a list. An item that moved is in both arrays. */
export type Changes = { readonly removed: Items; readonly added: Items };

/**
 * Most changes affect one item. The code that stores, groups and counts the items looks here first, instead of comparing
 * whole lists.
 */
let lastChange: (Changes & { readonly before: Items; readonly after: Items }) | undefined;

/**
 * Returns the items that differ between two versions of a list. Added ones are at the end of `after`. `undefined` if
 * more than the last change separates the versions.
 */
export const lastChangeBetween = (before: Items, after: Items): Changes | undefined =>
  lastChange?.before === before && lastChange.after === after ? lastChange : undefined;

export const markAsLocal = (item: ListItem): ListItem =>
  item.updateSource === 'REMOTE' ? { ...item, updateSource: 'LOCAL' } : item;
