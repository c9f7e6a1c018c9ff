/** Creates the activities that change items through the v2 API, with or without merging duplicates. */

import type { SdkTools } from '~/sdk/config/tools';
import type { EventMetrics, EventProperties } from '~/sdk/model/callerContext';
import type { UpdateItemRequestBody } from '~/sdk/model/itemsV2';
import type { ListItem } from '~/sdk/model/lists';
import { CreateListItemBatchV2Activity } from '../writes/createListItemBatchV2';
import { ITEM_OPERATIONS_V2 } from '../writes/operations';
import { UpdateListItemV2Activity } from '../writes/updateListItemV2';
import type { CreateItemsRequest } from './mergeRequests';

export type UpdateItemArguments = [
  item: ListItem,
  body: UpdateItemRequestBody,
  eventName: string,
  additionalBIParam?: EventProperties | null,
  isProfilePickerRetired?: boolean,
  customBIMetrics?: EventMetrics | null,
];
export const updateItem = (tools: SdkTools, ...[item, body, eventName, ...rest]: UpdateItemArguments) =>
  new UpdateListItemV2Activity(tools, item, body, eventName, ITEM_OPERATIONS_V2.UPDATE, ...rest);

export type CreateBatchItemArguments = [
  request: CreateItemsRequest,
  listId: string,
  eventName: string,
  additionalBIParam?: EventProperties | null,
  isProfilePickerRetired?: boolean,
  customBIMetrics?: EventMetrics | null,
];
export const createBatchItem = (
  tools: SdkTools,
  ...[request, listId, eventName, ...rest]: CreateBatchItemArguments
) => {
  const { requestBodyParams: body, itemsCategory, listOfListItemMetadata } = request;
  const categories = itemsCategory ?? body.items.map(() => '');
  const metadata = listOfListItemMetadata ?? body.items.map(() => undefined);
  return new CreateListItemBatchV2Activity(tools, body, listId, eventName, categories, metadata, ...rest);
};
