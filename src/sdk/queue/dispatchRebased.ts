/** Takes service data into the state, with pending changes reapplied on top. */
import type { AllLists, IFullList, ListContainer, ListInfo, ListItem } from '~/sdk/model/lists';
import { OFFLINE_ITEM_ID_PREFIX, PLACEHOLDER_LIST_ID, placeholderListInfo } from '~/sdk/model/temporaryRecords';
import * as change from '~/sdk/state/listActions';
import { findListIdForNorraShoppingList } from '~/sdk/state/listMerges';
import { ListWriteActivity } from '../activities/activity';
import type { Engine } from './engine';
import { isItemWrite } from './queue';
import { rebaseOntoItem, rebaseOntoList, rebaseOntoListInfo } from './rebase';
import { reconcileWithItems, reconcileWithLists } from './reconcile';

const { ListActionType: Type } = change;

/** Handles everything that activities dispatch in `commit` and `rollback`. */
export function dispatchRebased(engine: Engine, action: change.ListAction): void {
  rebaseAndDispatch(engine, action);
  moveToDefaultList(engine);
}

function rebaseAndDispatch(engine: Engine, action: change.ListAction): void {
  const { dispatch } = engine;
  switch (action.type) {
    case Type.ADD_ITEM_COMPLETE: {
      const { item, status, oldItem } = action.payload;
      if (status) engine.unreadItems.add(item.id);
      const rebased = status ? rebaseOntoItem(engine, item, oldItem.id) : item;
      if (rebased) dispatch(change.addItemComplete(rebased, status, oldItem));
      return;
    }
    case Type.ADD_BATCH_ITEMS_COMPLETE: {
      const { items, status } = action.payload;
      if (status) for (const { id } of items) engine.unreadItems.add(id);
      const rebased = status ? items.flatMap((item) => rebaseOntoNewItem(engine, item) ?? []) : items;
      dispatch(change.addBatchItemsComplete(rebased, status));
      return;
    }
    case Type.UPDATE_ITEM_COMPLETE: {
      const rebased = rebaseOntoItem(engine, action.payload.item);
      // A read may have found the item gone. Then neither a success nor a rollback brings the row back.
      if (rebased && isInState(engine, rebased))
        dispatch(change.updateListItemComplete(rebased, action.payload.status));
      return;
    }
    case Type.ADD_ITEM: {
      const rebased = rebaseOntoItem(engine, action.payload.item);
      if (rebased) dispatch(change.addItem(rebased));
      return;
    }
    case Type.DELETE_ITEM_COMPLETE: {
      const { item, status } = action.payload;
      const rebased = status ? item : rebaseOntoItem(engine, item);
      if (rebased) dispatch(change.deleteItemComplete(rebased, status));
      return;
    }
    case Type.CREATE_LIST_COMPLETE: {
      dispatch(action);
      const { listInfo, status, oldListInfo } = action.payload;
      if (status && oldListInfo) moveToNewList(engine, oldListInfo.listId, listInfo);
      return;
    }
    case Type.UPDATE_LIST_COMPLETE: {
      const { listInfo, status } = action.payload;
      if (status) engine.listVersions.set(listInfo.listId, listInfo.version);
      const rebased = rebaseOntoListInfo(engine, listInfo);
      if (rebased) dispatch(change.updateListComplete(rebased, status));
      return;
    }
    case Type.DELETE_LIST_COMPLETE: {
      const { status, oldListInfo } = action.payload;
      const rebased = status ? oldListInfo : rebaseOntoListInfo(engine, oldListInfo);
      // The list comes back without its items, so it must be read again.
      engine.freshLists.delete(oldListInfo.listId);
      if (rebased) dispatch(change.deleteListComplete(status, rebased));
      return;
    }
    case Type.CLEAR_LIST_COMPLETE: {
      const { listId, status, listItems } = action.payload;
      // Every item has a new version now.
      engine.freshLists.delete(listId);
      const cached = engine.getState().list.allLists.get(listId);
      const rebased =
        cached && status === 'ROLLBACK' ? rebaseOntoList(engine, { ...cached, listItems }, true) : undefined;
      dispatch(change.clearListComplete(listId, status, rebased?.listItems ?? listItems));
      return;
    }
    case Type.FETCH_LIST_ITEMS_COMPLETE: {
      const response = action.payload.fetchListItemsResponse;
      dispatch(change.fetchListItemsComplete({ ...response, allLists: receiveAllLists(engine, response.allLists) }));
      return;
    }
    case Type.FETCH_LIST_ITEMS_BY_LIST_ID_COMPLETE: {
      const list = receiveWholeList(engine, action.payload.list);
      if (list) dispatch(change.fetchListItemsByListIdComplete(list, true, false, action.payload.marksUpdates));
      return;
    }
    case Type.FETCH_ALL_LIST_ITEMS_BY_LIST_ID_V2_COMPLETE: {
      const list = receiveWholeList(engine, action.payload.currentList);
      if (list) dispatch(change.fetchAllListItemsByListIdV2Complete(action.payload.isActiveList, list));
      return;
    }
    case Type.FETCH_PAGINATED_LIST_ITEMS_BY_LIST_ID_V2_COMPLETE: {
      const { isActiveList, currentList, requestBodyNextToken } = action.payload;
      markAsRead(engine, currentList);
      // The first page replaces all cached items, including those that are still to be created.
      const list = rebaseOntoList(engine, currentList, !requestBodyNextToken);
      if (list) dispatch(change.fetchPaginatedListItemsByListIdV2Complete(isActiveList, list, requestBodyNextToken));
      return;
    }
    case Type.FETCH_LISTS_V2_COMPLETE:
      dispatch(change.fetchListsV2Complete(receiveListContainers(engine, action.payload.allListsInfoContainer)));
      return;
    // Nothing to reapply: no activity dispatches these with items or lists from the service.
    case Type.ADD_BATCH_ITEMS:
    case Type.DELETE_ITEM:
    case Type.UPDATE_ITEM:
    case Type.MOVE_ITEM_COMPLETE:
    case Type.SET_CURRENT_LIST:
    case Type.CREATE_LIST:
    case Type.UPDATE_LIST:
    case Type.DELETE_LIST:
    case Type.CLEAR_LIST:
    case Type.CHANGE_CATEGORY_COMPLETE:
    case Type.UPDATE_SHARE_STATUS_COMPLETE:
    case Type.DELETE_LINK_COMPLETE:
    case Type.DELETE_LIST_COLLABORATOR_COMPLETE:
    case Type.RESET_UPDATE_SOURCES:
    case Type.REMOVE_RECOMMENDATION_METADATA_FROM_CURRENT_LIST:
    case Type.COMPLETE_ACTION_SYNC:
    case change.RESET_STORE:
      dispatch(action);
      return;
    default:
      dispatch(action satisfies never);
  }
}

