import type { ItemAttribute, ItemAttributeChanges, ItemAttributeName } from './itemsV2';
import type { ListItem } from './lists';
import { buildImpetusIdMetadataWithIdentifier, withoutSpeaker, withSpeaker } from './speaker';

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
    case 'quantity':
      return { ...item, quantity: attribute.value };
    case 'note':
      return { ...item, note: attribute.value };
    default:
      return item;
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
    case 'quantity':
    case 'note':
      return { ...item, [name]: undefined };
    default:
      return item;
  }
}
