/** The slice of the customer's lists: what the service has returned, with pending changes applied on top. */
import type { AllLists, IFullList, ListItem } from '../model/lists';
import { PLACEHOLDER_LIST_ID } from '../model/temporaryRecords';
import { type ListAction, RESET_STORE, ListActionType as Type } from './listActions';
import {
  addEmptyList,
  changeItems,
  changeList,
  markAsLocal,
  putItem,
  putList,
  removeItem,
  removeList,
  updateListInfo,
  without,
} from './listChanges';
import {
  findListIdForNorraShoppingList,
  forgetETag,
  hasProducts,
  keepHeaderData,
  mergeAllLists,
  mergeETagContext,
  mergeListInfoForAllLists,
  mergePaginatedListItems,
  mergeSingleListFromCache,
} from './listMerges';
import { changeCategory, removeCollaborator, updateShareable, withoutRecommendations } from './listMetadata';
import type { RootState } from './rootState';
import { mapStable } from './structuralSharing';

export type ETagContext = {
  readonly lists: readonly {
    readonly listId: string;
    readonly eTags: readonly { readonly name: string; readonly value: string }[];
  }[];
};

export type IListState = {
  /** In order of arrival. A list that was removed and comes back is last. */
  readonly allLists: AllLists;
  readonly currentListId: string;
  /** Time of the last successful fetch of items. 0: never. */
  readonly lastRefresh: number;
  /** For each list, the ETag of the store's products in the state. Sent with reads, so that only new products come. */
  readonly eTagContext: ETagContext;
  /** `false` until all lists, or at least their headers, have been fetched. Not stored. */
  readonly hasAllLists: boolean;
};

export const initialListState: IListState = {
  allLists: new Map(),
  currentListId: '',
  lastRefresh: 0,
  eTagContext: { lists: [] },
  hasAllLists: false,
};

export function listReducer(state = initialListState, action: ListAction): IListState {
  switch (action.type) {
    case Type.ADD_ITEM:
      return putItem(state, action.payload.item);
    case Type.ADD_ITEM_COMPLETE: {
      const { item, status, oldItem } = action.payload;
      if (!status) return removeItem(state, item);
      return changeItems(state, oldItem.mergedListId, (items) => [
        ...without(without(items, oldItem.id), item.id),
        item,
      ]);
    }
    case Type.ADD_BATCH_ITEMS:
      return putBatch(state, action.payload.items);
    case Type.ADD_BATCH_ITEMS_COMPLETE: {
      const { items, status } = action.payload;
      return status ? putBatch(state, items) : items.reduce(removeItem, state);
    }
    case Type.DELETE_ITEM:
    case Type.MOVE_ITEM_COMPLETE:
      return removeItem(state, action.payload.item);
    case Type.DELETE_ITEM_COMPLETE:
      return action.payload.status ? state : putItem(state, action.payload.item);
    case Type.UPDATE_ITEM:
      return putItem(state, markAsLocal(action.payload.item));
    case Type.UPDATE_ITEM_COMPLETE: {
      const { item } = action.payload;
      const next = putItem(state, markAsLocal(item));
      // A renamed item has no products yet. Forget the ETag, so that the next read returns them.
      if (hasProducts(item)) return next;
      const eTagContext = forgetETag(next.eTagContext, item.mergedListId);
      return eTagContext === next.eTagContext ? next : { ...next, eTagContext };
    }
    case Type.SET_CURRENT_LIST:
      return withCurrentList(state, action.payload.listId);

    case Type.CREATE_LIST:
      return addEmptyList(state, action.payload.listInfo);
    case Type.CREATE_LIST_COMPLETE: {
      const { listInfo, status, oldListInfo } = action.payload;
      if (!status) return removeList(state, listInfo.listId);
      return oldListInfo ? addEmptyList(removeList(state, oldListInfo.listId), listInfo) : state;
    }
    case Type.DELETE_LIST: {
      const { listId } = action.payload.listInfo;
      const next = removeList(state, listId);
      if (listId !== state.currentListId) return next;
      // Open the default list at once: items added to a list that is gone would be lost. Fetch all lists again: if the
      // service has rejected a new list, another device may have created one of the same name.
      return { ...next, currentListId: findListIdForNorraShoppingList(next.allLists), hasAllLists: false };
    }
    case Type.DELETE_LIST_COMPLETE:
      return action.payload.status ? state : addEmptyList(state, action.payload.oldListInfo, true);
    case Type.UPDATE_LIST:
      return updateListInfo(state, action.payload.listInfo);
    case Type.UPDATE_LIST_COMPLETE:
      return action.payload.status ? state : updateListInfo(state, action.payload.listInfo);
    case Type.CLEAR_LIST:
      return changeList(state, action.payload.listId, ({ nextToken: _, ...list }) => ({
        ...list,
        listItems: mapStable(list.listItems, (item) => (item.completed ? item : { ...item, completed: true })),
      }));
    case Type.CLEAR_LIST_COMPLETE: {
      const { listId, status, listItems } = action.payload;
      if (status === 'COMMIT') return state;
      return changeList(state, listId, ({ nextToken: _, ...list }) => ({ ...list, listItems }));
    }

    case Type.FETCH_LIST_ITEMS_COMPLETE: {
      const response = action.payload.fetchListItemsResponse;
      if (!response.status || response.syncing) return state;
      const eTagContext = mergeETagContext(state.eTagContext, response.allLists);
      return withRefreshTime({ ...state, ...mergeAllLists(state, response), eTagContext, hasAllLists: true });
    }
    case Type.FETCH_LIST_ITEMS_BY_LIST_ID_COMPLETE: {
      const { list, status, syncing, marksUpdates } = action.payload;
      return status && !syncing
        ? withRefreshTime(putList(state, mergeSingleListFromCache(state.allLists, list, marksUpdates)))
        : state;
    }
    case Type.FETCH_PAGINATED_LIST_ITEMS_BY_LIST_ID_V2_COMPLETE: {
      const { isActiveList, currentList, requestBodyNextToken } = action.payload;
      const list = mergePaginatedListItems(state.allLists, currentList, requestBodyNextToken);
      return putListV2(state, list, isActiveList);
    }
    case Type.FETCH_ALL_LIST_ITEMS_BY_LIST_ID_V2_COMPLETE: {
      const { isActiveList, currentList } = action.payload;
      const described = keepHeaderData(currentList, state.allLists.get(currentList.listInfo.listId));
      return putListV2(state, mergeSingleListFromCache(state.allLists, described), isActiveList);
    }
    case Type.FETCH_LISTS_V2_COMPLETE: {
      const allLists = mergeListInfoForAllLists(state.allLists, action.payload.allListsInfoContainer);
      return allLists === state.allLists && state.hasAllLists ? state : { ...state, allLists, hasAllLists: true };
    }

    case Type.CHANGE_CATEGORY_COMPLETE: {
      const { listInfo, categoryOverride } = action.payload;
      return changeList(state, listInfo.listId, (list) => changeCategory(list, categoryOverride));
    }
    case Type.DELETE_LINK_COMPLETE:
    case Type.UPDATE_SHARE_STATUS_COMPLETE: {
      const { listId, shareableContainer } = action.payload;
      return changeList(state, listId, (list) => updateShareable(list, shareableContainer));
    }
    case Type.DELETE_LIST_COLLABORATOR_COMPLETE: {
      const { listId, collaboratorContainer } = action.payload;
      return changeList(state, listId, (list) => removeCollaborator(list, collaboratorContainer));
    }
    case Type.RESET_UPDATE_SOURCES:
      return changeItems(state, action.payload.listId, (items) => mapStable(items, markAsLocal));
    case Type.REMOVE_RECOMMENDATION_METADATA_FROM_CURRENT_LIST:
      return changeItems(state, state.currentListId, (items) => mapStable(items, withoutRecommendations));
    case Type.COMPLETE_ACTION_SYNC:
      return action.payload.wasSuccessful ? [...action.payload.items.values()].reduce(putList, state) : state;
    case RESET_STORE:
      return initialListState;
    default:
      return state;
  }
}

