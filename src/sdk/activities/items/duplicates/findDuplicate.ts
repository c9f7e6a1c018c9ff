/** Finds the item of a list that a write would duplicate. */

import { isStringEqualCaseInsensitive } from '~/sdk/model/itemMatching';
import type { CreateItemsRequestBody, ItemAttribute, UpdateItemRequestBody } from '~/sdk/model/itemsV2';
import type { IFullList, ListItem } from '~/sdk/model/lists';

/** The item as it will be after the write. */
export type ItemToMatch = {
  value: string;
  completed: boolean;
  itemId?: string;
  itemNote?: string | undefined;
  hasRemoveNoteRequest?: boolean;
  isCreateItemRequest?: boolean;
};

export const getDuplicateItem = (itemToMatch: ItemToMatch, list: IFullList | undefined): ListItem | undefined =>
  list?.listItems.find(
    (item) =>
      item.id !== itemToMatch.itemId &&
      item.completed === itemToMatch.completed &&
      isStringEqualCaseInsensitive(item.value, itemToMatch.value) &&
      shouldHandleDuplicateForNote(itemToMatch, item),
  );

/** Whether merging with `item` loses no note. */
function shouldHandleDuplicateForNote(itemToMatch: ItemToMatch, item: ListItem): boolean {
  if (!item.note) return true;
  if (itemToMatch.isCreateItemRequest || itemToMatch.hasRemoveNoteRequest) return false;
  return !itemToMatch.itemNote || isStringEqualCaseInsensitive(itemToMatch.itemNote.trim(), item.note.trim());
}

export const constructCreateActionDuplicateItemParam = ({ items }: CreateItemsRequestBody): ItemToMatch[] =>
  items.flatMap(({ itemName: value }) =>
    value === undefined ? [] : [{ value, completed: false, isCreateItemRequest: true }],
  );

export function constructUpdateActionDuplicateItemParam(oldItem: ListItem, body: UpdateItemRequestBody): ItemToMatch {
  const { id: itemId, value, completed, note: itemNote } = oldItem;
  const itemToMatch: ItemToMatch = { itemId, value, completed, itemNote };
  for (const attribute of body.itemAttributesToUpdate ?? []) Object.assign(itemToMatch, fieldOf(attribute));
  return body.itemAttributesToRemove?.includes('note')
    ? { ...itemToMatch, itemNote: '', hasRemoveNoteRequest: true }
    : itemToMatch;
}

function fieldOf(attribute: ItemAttribute): Partial<ItemToMatch> | undefined {
  switch (attribute.type) {
    case 'itemName':
      return { value: attribute.value };
    case 'itemStatus':
      return { completed: attribute.value !== 'ACTIVE' };
    case 'note':
      return { itemNote: attribute.value };
    default:
      return undefined;
  }
}
