/** Request bodies of the v2 API for merged changes. */
import type {
  CreateItemsRequestBody,
  ItemAttribute,
  ItemAttributeName,
  UpdateItemRequestBody,
} from '~/sdk/model/itemsV2';
import type { ListItem } from '~/sdk/model/lists';
import { isDeepEqual } from '~/sdk/state/structuralSharing';
import type { CreateListItemBatchV2Activity } from '../items/writes/createListItemBatchV2';
import type { UpdateListItemV2Activity } from '../items/writes/updateListItemV2';

/** Returns the creation's request body, changed so that it creates `item`. */
export function buildCreateItemRequestBodyWithListItem(
  item: ListItem,
  creation: CreateListItemBatchV2Activity,
): CreateItemsRequestBody {
  const items = creation.getRequestBody().items.slice(0, 1);
  return {
    items: items.map((request) => {
      const others = (request.itemAttributesToCreate ?? []).filter(
        ({ type }) => type !== 'quantity' && type !== 'note',
      );
      const itemAttributesToCreate = [...others, ...attributesOf(item, 'quantity'), ...attributesOf(item, 'note')];
      return { ...request, itemName: item.value, itemAttributesToCreate };
    }),
  };
}

const CONTENT = ['itemName', 'itemStatus', 'quantity', 'note'] as const satisfies readonly ItemAttributeName[];
type Content = (typeof CONTENT)[number];

/** The attribute as requests state it. An empty array if the item has none: an update then lists it for removal. */
function attributesOf(item: ListItem, type: Content): readonly ItemAttribute[] {
  switch (type) {
    case 'itemName':
      return [{ type, value: item.value }];
    case 'itemStatus':
      return [{ type, value: item.completed ? 'COMPLETE' : 'ACTIVE' }];
    case 'quantity':
      return item.quantity ? [{ type, value: item.quantity }] : [];
    case 'note':
      return item.note ? [{ type, value: item.note }] : [];
  }
}

/** Returns the update's request body, changed so that it leads from the old item to `item`. */
export function buildUpdateItemRequestBodyWithListItem(
  item: ListItem,
  update: UpdateListItemV2Activity,
  speaker: SpeakerChange,
): UpdateItemRequestBody {
  const old = update.getOldItem();
  const body = update.getRequestBody();
  const changed = CONTENT.filter((type) => !isDeepEqual(attributesOf(old, type), attributesOf(item, type)));
  const removed = changed.filter((type) => attributesOf(item, type).length === 0);
  const otherRemovals = (body.itemAttributesToRemove ?? []).filter(
    (type) => type !== 'speakerId' && !changed.some((name) => name === type),
  );
  return {
    ...body,
    itemAttributesToUpdate: [...speaker.update, ...changed.flatMap((type) => attributesOf(item, type))],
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
