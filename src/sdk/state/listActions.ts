/** The actions of the `list` slice. It ignores some of the types: other slices handle them, or hosts may use them. */
import type { AllLists, IFullList, ListContainer, ListInfo, ListItem } from '../model/lists';
import type { CategoryOverrideMetadata, CollaboratorMetadata, ShareableMetadata } from '../model/metadata';

export const ListActionType = {
  ADD_ITEM: 'ADD_ITEM',
  ADD_ITEM_COMPLETE: 'ADD_ITEM_COMPLETE',
  ADD_BATCH_ITEMS: 'ADD_BATCH_ITEMS',
  ADD_BATCH_ITEMS_COMPLETE: 'ADD_BATCH_ITEMS_COMPLETE',
  DELETE_ITEM: 'DELETE_ITEM',
  DELETE_ITEM_COMPLETE: 'DELETE_ITEM_COMPLETE',
  UPDATE_ITEM: 'UPDATE_ITEM',
  UPDATE_ITEM_COMPLETE: 'UPDATE_ITEM_COMPLETE',
  MOVE_ITEM_COMPLETE: 'MOVE_ITEM_COMPLETE',
  SET_CURRENT_LIST: 'SET_CURRENT_LIST',
  CREATE_LIST: 'CREATE_LIST',
  CREATE_LIST_COMPLETE: 'CREATE_LIST_COMPLETE',
  DELETE_LIST: 'DELETE_LIST',
  DELETE_LIST_COMPLETE: 'DELETE_LIST_COMPLETE',
  UPDATE_LIST: 'UPDATE_LIST',
  UPDATE_LIST_COMPLETE: 'UPDATE_LIST_COMPLETE',
  CLEAR_LIST: 'CLEAR_LIST',
  CLEAR_LIST_COMPLETE: 'CLEAR_LIST_COMPLETE',
  FETCH_LIST_ITEMS: 'FETCH_LIST_ITEMS',
  FETCH_LIST_ITEMS_BY_LIST_ID: 'FETCH_LIST_ITEMS_BY_LIST_ID',
  FETCH_LIST_ITEMS_COMPLETE: 'FETCH_LIST_ITEMS_COMPLETE',
  FETCH_LIST_ITEMS_BY_LIST_ID_COMPLETE: 'FETCH_LIST_ITEMS_BY_LIST_ID_COMPLETE',
  FETCH_LIST_ITEMS_BY_LIST_ID_V2_COMPLETE: 'FETCH_LIST_ITEMS_BY_LIST_ID_V2_COMPLETE',
  FETCH_PAGINATED_LIST_ITEMS_BY_LIST_ID_V2_COMPLETE: 'FETCH_PAGINATED_LIST_ITEMS_BY_LIST_ID_V2_COMPLETE',
  FETCH_ALL_LIST_ITEMS_BY_LIST_ID_V2_COMPLETE: 'FETCH_ALL_LIST_ITEMS_BY_LIST_ID_V2_COMPLETE',
  FETCH_LISTS_V2_COMPLETE: 'FETCH_LISTS_V2_COMPLETE',
  CHANGE_CATEGORY_COMPLETE: 'CHANGE_CATEGORY_COMPLETE',
  DELETE_LINK_COMPLETE: 'DELETE_LINK_COMPLETE',
  UPDATE_SHARE_STATUS_COMPLETE: 'UPDATE_SHARE_STATUS_COMPLETE',
  DELETE_LIST_COLLABORATOR_COMPLETE: 'DELETE_LIST_COLLABORATOR_COMPLETE',
  ADD_LIST_COLLABORATOR_COMPLETE: 'ADD_LIST_COLLABORATOR_COMPLETE',
  RESET_UPDATE_SOURCES: 'RESET_UPDATE_SOURCES',
  REMOVE_RECOMMENDATION_METADATA_FROM_CURRENT_LIST: 'REMOVE_RECOMMENDATION_METADATA_FROM_CURRENT_LIST',
  COMPLETE_ACTION_SYNC: 'COMPLETE_ACTION_SYNC',
  START_ACTION_SYNC: 'START_ACTION_SYNC',
  ADD_OPERATION_TO_QUEUE: 'ADD_OPERATION_TO_QUEUE',
  REMOVE_ACTIONS_FROM_QUEUE: 'REMOVE_ACTIONS_FROM_QUEUE',
  TOGGLE_BOTTOM_SHEET: 'TOGGLE_BOTTOM_SHEET',
  DO_NOTHING: 'DO_NOTHING',
  USER_SIGN_IN_SUCCESS: 'USER_SIGN_IN_SUCCESS',
  USER_SIGN_IN_FAILURE: 'USER_SIGN_IN_FAILURE',
  USER_AUTH_FAILURE: 'USER_AUTH_FAILURE',
  USER_SIGNED_OUT: 'USER_SIGNED_OUT',
  REFRESH_ACCESS_TOKEN: 'REFRESH_ACCESS_TOKEN',
} as const;
const Type = ListActionType;

