/** Takes the service's answers to the state, each kind with the waiting changes laid over it. */
import type { AllLists, IFullList, ListContainer, ListInfo, ListItem } from '~/sdk/model/lists';
import { FIRST_LIST_ID, firstListInfo, OFFLINE_ITEM_ID_PREFIX } from '~/sdk/model/temporaryRecords';
import * as change from '~/sdk/state/listActions';
import { findListIdForNorraShoppingList } from '~/sdk/state/listMerges';
import { ListWriteActivity } from './activity';
import type { Engine } from './engine';
import { judgeByItems, judgeByLists } from './evidence';
import { layOverInfo, layOverItem, layOverList } from './layOver';
import { isItemWrite } from './queue';

const { ListActionType: Type } = change;

/** For everything that activities dispatch when they are answered or undone. */
export function show(engine: Engine, action: change.ListAction): void {
  take(engine, action);
  moveHome(engine);
}

function take(engine: Engine, action: change.ListAction): void {
  const { dispatch } = engine;
  switch (action.type) {
    case Type.ADD_ITEM_COMPLETE: {
      const { item, status, oldItem } = action.payload;
      const laid = status ? layOverItem(engine, item, oldItem.id) : item;
      if (laid) dispatch(change.addItemComplete(laid, status, oldItem));
      return;
    }
    case Type.ADD_BATCH_ITEMS_COMPLETE: {
      const { items, status } = action.payload;
      const laid = status ? items.flatMap((item) => layOverNewItem(engine, item) ?? []) : items;
      dispatch(change.addBatchItemsComplete(laid, status));
      return;
    }
    case Type.UPDATE_ITEM_COMPLETE: {
      const laid = layOverItem(engine, action.payload.item);
      // Where a read has shown the item to be gone, neither a success nor an undo brings a row back.
      if (laid && isHeld(engine, laid)) dispatch(change.updateListItemComplete(laid, action.payload.status));
      return;
    }
    case Type.ADD_ITEM: {
      const laid = layOverItem(engine, action.payload.item);
      if (laid) dispatch(change.addItem(laid));
      return;
    }
    case Type.DELETE_ITEM_COMPLETE: {
      const { item, status } = action.payload;
      const laid = status ? item : layOverItem(engine, item);
      if (laid) dispatch(change.deleteItemComplete(laid, status));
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
      const laid = layOverInfo(engine, listInfo);
      if (laid) dispatch(change.updateListComplete(laid, status));
      return;
    }
    case Type.DELETE_LIST_COMPLETE: {
      const { status, oldListInfo } = action.payload;
      const laid = status ? oldListInfo : layOverInfo(engine, oldListInfo);
      // It comes back without its items.
      engine.freshLists.delete(oldListInfo.listId);
      if (laid) dispatch(change.deleteListComplete(status, laid));
      return;
    }
    case Type.CLEAR_LIST_COMPLETE: {
      const { listId, status, listItems } = action.payload;
      // Every item has a new version.
      engine.freshLists.delete(listId);
      const held = engine.getState().list.allLists.get(listId);
      const laid = held && status === 'ROLLBACK' ? layOverList(engine, { ...held, listItems }, true) : undefined;
      dispatch(change.clearListComplete(listId, status, laid?.listItems ?? listItems));
      return;
    }
    case Type.FETCH_LIST_ITEMS_COMPLETE: {
      const response = action.payload.fetchListItemsResponse;
      dispatch(change.fetchListItemsComplete({ ...response, allLists: takeAllLists(engine, response.allLists) }));
      return;
    }
    case Type.FETCH_LIST_ITEMS_BY_LIST_ID_COMPLETE: {
      const list = takeWholeList(engine, action.payload.list);
      if (list) dispatch(change.fetchListItemsByListIdComplete(list, true, false));
      return;
    }
    case Type.FETCH_ALL_LIST_ITEMS_BY_LIST_ID_V2_COMPLETE: {
      const list = takeWholeList(engine, action.payload.currentList);
      if (list) dispatch(change.fetchAllListItemsByListIdV2Complete(action.payload.isActiveList, list));
      return;
    }
    case Type.FETCH_PAGINATED_LIST_ITEMS_BY_LIST_ID_V2_COMPLETE: {
      const { isActiveList, currentList, requestBodyNextToken } = action.payload;
      // The first page takes the place of all items held, those waiting to be created included.
      const list = layOverList(engine, currentList, !requestBodyNextToken);
      if (list) dispatch(change.fetchPaginatedListItemsByListIdV2Complete(isActiveList, list, requestBodyNextToken));
      return;
    }
    case Type.FETCH_LISTS_V2_COMPLETE:
      dispatch(change.fetchListsV2Complete(takeListContainers(engine, action.payload.allListsInfoContainer)));
      return;
    default:
      dispatch(action);
  }
}

