/** Changes of items through the second interface, whether or not duplicates are looked for first. */

import type { SdkTools } from '~/sdk/config/tools';
import type { EventFacts, EventMetrics } from '~/sdk/model/callerFacts';
import type { UpdateItemRequestBody } from '~/sdk/model/itemsV2';
import type { ListItem } from '~/sdk/model/lists';
import { CreateListItemBatchV2Activity } from '../writes/createListItemBatchV2';
import { ITEM_OPERATIONS_V2 } from '../writes/operations';
import { UpdateListItemV2Activity } from '../writes/updateListItemV2';
import type { CreateItemsRequest } from './mergeRequests';

export type ItemUpdate = [
  item: ListItem,
  body: UpdateItemRequestBody,
  eventName: string,
  additionalBIParam?: EventFacts | null,
  isProfilePickerRetired?: boolean,
  customBIMetrics?: EventMetrics | null,
];
export const updateItem = (tools: SdkTools, ...[item, body, eventName, ...further]: ItemUpdate) =>
  new UpdateListItemV2Activity(tools, item, body, eventName, ITEM_OPERATIONS_V2.UPDATE, ...further);

export type BatchCreation = [
  request: CreateItemsRequest,
  listId: string,
  eventName: string,
  additionalBIParam?: EventFacts | null,
  isProfilePickerRetired?: boolean,
  customBIMetrics?: EventMetrics | null,
];
export const createBatchItem = (tools: SdkTools, ...[request, listId, eventName, ...further]: BatchCreation) => {
  const { requestBodyParams: body, itemsCategory, listOfListItemMetadata } = request;
  const categories = itemsCategory ?? body.items.map(() => '');
  const metadata = listOfListItemMetadata ?? body.items.map(() => undefined);
  return new CreateListItemBatchV2Activity(tools, body, listId, eventName, categories, metadata, ...further);
};