const action = <const T extends string, P>(type: T, payload: P) => ({ type, payload });

export const addItem = (item: ListItem) => action(Type.ADD_ITEM, { item });
export const addItemComplete = (item: ListItem, status: boolean, oldItem: ListItem) =>
  action(Type.ADD_ITEM_COMPLETE, { item, status, oldItem });
/** The items must belong to the same list. */
export const addBatchItems = (items: readonly ListItem[]) => action(Type.ADD_BATCH_ITEMS, { items });
export const addBatchItemsComplete = (items: readonly ListItem[], status: boolean) =>
  action(Type.ADD_BATCH_ITEMS_COMPLETE, { items, status });
export const deleteItem = (item: ListItem) => action(Type.DELETE_ITEM, { item });
export const deleteItemComplete = (item: ListItem, status: boolean) =>
  action(Type.DELETE_ITEM_COMPLETE, { item, status });
export const updateListItem = (item: ListItem) => action(Type.UPDATE_ITEM, { item });
export const updateListItemComplete = (item: ListItem, status: boolean) =>
  action(Type.UPDATE_ITEM_COMPLETE, { item, status });
export const moveItemComplete = (item: ListItem) => action(Type.MOVE_ITEM_COMPLETE, { item });

export const setCurrentListId = (listId: string) => action(Type.SET_CURRENT_LIST, { listId });
export const createList = (listInfo: ListInfo) => action(Type.CREATE_LIST, { listInfo });
export const createListComplete = (listInfo: ListInfo, status: boolean, oldListInfo?: ListInfo) =>
  action(Type.CREATE_LIST_COMPLETE, { listInfo, status, oldListInfo });
export const updateList = (listInfo: ListInfo) => action(Type.UPDATE_LIST, { listInfo });
export const updateListComplete = (listInfo: ListInfo, status: boolean) =>
  action(Type.UPDATE_LIST_COMPLETE, { listInfo, status });
export const deleteList = (listInfo: ListInfo) => action(Type.DELETE_LIST, { listInfo });
export const deleteListComplete = (status: boolean, oldListInfo: ListInfo) =>
  action(Type.DELETE_LIST_COMPLETE, { status, oldListInfo });
export const clearList = (listId: string) => action(Type.CLEAR_LIST, { listId });
export const clearListComplete = (listId: string, status: 'COMMIT' | 'ROLLBACK', listItems: readonly ListItem[] = []) =>
  action(Type.CLEAR_LIST_COMPLETE, { listId, status, listItems });

export type FetchListItemsResponse = {
  status: boolean;
  syncing: boolean;
  allLists: AllLists;
  extraArguments?: { shouldCopyAllBrands?: boolean; brandId?: string } | undefined;
};
export const fetchListItemsComplete = (fetchListItemsResponse: FetchListItemsResponse) =>
  action(Type.FETCH_LIST_ITEMS_COMPLETE, { fetchListItemsResponse });