function putBatch(state: IListState, items: readonly ListItem[]): IListState {
  const ids = new Set(items.map(({ id }) => id));
  const localIds = new Set(items.map(({ localId }) => localId).filter(Boolean));
  return changeItems(state, items[0]?.mergedListId, (current) => [
    ...current.filter(({ id, localId }) => !ids.has(id) && !localIds.has(localId)),
    ...items,
  ]);
}

/**
 * Stores a list that the v2 API has returned, which has no products of a store. Forgets their ETag, so that the next read
 * in the store returns them.
 */
function putListV2(state: IListState, list: IFullList, isActiveList: boolean): IListState {
  const { listId } = list.listInfo;
  const next = { ...putList(state, list), eTagContext: forgetETag(state.eTagContext, listId) };
  return withRefreshTime(isActiveList ? withCurrentList(next, listId) : next);
}

const withCurrentList = (state: IListState, currentListId: string): IListState =>
  currentListId === state.currentListId ? state : { ...state, currentListId };

const withRefreshTime = (state: IListState): IListState => ({ ...state, lastRefresh: Date.now() });

export const allListsSelector = (state: RootState) => state.list.allLists;
export const currentListIdSelector = (state: RootState) => state.list.currentListId;

export const currentListSelector = ({ list }: RootState) =>
  list.allLists?.get(list.currentListId || PLACEHOLDER_LIST_ID);

/** Whether the items of the current list have been read, at any time. */
export function isListRefreshedSelector({ list }: RootState): boolean {
  // `lastRefresh` isn't enough: to send a pending change, the queue may read a list before any list is the current one.
  const currentList = list.allLists.get(list.currentListId);
  return list.lastRefresh !== 0 && currentList !== undefined && !currentList.isHeaderOnly;
}

const noItems: readonly ListItem[] = [];
export const currentListItemsSelector = (state: RootState) => currentListSelector(state)?.listItems ?? noItems;
