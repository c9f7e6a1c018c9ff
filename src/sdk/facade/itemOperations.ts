/** Reads and changes of items. The v2 ones speak the second interface of the list service. */

import type { TaskDispatcher } from '../activities/engine/taskDispatcher';
import type { DuplicateItemActionHandler } from '../activities/items/duplicates/duplicateItemActionHandler';
import { createBatchItem, updateItem } from '../activities/items/duplicates/itemWrites';
import type { CreateItemsRequest } from '../activities/items/duplicates/mergeRequests';
import {
  GetListItemsActivity,
  GetListItemsByListIdActivity,
  type MergeOptions,
} from '../activities/items/reads/getListItems';
import {
  GetAllListItemsByIdV2Activity,
  GetPaginatedListItemsByIdV2Activity,
  type ItemsRequestBody,
} from '../activities/items/reads/getListItemsV2';
import { AddListItemActivity } from '../activities/items/writes/addListItem';
import { DeleteListItemActivity, DeleteListItemV2Activity } from '../activities/items/writes/deleteListItem';
import {
  CheckOffListItemActivity,
  EditListItemActivity,
  SpeakerFeedbackActivity,
  UpdateListItemActivity,
} from '../activities/items/writes/updateListItem';
import type { SdkTools } from '../config/tools';
import type { QueryParameters } from '../http/dataService';
import type { EventFacts, EventMetrics, RequestContext } from '../model/callerFacts';
import type { UpdateItemRequestBody } from '../model/itemsV2';
import type { ListItem } from '../model/lists';
import type { ListMetadata } from '../model/metadata';
import { FIRST_LIST_ID } from '../model/temporaryRecords';
import { findListIdForNorraShoppingList } from '../state/listMerges';

export function createItemOperations(
  tools: SdkTools,
  execute: TaskDispatcher['execute'],
  handler: DuplicateItemActionHandler,
) {
  /** Pressed while there was no list, which may have come since. */
  const homeOf = (listId: string): string =>
    listId || findListIdForNorraShoppingList(tools.getState()?.list.allLists ?? new Map()) || FIRST_LIST_ID;

  return {
    getAllListItemsAsync: (...values: AllListsRead) => execute(new GetListItemsActivity(tools, ...values)),
    getListItemsByListIdAsync: (...values: OneListRead) => execute(new GetListItemsByListIdActivity(tools, ...values)),

    getPaginatedListItemsByIdV2: (
      ...[listId, eventName, isActive, context, biParam, , metrics, body, query]: [
        ...ItemsRead,
        query?: QueryParameters,
      ]
    ) => {
      const className = 'GetPaginatedListItemsByIdV2Activity';
      const values = [listId, eventName, isActive, context, biParam, metrics, query, body, className] as const;
      return execute(new GetPaginatedListItemsByIdV2Activity(tools, ...values));
    },
    getAllListItemsByIdV2: (...[listId, eventName, isActive, context, biParam, , metrics, body]: ItemsRead) => {
      const className = 'GetAllListItemsByIdV2Activity';
      const values = [listId, eventName, isActive, context, biParam, metrics, body, className] as const;
      return execute(new GetAllListItemsByIdV2Activity(tools, ...values));
    },

    addItemToListAsync: (
      value: string,
      listId: string,
      eventName: string,
      category?: string,
      additionalBIParam?: EventFacts | null,
      metadata?: readonly ListMetadata[],
      isProfilePickerRetired = false,
      customBIMetrics?: EventMetrics | null,
    ) => {
      const further = [additionalBIParam, isProfilePickerRetired, customBIMetrics] as const;
      const home = homeOf(listId);
      return execute(new AddListItemActivity(tools, value, home, eventName, category, metadata, ...further));
    },
    createListItemBatchV2Async: (
      request: CreateItemsRequest,
      listId: string,
      eventName: string,
      ...[additionalBIParam, isProfilePickerRetired, preventDuplicate, customBIMetrics]: WriteOptions
    ) => {
      const home = homeOf(listId);
      const values = [request, home, eventName, additionalBIParam, isProfilePickerRetired, customBIMetrics] as const;
      return preventDuplicate
        ? handler.createItemsWithoutDuplicate(...values)
        : execute(createBatchItem(tools, ...values));
    },

    deleteListItemAsync: (...values: ItemDeletion) => execute(new DeleteListItemActivity(tools, ...values)),
    deleteListItemAsyncV2: (...values: ItemDeletion) => execute(new DeleteListItemV2Activity(tools, ...values)),

    editListItemAsync: (...values: ItemUpdate) => execute(new EditListItemActivity(tools, ...values)),
    checkoffListItemAsync: (...values: ItemUpdate) => execute(new CheckOffListItemActivity(tools, ...values)),
    updateListItemAsync: (
      oldListItem: ListItem,
      newListItem: ListItem,
      eventName: string,
      itemOperation: string,
      additionalBIParam?: EventFacts | null,
      isProfilePickerRetired = false,
    ) => {
      const further = [additionalBIParam, isProfilePickerRetired] as const;
      return execute(new UpdateListItemActivity(tools, oldListItem, newListItem, eventName, itemOperation, ...further));
    },
    updateListItemAsyncV2: (
      item: ListItem,
      body: UpdateItemRequestBody,
      eventName: string,
      ...[additionalBIParam, isProfilePickerRetired, preventDuplicate, customBIMetrics]: WriteOptions
    ) => {
      const values = [item, body, eventName, additionalBIParam, isProfilePickerRetired, customBIMetrics] as const;
      return preventDuplicate ? handler.updateItemWithoutDuplicate(...values) : execute(updateItem(tools, ...values));
    },
    speakerFeedbackAsync: (item: ListItem, eventName: string, additionalBIParam?: EventFacts | null) =>
      execute(new SpeakerFeedbackActivity(tools, item, eventName, additionalBIParam)),
  };
}

type AllListsRead = [
  eventName: string,
  contextHeader?: RequestContext | null,
  additionalBIParam?: EventFacts | null,
  mergeOptions?: MergeOptions,
  requestOptions?: QueryParameters,
];
type OneListRead = [
  listId: string,
  eventName: string,
  contextHeader?: RequestContext | null,
  additionalBIParam?: EventFacts | null,
  customBIMetrics?: EventMetrics | null,
  queryParameters?: QueryParameters,
];
type ItemsRead = [
  listId: string,
  eventName: string,
  isActiveList: boolean,
  contextHeader?: RequestContext | null,
  additionalBIParam?: EventFacts | null,
  ignored?: unknown,
  customBIMetrics?: EventMetrics | null,
  requestBodyParameters?: ItemsRequestBody,
];
type ItemDeletion = [
  item: ListItem,
  eventName: string,
  additionalBIParam?: EventFacts | null,
  customBIMetrics?: EventMetrics | null,
];
type WriteOptions = [
  additionalBIParam?: EventFacts | null,
  isProfilePickerRetired?: boolean,
  preventDuplicate?: boolean,
  customBIMetrics?: EventMetrics | null,
];
type ItemUpdate = [
  oldListItem: ListItem,
  newListItem: ListItem,
  eventName: string,
  additionalBIParam?: EventFacts | null,
  isProfilePickerRetired?: boolean,
  customBIMetrics?: EventMetrics | null,
];
