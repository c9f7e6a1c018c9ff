/** Changes of items through the second interface, whether or not duplicates are looked for first. */
import type { SdkTools } from '~/sdk/config/tools';
import type { UpdateItemRequestBody } from '~/sdk/model/itemsV2';
import type { ListItem } from '~/sdk/model/lists';
import type { Further } from '../../engine/commonFields';
import { CreateListItemBatchV2Activity } from '../writes/createListItemBatchV2';
import { ITEM_OPERATIONS_V2 } from '../writes/operations';
import { UpdateListItemV2Activity } from '../writes/updateListItemV2';
import type { CreateItemsRequest } from './mergeRequests';

export type ItemUpdate = [
  item: ListItem,
  body: UpdateItemRequestBody,
  eventName: string,
  additionalBIParam?: Further,
  isProfilePickerRetired?: boolean,
  customBIMetrics?: Further,
];
export const updateItem = (
  tools: SdkTools,
  ...[item, body, eventName, additionalBIParam, isProfilePickerRetired = false, customBIMetrics]: ItemUpdate
) => {
  const further = [additionalBIParam, isProfilePickerRetired, customBIMetrics] as const;
  return new UpdateListItemV2Activity(tools, item, body, eventName, ITEM_OPERATIONS_V2.UPDATE, ...further);
};

export type BatchCreation = [
  request: CreateItemsRequest,
  listId: string,
  eventName: string,
  additionalBIParam?: Further,
  isProfilePickerRetired?: boolean,
  customBIMetrics?: Further,
];
export const createBatchItem = (
  tools: SdkTools,
  ...[request, listId, eventName, additionalBIParam, isProfilePickerRetired = false, customBIMetrics]: BatchCreation
) => {
  const { requestBodyParams: body, itemsCategory, listOfListItemMetadata } = request;
  const categories = itemsCategory ?? body.items.map(() => '');
  const metadata = listOfListItemMetadata ?? body.items.map(() => undefined);
  const further = [additionalBIParam, isProfilePickerRetired, customBIMetrics] as const;
  return new CreateListItemBatchV2Activity(tools, body, listId, eventName, categories, metadata, ...further);
};
