/** Which item of a list a write would double. */

import { isStringEqualCaseInsensitive } from '~/sdk/model/itemMatching';
import type { CreateItemsRequestBody, ItemAttribute, UpdateItemRequestBody } from '~/sdk/model/itemsV2';
import type { IFullList, ListItem } from '~/sdk/model/lists';

/** An item as it will be after the write. */
export type Probe = {
  value: string;
  completed: boolean;
  itemId?: string;
  itemNote?: string | undefined;
  hasRemoveNoteRequest?: boolean;
  isCreateItemRequest?: boolean;
};

export const getDuplicateItem = (probe: Probe, list: IFullList | undefined): ListItem | undefined =>
  list?.listItems.find(
    (item) =>
      item.id !== probe.itemId &&
      item.completed === probe.completed &&
      isStringEqualCaseInsensitive(item.value, probe.value) &&
      shouldHandleDuplicateForNote(probe, item),
  );

/** Merging must not cost the customer a note. */
function shouldHandleDuplicateForNote(probe: Probe, item: ListItem): boolean {
  if (!item.note) return true;
  if (probe.isCreateItemRequest || probe.hasRemoveNoteRequest) return false;
  return !probe.itemNote || isStringEqualCaseInsensitive(probe.itemNote.trim(), item.note.trim());
}

export const constructCreateActionDuplicateItemParam = ({ items }: CreateItemsRequestBody): Probe[] =>
  items.flatMap(({ itemName: value }) =>
    value === undefined ? [] : [{ value, completed: false, isCreateItemRequest: true }],
  );

export function constructUpdateActionDuplicateItemParam(oldItem: ListItem, body: UpdateItemRequestBody): Probe {
  const { id: itemId, value, completed, note: itemNote } = oldItem;
  const probe: Probe = { itemId, value, completed, itemNote };
  for (const attribute of body.itemAttributesToUpdate ?? []) Object.assign(probe, fieldOf(attribute));
  return body.itemAttributesToRemove?.includes('note') ? { ...probe, itemNote: '', hasRemoveNoteRequest: true } : probe;
}

function fieldOf(attribute: ItemAttribute): Partial<Probe> | undefined {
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
