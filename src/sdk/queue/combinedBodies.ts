/** Request bodies of the v2 API for merged changes. */
import { attributesOf, editableAttributes, itemContent } from '~/sdk/model/itemAttributes';
import type {
  CreateItemsRequestBody,
  ItemAttribute,
  ItemAttributeName,
  UpdateItemRequestBody,
} from '~/sdk/model/itemsV2';
import type { ListItem } from '~/sdk/model/lists';
import { isDeepEqual } from '~/sdk/state/structuralSharing';
import type { CreateListItemBatchV2Activity } from '../activities/items/writes/createListItemBatchV2';
import type { UpdateListItemV2Activity } from '../activities/items/writes/updateListItemV2';

/** Returns the creation's request body, changed so that it creates `item`. */
export function buildCreateItemRequestBodyWithListItem(
  item: ListItem,
  creation: CreateListItemBatchV2Activity,
): CreateItemsRequestBody {
  const items = creation.getRequestBody().items.slice(0, 1);
  return {
    items: items.map((request) => {
      const others = (request.itemAttributesToCreate ?? []).filter(
        ({ type }) => !editableAttributes.some((name) => name === type),
      );
      const itemAttributesToCreate = [...others, ...editableAttributes.flatMap((name) => attributesOf[name](item))];
      return { ...request, itemName: item.value, itemAttributesToCreate };
    }),
  };
}

/** Returns the update's request body, changed so that it leads from the old item to `item`. */
export function buildUpdateItemRequestBodyWithListItem(
  item: ListItem,
  update: UpdateListItemV2Activity,
  speaker: SpeakerChange,
): UpdateItemRequestBody {
  const old = update.getOldItem();
  const body = update.getRequestBody();
  const changed = itemContent.filter((name) => !isDeepEqual(attributesOf[name](old), attributesOf[name](item)));
  const removed = changed.filter((name) => attributesOf[name](item).length === 0);
  const otherRemovals = (body.itemAttributesToRemove ?? []).filter(
    (type) => type !== 'speakerId' && !changed.some((name) => name === type),
  );
  return {
    ...body,
    itemAttributesToUpdate: [...speaker.update, ...changed.flatMap((name) => attributesOf[name](item))],
    itemAttributesToRemove: [...new Set([...speaker.remove, ...otherRemovals, ...removed])],
  };
}

type SpeakerChange = { readonly update: readonly ItemAttribute[]; readonly remove: readonly ItemAttributeName[] };

/** The speaker attribution of the last update that changes it. */
export function getSpeakerChange(updates: readonly UpdateListItemV2Activity[]): SpeakerChange {
  for (const { updateListItemRequestBody: body } of [...updates].reverse()) {
    const update = (body.itemAttributesToUpdate ?? []).filter(({ type }) => type === 'speakerId');
    const remove = (body.itemAttributesToRemove ?? []).filter((type) => type === 'speakerId');
    if (update.length + remove.length > 0) return { update, remove };
  }
  return { update: [], remove: [] };
}