const rebaseOntoNewItem = (engine: Engine, item: ListItem) =>
  rebaseOntoItem(engine, item, OFFLINE_ITEM_ID_PREFIX + item.localId);

const isInState = ({ getState }: Engine, item: ListItem): boolean =>
  getState()
    .list.allLists.get(item.mergedListId)
    ?.listItems.some(({ id }) => id === item.id) ?? false;

/** Takes in a read of all lists. A list missing in it is gone, unless the service doesn't know it yet. */
function receiveAllLists(engine: Engine, fetched: AllLists): AllLists {
  reconcileWithLists(engine, fetched);
  const lists = new Map<string, IFullList>();
  for (const [listId, list] of fetched) {
    const rebased = receiveWholeList(engine, list);
    if (rebased) lists.set(listId, rebased);
  }
  return addPendingLists(engine, lists);
}

function receiveListContainers(
  engine: Engine,
  fetched: ReadonlyMap<string, ListContainer>,
): ReadonlyMap<string, ListContainer> {
  reconcileWithLists(engine, fetched);
  const lists = new Map<string, ListContainer>();
  for (const [listId, list] of fetched) {
    const listInfo = rebaseOntoListInfo(engine, list.listInfo);
    if (listInfo) lists.set(listId, { ...list, listInfo });
  }
  return addPendingLists(engine, lists);
}

