import type { SdkTools } from '~/sdk/config/tools';
import type { UpdateItemRequestBody } from '~/sdk/model/itemsV2';
import type { ListItem } from '~/sdk/model/lists';
import type { Fields } from '~/sdk/model/shapes';
import type { TaskDispatcher } from '../../engine/taskDispatcher';
import { CreateListItemBatchV2Activity } from '../writes/createListItemBatchV2';
import { DeleteListItemV2Activity } from '../writes/deleteListItem';
import { ITEM_OPERATIONS_V2 } from '../writes/operations';
import { UpdateListItemV2Activity } from '../writes/updateListItemV2';
import type { CreateItemsRequest } from './mergeRequests';

type Execute = TaskDispatcher['execute'];
type Further = Fields | null | undefined;

export type ItemWriters = ReturnType<typeof createItemWriters>;

/** The three changes of items through the second interface, with or without a look at duplicates before. */
export const createItemWriters = (tools: SdkTools, execute: Execute) => ({
  deleteItem: (item: ListItem, eventName: string, additionalBIParam?: Further, customBIMetrics?: Further) =>
    execute(new DeleteListItemV2Activity(tools, item, eventName, additionalBIParam, customBIMetrics)),

  updateItem: (
    item: ListItem,
    body: UpdateItemRequestBody,
    eventName: string,
    additionalBIParam?: Further,
    isProfilePickerRetired = false,
    customBIMetrics?: Further,
  ) =>
    execute(
      new UpdateListItemV2Activity(
        tools,
        item,
        body,
        eventName,
        ITEM_OPERATIONS_V2.UPDATE,
        additionalBIParam,
        isProfilePickerRetired,
        customBIMetrics,
        UpdateListItemV2Activity.getClassName(),
      ),
    ),

  createBatchItem: (
    { requestBodyParams, itemsCategory, listOfListItemMetadata }: CreateItemsRequest,
    listId: string,
    eventName: string,
    additionalBIParam?: Further,
    isProfilePickerRetired = false,
    customBIMetrics?: Further,
  ) =>
    execute(
      new CreateListItemBatchV2Activity(
        tools,
        requestBodyParams,
        listId,
        eventName,
        itemsCategory ?? requestBodyParams.items.map(() => ''),
        listOfListItemMetadata ?? requestBodyParams.items.map(() => undefined),
        additionalBIParam,
        isProfilePickerRetired,
        customBIMetrics,
      ),
    ),
});
