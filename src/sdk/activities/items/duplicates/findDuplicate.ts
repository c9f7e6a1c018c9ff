/** Finds the item of a list that a write would duplicate. */

import { buildListItemWithItemAttributes, editableAttributes } from '~/sdk/model/itemAttributes';
import { isStringEqualCaseInsensitive } from '~/sdk/model/itemMatching';
import type { CreateItemsRequestBody, ItemAttributeName, UpdateItemRequestBody } from '~/sdk/model/itemsV2';
import type { IFullList, ListItem } from '~/sdk/model/lists';

/** The item as it will be after the write. */
export type ItemToMatch = Pick<ListItem, 'value' | 'completed'> &
  Partial<ListItem> & {
    itemAttributesToRemove?: readonly ItemAttributeName[] | undefined;
    isCreateItemRequest?: boolean;
  };

export const getDuplicateItem = (itemToMatch: ItemToMatch, list: IFullList | undefined): ListItem | undefined =>
  list?.listItems.find(
    (item) =>
      item.id !== itemToMatch.id &&
      item.completed === itemToMatch.completed &&
      isStringEqualCaseInsensitive(item.value, itemToMatch.value) &&
      shouldHandleDuplicateForNote(itemToMatch, item),
  );

/** What a merge must not lose, such as the note. Quantities are added up instead. */
export const keptAttributes = editableAttributes.filter((name) => name !== 'quantity');

/** Whether merging with `item` loses none of these attributes. */
function shouldHandleDuplicateForNote(itemToMatch: ItemToMatch, item: ListItem): boolean {
  const { isCreateItemRequest, itemAttributesToRemove } = itemToMatch;
  const trimmed = (value: unknown) => String(value).trim();
  return keptAttributes.every((name) => {
    if (!item[name]) return true;
    if (isCreateItemRequest || itemAttributesToRemove?.includes(name)) return false;
    return !itemToMatch[name] || isStringEqualCaseInsensitive(trimmed(itemToMatch[name]), trimmed(item[name]));
  });
}

export const constructCreateActionDuplicateItemParam = ({ items }: CreateItemsRequestBody): ItemToMatch[] =>
  items.flatMap(({ itemName: value }) =>
    value === undefined ? [] : [{ value, completed: false, isCreateItemRequest: true }],
  );

export const constructUpdateActionDuplicateItemParam = (
  oldItem: ListItem,
  body: UpdateItemRequestBody,
): ItemToMatch => ({
  ...buildListItemWithItemAttributes(oldItem, body),
  itemAttributesToRemove: body.itemAttributesToRemove,
});
