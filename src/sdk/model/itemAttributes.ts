import type { ItemAttribute, ItemAttributeChanges, ItemAttributeName } from './itemsV2';
import type { ListItem, OptionalAttributes } from './lists';
import { numberOr, stringOr } from './reading';
import { readCsinInfo, readDealInfo } from './readProducts';
import { buildImpetusIdMetadataWithIdentifier, withoutSpeaker, withSpeaker } from './speaker';
import type { Fields } from './typeGuards';

/** Reads the optional attributes from a response or from storage, and nothing else. */
export const readOptionalAttributes = ({ csinInfo, dealInfo, quantity, note }: Fields) =>
  ({
    csinInfo: readCsinInfo(csinInfo),
    dealInfo: readDealInfo(dealInfo),
    quantity: numberOr(quantity, undefined),
    note: stringOr(note, undefined),
  }) satisfies Record<keyof OptionalAttributes, unknown>;

type Content = Exclude<ItemAttributeName, 'speakerId'>;

/** Each attribute as requests state it. An empty array if the item has none: an update then lists it for removal. */
export const attributesOf: Readonly<Record<Content, (item: ListItem) => readonly ItemAttribute[]>> = {
  itemName: ({ value }) => [{ type: 'itemName', value }],
  itemStatus: ({ completed }) => [{ type: 'itemStatus', value: completed ? 'COMPLETE' : 'ACTIVE' }],
  quantity: ({ quantity }) => (quantity ? [{ type: 'quantity', value: quantity }] : []),
  note: ({ note }) => (note ? [{ type: 'note', value: note }] : []),
};
export const itemContent = Object.keys(attributesOf) as Content[];
export const editableAttributes = itemContent.filter((name) => name !== 'itemName' && name !== 'itemStatus');

/** For v2 reads of items, which return only the optional attributes that the request names. */
export const itemAttributesToProject = ['speakerId', ...Object.keys(readOptionalAttributes({}))];

/** Applies the attribute changes of a v2 request to an item, without mutating it. */
export function buildListItemWithItemAttributes(item: ListItem, changes: ItemAttributeChanges): ListItem {
  const created = (changes.itemAttributesToCreate ?? []).reduce(create, { ...item });
  const updated = (changes.itemAttributesToUpdate ?? []).reduce(update, created);
  return (changes.itemAttributesToRemove ?? []).reduce(remove, updated);
}

function create(item: ListItem, attribute: ItemAttribute): ListItem {
  switch (attribute.type) {
    case 'speakerId': {
      const speaker = buildImpetusIdMetadataWithIdentifier(attribute.speakerId);
      return { ...item, listItemMetadata: [...(item.listItemMetadata ?? []), speaker] };
    }
    // A creation has a field of its own for the name, and every new item is open.
    case 'itemName':
    case 'itemStatus':
      return item;
    default:
      return { ...item, [attribute.type]: attribute.value };
  }
}

function update(item: ListItem, attribute: ItemAttribute): ListItem {
  switch (attribute.type) {
    case 'itemName':
      return { ...item, value: attribute.value };
    case 'itemStatus':
      return { ...item, completed: attribute.value === 'COMPLETE' };
    case 'speakerId':
      return { ...item, listItemMetadata: withSpeaker(item.listItemMetadata, attribute.speakerId) };
    default:
      return create(item, attribute);
  }
}

function remove(item: ListItem, name: ItemAttributeName): ListItem {
  switch (name) {
    case 'speakerId':
      return { ...item, listItemMetadata: withoutSpeaker(item.listItemMetadata) };
    case 'itemName':
    case 'itemStatus':
      return item;
    default:
      return { ...item, [name]: undefined };
  }
}
