/** Rewrites requests that would duplicate items: their quantities are added up instead. */

import { attributesOf } from '~/sdk/model/itemAttributes';
import { isStringEqualCaseInsensitive } from '~/sdk/model/itemMatching';
import type { CreateItemRequest, ItemAttribute, UpdateItemRequestBody } from '~/sdk/model/itemsV2';
import type { ListItem } from '~/sdk/model/lists';
import type { ListMetadata } from '~/sdk/model/metadata';
import { keptAttributes } from './findDuplicate';

export type CreateItemsRequest = {
  requestBodyParams: { items: readonly CreateItemRequest[] };
  itemsCategory?: readonly string[] | undefined;
  listOfListItemMetadata?: readonly (readonly ListMetadata[] | undefined)[] | undefined;
};

const MAX_QUANTITY = 999;
const getQuantity = (quantity: number) => Math.min(quantity, MAX_QUANTITY);

/** Returns the update that adds the quantities of all requested items with the duplicate's name. */
export function constructUpdateListItemRequestBodyParams(
  { requestBodyParams: { items } }: CreateItemsRequest,
  duplicate: ListItem,
): UpdateItemRequestBody {
  const added = items.filter((item) => hasSameName(item, duplicate)).reduce((sum, item) => sum + quantityOf(item), 0);
  const value = getQuantity((duplicate.quantity ?? 1) + added);
  return { itemAttributesToUpdate: [{ type: 'quantity', value }] };
}

function quantityOf({ itemAttributesToCreate = [] }: CreateItemRequest): number {
  const quantities = itemAttributesToCreate.flatMap((entry) => (entry.type === 'quantity' ? [entry.value] : []));
  return quantities.length > 0 ? quantities.reduce((sum, quantity) => sum + quantity) : 1;
}

/** Returns the request without the duplicates. Each remaining item keeps its category and metadata. */
export function updateItemsToCreate(request: CreateItemsRequest, duplicates: readonly ListItem[]): CreateItemsRequest {
  const { requestBodyParams, itemsCategory, listOfListItemMetadata } = request;
  const stays = requestBodyParams.items.map((item) => !duplicates.some((duplicate) => hasSameName(item, duplicate)));
  const remaining = <T>(entries: readonly T[]) => entries.filter((_, index) => stays[index]);
  return {
    requestBodyParams: { ...requestBodyParams, items: remaining(requestBodyParams.items) },
    itemsCategory: itemsCategory && remaining(itemsCategory),
    listOfListItemMetadata: listOfListItemMetadata && remaining(listOfListItemMetadata),
  };
}

const hasSameName = ({ itemName }: CreateItemRequest, { value }: ListItem) =>
  itemName !== undefined && isStringEqualCaseInsensitive(itemName, value);

/** Returns the update with the duplicate's quantity, note and other attributes merged in. */
export function buildUpdateListItemRequest(
  oldItem: ListItem,
  body: UpdateItemRequestBody,
  duplicate: ListItem,
): UpdateItemRequestBody {
  const { itemAttributesToUpdate: updated = [], itemAttributesToRemove: removed = [] } = body;
  const addedQuantity = duplicate.quantity ?? 1;
  const attributes: ItemAttribute[] = updated.map((entry) =>
    entry.type === 'quantity' ? { ...entry, value: getQuantity(entry.value + addedQuantity) } : entry,
  );
  for (const name of keptAttributes)
    if (!ifAttributesToUpdateContains(updated, name)) attributes.push(...attributesOf[name](duplicate));
  if (!ifAttributesToUpdateContains(updated, 'quantity')) {
    const own = removed.includes('quantity') ? 1 : (oldItem.quantity ?? 1);
    attributes.push({ type: 'quantity', value: getQuantity(own + addedQuantity) });
  }
  return {
    ...body,
    itemAttributesToUpdate: attributes,
    // The merged item has a quantity, even if this update was to remove it.
    itemAttributesToRemove: body.itemAttributesToRemove?.filter((name) => name !== 'quantity'),
  };
}

const ifAttributesToUpdateContains = (entries: readonly ItemAttribute[], type: ItemAttribute['type']) =>
  entries.some((entry) => entry.type === type);