function addPendingLists<List>({ queue, getState }: Engine, lists: Map<string, List | IFullList>) {
  for (const { activity } of queue.listWrites) {
    const listId = activity.getListId();
    const cached = listId !== undefined && activity.getOperation() === 'CREATE' && getState().list.allLists.get(listId);
    if (cached) lists.set(cached.listInfo.listId, cached);
  }
  return lists;
}

function receiveWholeList(engine: Engine, list: IFullList): IFullList | undefined {
  const { listId } = list.listInfo;
  reconcileWithItems(engine, list);
  markAsRead(engine, list);
  engine.freshLists.add(listId);
  engine.failedReads.delete(listId);
  const rebased = rebaseOntoList(engine, list, true);
  return rebased && keepUnreadItems(engine, rebased);
}

function markAsRead({ unreadItems }: Engine, { listItems }: IFullList) {
  for (const { id } of listItems) unreadItems.delete(id);
}

/** Keeps the rows of new items that the read was too early to return, as long as changes of them are pending. */
function keepUnreadItems({ queue, unreadItems, getState }: Engine, list: IFullList): IFullList {
  const cached = getState().list.allLists.get(list.listInfo.listId)?.listItems ?? [];
  const missing = cached.filter(({ id }) => unreadItems.has(id) && queue.forItem(id).length > 0);
  return missing.length > 0 ? { ...list, listItems: [...list.listItems, ...missing] } : list;
}

/**
 * Replaces a temporary list with the one that the service has created, and moves the changes made in it. The new list
 * is empty.
 */
function moveToNewList(engine: Engine, formerId: string, listInfo: ListInfo) {
  const { queue, dispatch, getState, freshLists } = engine;
  const { listId } = listInfo;
  swapListId(engine, formerId, listInfo);
  freshLists.add(listId);
  if (getState().list.currentListId === formerId) dispatch(change.setCurrentListId(listId));
  if (queue.forList(listId).length === 0) return;
  const list = rebaseOntoList(engine, { listInfo, listItems: [], listMetadata: [] }, true);
  if (!list) return void dispatch(change.deleteList(listInfo));
  dispatch(change.updateList(list.listInfo));
  dispatch(change.addBatchItems(list.listItems));
}

/** Moves items that were added before any list had been read to the default list, as soon as it is there. */
function moveToDefaultList(engine: Engine) {
  const { queue, dispatch, getState } = engine;
  const { allLists, currentListId } = getState().list;
  const pending = [...queue.forList(PLACEHOLDER_LIST_ID)];
  const isInState = allLists.has(PLACEHOLDER_LIST_ID);
  const listInfo = allLists.get(findListIdForNorraShoppingList(allLists))?.listInfo;
  if (pending.length === 0 || (isInState && !listInfo)) return;
  if (listInfo) {
    swapListId(engine, PLACEHOLDER_LIST_ID, listInfo);
    dispatch(change.deleteList(placeholderListInfo));
    if (!currentListId) dispatch(change.setCurrentListId(listInfo.listId));
  } else dispatch(change.createList(placeholderListInfo));
  const items = pending.flatMap(({ activity }) => (isItemWrite(activity) ? activity.getNewItems() : []));
  dispatch(change.addBatchItems(items.flatMap((item) => rebaseOntoItem(engine, item) ?? [])));
}

/** Moves pending changes from a temporary list id to the id from the service. */
export function swapListId({ queue }: Engine, formerId: string, listInfo: ListInfo) {
  // Each change builds on the one before: otherwise, renaming a list back to its first name would be lost.
  let latest = listInfo;
  for (const entry of [...queue.forList(formerId)]) {
    const { activity } = entry;
    queue.change(entry, () => {
      if (isItemWrite(activity)) activity.updateListId(listInfo.listId);
      else if (activity instanceof ListWriteActivity)
        latest = activity.rebaseOntoList({ listInfo: latest, listItems: [], listMetadata: [] }) ?? latest;
    });
  }
}
