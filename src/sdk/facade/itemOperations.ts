/** Operations on items. Those with V2 in their name use the v2 API. */

import { createBatchItem, updateItem } from '~/sdk/activities/items/duplicates/createItemWrites';
import type { EventMetrics, EventProperties, RequestContext } from '~/sdk/model/callerContext';
import type { DuplicateItemActionHandler } from '../activities/items/duplicates/duplicateItemActionHandler';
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
import type { UpdateItemRequestBody } from '../model/itemsV2';
import type { ListItem } from '../model/lists';
import type { ListMetadata } from '../model/metadata';
import { PLACEHOLDER_LIST_ID } from '../model/temporaryRecords';
import type { TaskDispatcher } from '../queue/taskDispatcher';
import { findListIdForNorraShoppingList } from '../state/listMerges';

export function createItemOperations(
  tools: SdkTools,
  execute: TaskDispatcher['execute'],
  handler: DuplicateItemActionHandler,
) {
  /** Callers pass an empty id if there was no list yet. It may have arrived since. */
  const resolveListId = (listId: string): string =>
    listId || findListIdForNorraShoppingList(tools.getState()?.list.allLists ?? new Map()) || PLACEHOLDER_LIST_ID;

  return {
    getAllListItemsAsync: (...values: GetAllListsArguments) => execute(new GetListItemsActivity(tools, ...values)),
    getListItemsByListIdAsync: (...values: GetListArguments) =>
      execute(new GetListItemsByListIdActivity(tools, ...values)),

    getPaginatedListItemsByIdV2: (
      ...[listId, eventName, isActive, context, biParam, , metrics, body, query]: [
        ...GetItemsArguments,
        query?: QueryParameters,
      ]
    ) =>
      execute(
        new GetPaginatedListItemsByIdV2Activity(
          tools,
          listId,
          eventName,
          isActive,
          context,
          biParam,
          metrics,
          query,
          body,
          'GetPaginatedListItemsByIdV2Activity',
        ),
      ),
    getAllListItemsByIdV2: (...[listId, eventName, isActive, context, biParam, , metrics, body]: GetItemsArguments) =>
      execute(
        new GetAllListItemsByIdV2Activity(
          tools,
          listId,
          eventName,
          isActive,
          context,
          biParam,
          metrics,
          body,
          'GetAllListItemsByIdV2Activity',
        ),
      ),

    addItemToListAsync: (
      value: string,
      listId: string,
      eventName: string,
      category?: string,
      additionalBIParam?: EventProperties | null,
      metadata?: readonly ListMetadata[],
      isProfilePickerRetired = false,
      customBIMetrics?: EventMetrics | null,
    ) =>
      execute(
        new AddListItemActivity(
          tools,
          value,
          resolveListId(listId),
          eventName,
          category,
          metadata,
          additionalBIParam,
          isProfilePickerRetired,
          customBIMetrics,
        ),
      ),
    createListItemBatchV2Async: (
      request: CreateItemsRequest,
      listId: string,
      eventName: string,
      ...[additionalBIParam, isProfilePickerRetired, preventDuplicate, customBIMetrics]: WriteOptions
    ) => {
      const targetListId = resolveListId(listId);
      const values = [
        request,
        targetListId,
        eventName,
        additionalBIParam,
        isProfilePickerRetired,
        customBIMetrics,
      ] as const;
      return preventDuplicate
        ? handler.createItemsWithoutDuplicate(...values)
        : execute(createBatchItem(tools, ...values));
    },

    deleteListItemAsync: (...values: DeleteItemArguments) => execute(new DeleteListItemActivity(tools, ...values)),
    deleteListItemAsyncV2: (...values: DeleteItemArguments) => execute(new DeleteListItemV2Activity(tools, ...values)),

    editListItemAsync: (...values: UpdateItemArguments) => execute(new EditListItemActivity(tools, ...values)),
    checkoffListItemAsync: (...values: UpdateItemArguments) => execute(new CheckOffListItemActivity(tools, ...values)),
    updateListItemAsync: (
      oldListItem: ListItem,
      newListItem: ListItem,
      eventName: string,
      itemOperation: string,
      additionalBIParam?: EventProperties | null,
      isProfilePickerRetired = false,
    ) =>
      execute(
        new UpdateListItemActivity(
          tools,
          oldListItem,
          newListItem,
          eventName,
          itemOperation,
          additionalBIParam,
          isProfilePickerRetired,
        ),
      ),
    updateListItemAsyncV2: (
      item: ListItem,
      body: UpdateItemRequestBody,
      eventName: string,
      ...[additionalBIParam, isProfilePickerRetired, preventDuplicate, customBIMetrics]: WriteOptions
    ) => {
      const values = [item, body, eventName, additionalBIParam, isProfilePickerRetired, customBIMetrics] as const;
      return preventDuplicate ? handler.updateItemWithoutDuplicate(...values) : execute(updateItem(tools, ...values));
    },
    speakerFeedbackAsync: (item: ListItem, eventName: string, additionalBIParam?: EventProperties | null) =>
      execute(new SpeakerFeedbackActivity(tools, item, eventName, additionalBIParam)),
  };
}

type GetAllListsArguments = [
  eventName: string,
  contextHeader?: RequestContext | null,
  additionalBIParam?: EventProperties | null,
  mergeOptions?: MergeOptions,
  requestOptions?: QueryParameters,
];
type GetListArguments = [
  listId: string,
  eventName: string,
  contextHeader?: RequestContext | null,
  additionalBIParam?: EventProperties | null,
  customBIMetrics?: EventMetrics | null,
  queryParameters?: QueryParameters,
];
type GetItemsArguments = [
  listId: string,
  eventName: string,
  isActiveList: boolean,
  contextHeader?: RequestContext | null,
  additionalBIParam?: EventProperties | null,
  ignored?: unknown,
  customBIMetrics?: EventMetrics | null,
  requestBodyParameters?: ItemsRequestBody,
];
type DeleteItemArguments = [
  item: ListItem,
  eventName: string,
  additionalBIParam?: EventProperties | null,
  customBIMetrics?: EventMetrics | null,
];
type WriteOptions = [
  additionalBIParam?: EventProperties | null,
  isProfilePickerRetired?: boolean,
  preventDuplicate?: boolean,
  customBIMetrics?: EventMetrics | null,
];
type UpdateItemArguments = [
  oldListItem: ListItem,
  newListItem: ListItem,
  eventName: string,
  additionalBIParam?: EventProperties | null,
  isProfilePickerRetired?: boolean,
  customBIMetrics?: EventMetrics | null,
];