/** `marksUpdates`: whether to mark items that others have changed, as a fetch of all lists does. */
export const fetchListItemsByListIdComplete = (
  list: IFullList,
  status: boolean,
  syncing: boolean,
  marksUpdates = false,
) => action(Type.FETCH_LIST_ITEMS_BY_LIST_ID_COMPLETE, { list, status, syncing, marksUpdates });
export const fetchPaginatedListItemsByListIdV2Complete = (
  isActiveList: boolean,
  currentList: IFullList,
  requestBodyNextToken?: string,
) =>
  action(Type.FETCH_PAGINATED_LIST_ITEMS_BY_LIST_ID_V2_COMPLETE, { isActiveList, currentList, requestBodyNextToken });
export const fetchAllListItemsByListIdV2Complete = (isActiveList: boolean, currentList: IFullList) =>
  action(Type.FETCH_ALL_LIST_ITEMS_BY_LIST_ID_V2_COMPLETE, { isActiveList, currentList });
/** Updates the headers of all lists. Existing items stay. */
export const fetchListsV2Complete = (allListsInfoContainer: ReadonlyMap<string, ListContainer>) =>
  action(Type.FETCH_LISTS_V2_COMPLETE, { allListsInfoContainer });

export const changeCategoryComplete = (listInfo: ListInfo, categoryOverride: CategoryOverrideMetadata) =>
  action(Type.CHANGE_CATEGORY_COMPLETE, { listInfo, categoryOverride });
export const updateShareStatusComplete = (listId: string, shareableContainer: ShareableMetadata) =>
  action(Type.UPDATE_SHARE_STATUS_COMPLETE, { listId, shareableContainer });
export const deleteLinkComplete = (listId: string, shareableContainer: ShareableMetadata) =>
  action(Type.DELETE_LINK_COMPLETE, { listId, shareableContainer });
export const deleteListCollaboratorsComplete = (listId: string, collaboratorContainer: CollaboratorMetadata) =>
  action(Type.DELETE_LIST_COLLABORATOR_COMPLETE, { listId, collaboratorContainer });
/** No reducer handles this action. Its data is in the action itself, not in a `payload` as in the others. */
export const addListCollaboratorsComplete = (listId: string, collaboratorContainer: CollaboratorMetadata) => ({
  type: Type.ADD_LIST_COLLABORATOR_COMPLETE,
  listId,
  collaboratorContainer,
});

export const resetUpdateSources = (listId: string) => action(Type.RESET_UPDATE_SOURCES, { listId });
export const removeRecommendationInfoFromCurrentList = () => ({
  type: Type.REMOVE_RECOMMENDATION_METADATA_FROM_CURRENT_LIST,
});
export const completeActionSync = (wasSuccessful: boolean, items: AllLists) =>
  action(Type.COMPLETE_ACTION_SYNC, { wasSuccessful, items });

/** Sent if another customer signs in, or if the last sign-in is too old. */
export const RESET_STORE = 'RESET_STORE';
export const resetStore = () => ({ type: RESET_STORE }) as const;

export type ListAction = ReturnType<
  | typeof addItem
  | typeof addItemComplete
  | typeof addBatchItems
  | typeof addBatchItemsComplete
  | typeof deleteItem
  | typeof deleteItemComplete
  | typeof updateListItem
  | typeof updateListItemComplete
  | typeof moveItemComplete
  | typeof setCurrentListId
  | typeof createList
  | typeof createListComplete
  | typeof updateList
  | typeof updateListComplete
  | typeof deleteList
  | typeof deleteListComplete
  | typeof clearList
  | typeof clearListComplete
  | typeof fetchListItemsComplete
  | typeof fetchListItemsByListIdComplete
  | typeof fetchPaginatedListItemsByListIdV2Complete
  | typeof fetchAllListItemsByListIdV2Complete
  | typeof fetchListsV2Complete
  | typeof changeCategoryComplete
  | typeof updateShareStatusComplete
  | typeof deleteLinkComplete
  | typeof deleteListCollaboratorsComplete
  | typeof resetUpdateSources
  | typeof removeRecommendationInfoFromCurrentList
  | typeof completeActionSync
  | typeof resetStore
>;

const listActionTypes: ReadonlySet<string> = new Set(Object.values(ListActionType));
export const isListAction = (action: { readonly type: string }): action is ListAction =>
  listActionTypes.has(action.type);