const layOverNewItem = (engine: Engine, item: ListItem) =>
  layOverItem(engine, item, OFFLINE_ITEM_ID_PREFIX + item.localId);

const isHeld = ({ getState }: Engine, item: ListItem): boolean =>
  getState()
    .list.allLists.get(item.mergedListId)
    ?.listItems.some(({ id }) => id === item.id) ?? false;

/** All lists that we see: what the answer lacks is gone, except lists that the service does not know yet. */
function takeAllLists(engine: Engine, fetched: AllLists): AllLists {
  judgeByLists(engine, fetched);
  const lists = new Map<string, IFullList>();
  for (const [listId, list] of fetched) {
    const laid = takeWholeList(engine, list);
    if (laid) lists.set(listId, laid);
  }
  return addNewLists(engine, lists);
}

function takeListContainers(
  engine: Engine,
  fetched: ReadonlyMap<string, ListContainer>,
): ReadonlyMap<string, ListContainer> {
  judgeByLists(engine, fetched);
  const lists = new Map<string, ListContainer>();
  for (const [listId, list] of fetched) {
    const listInfo = layOverInfo(engine, list.listInfo);
    if (listInfo) lists.set(listId, { ...list, listInfo });
  }
  return addNewLists(engine, lists);
}

function addNewLists<List>({ queue, getState }: Engine, lists: Map<string, List | IFullList>) {
  for (const { activity } of queue.listWrites) {
    const listId = activity.getListId();
    const held = listId !== undefined && activity.getOperation() === 'CREATE' && getState().list.allLists.get(listId);
    if (held) lists.set(held.listInfo.listId, held);
  }
  return lists;
}

function takeWholeList(engine: Engine, list: IFullList): IFullList | undefined {
  const { listId } = list.listInfo;
  judgeByItems(engine, list);
  engine.freshLists.add(listId);
  engine.troubles.delete(listId);
  return layOverList(engine, list, true);
}

/** A new list comes empty and under a new id. What was made in it meanwhile moves with it. */
function moveToNewList(engine: Engine, formerId: string, listInfo: ListInfo) {
  const { queue, dispatch, getState, freshLists } = engine;
  const { listId } = listInfo;
  swapListId(engine, formerId, listInfo);
  freshLists.add(listId);
  if (getState().list.currentListId === formerId) dispatch(change.setCurrentListId(listId));
  if (queue.ofList(listId).length === 0) return;
  const list = layOverList(engine, { listInfo, listItems: [], listMetadata: [] }, true);
  if (!list) return void dispatch(change.deleteList(listInfo));
  dispatch(change.updateList(list.listInfo));
  dispatch(change.addBatchItems(list.listItems));
}

/** What was typed before any list had come goes to the default list as soon as that is here. */
function moveHome(engine: Engine) {
  const { queue, dispatch, getState } = engine;
  const { allLists, currentListId } = getState().list;
  const waiting = [...queue.ofList(FIRST_LIST_ID)];
  const others = new Map(allLists);
  const isHeld = others.delete(FIRST_LIST_ID);
  const listInfo = others.get(findListIdForNorraShoppingList(others))?.listInfo;
  if (waiting.length === 0 || (isHeld && !listInfo)) return;
  if (listInfo) {
    swapListId(engine, FIRST_LIST_ID, listInfo);
    dispatch(change.deleteList(firstListInfo));
    if (!currentListId) dispatch(change.setCurrentListId(listInfo.listId));
  } else dispatch(change.createList(firstListInfo));
  const items = waiting.flatMap(({ activity }) => (isItemWrite(activity) ? activity.getNewItems() : []));
  dispatch(change.addBatchItems(items.flatMap((item) => layOverItem(engine, item) ?? [])));
}

/** Changes of a list that had a temporary id go to the id that the service gave it. */
export function swapListId({ queue }: Engine, formerId: string, listInfo: ListInfo) {
  for (const entry of [...queue.ofList(formerId)]) {
    const { activity } = entry;
    queue.change(entry, () => {
      if (isItemWrite(activity)) activity.updateListId(listInfo.listId);
      else if (activity instanceof ListWriteActivity)
        activity.layOverList({ listInfo, listItems: [], listMetadata: [] });
    });
  }
}
