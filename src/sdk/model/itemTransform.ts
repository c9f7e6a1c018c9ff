import { readOptionalAttributes } from './itemAttributes';
import type { ItemAggregatedAttributes, ItemInfoV2 } from './itemsV2';
import type { ListItem } from './lists';
import {
  type ItemCategoryMetadata,
  isIItemCategoryMetadata,
  isPersonInfoV2ItemMetadata,
  type ListMetadata,
  MetadataType,
  type PersonInfoV2Metadata,
} from './metadata';
import { fieldsOf, numberOr, parseJson, stringOr } from './reading';
import { hasSpeaker, withSpeaker } from './speaker';
import { type Fields, isNumber, isRecord, isString } from './typeGuards';

/** Converts a v2 item. `previous` supplies the local id, the metadata, and the list that shows the item. */
export function transformItemV2ResponseToListItem(response: ItemInfoV2, previous?: ListItem): ListItem {
  const item: ListItem = {
    ...previous,
    id: response.itemId,
    listId: response.listId,
    mergedListId: previous?.mergedListId ?? response.listId,
    value: response.itemName,
    version: response.version,
    createdDateTime: response.createAt,
    updatedDateTime: response.updateAt,
    encryptedValue: response.encryptedItemName,
    completed: response.itemStatus === 'COMPLETE',
    customerId: response.customerId,
    itemType: response.itemType,
    categoryValue: updateCategoryValue(response, previous?.categoryValue ?? ''),
    ...readOptionalAttributes(response),
  };
  const { speakerId: speaker, aggregatedAttributes } = response;
  if (speaker) {
    // Keep all metadata of the item: it includes the speaker's name. `categoryValue` is already up to date.
    if (hasSpeaker(item.listItemMetadata, speaker.speakerId)) return item;
    item.listItemMetadata = withSpeaker(item.listItemMetadata, speaker.speakerId);
  }
  if (aggregatedAttributes) {
    item.listItemMetadata = buildListItemMetadataFromV2(item.listItemMetadata, aggregatedAttributes);
  }
  return item;
}

export function updateCategoryValue(response: ItemInfoV2, previous: string): string {
  const { categoryValue } = fieldsOf(parseAttribute(response.aggregatedAttributes?.categorization));
  return stringOr(categoryValue, '') || previous;
}

export function buildListItemMetadataFromV2(
  entries: readonly ListMetadata[] = [],
  attributes: ItemAggregatedAttributes,
): readonly ListMetadata[] {
  const categorization = parseAttribute(attributes.categorization);
  const speaker = parseAttribute(attributes.speakerInfo);
  let result = entries;
  if (categorization) {
    result = [
      ...result.filter((entry) => !isIItemCategoryMetadata(entry)),
      transformV2CategorizationMetadataToV1(categorization),
    ];
  }
  if (speaker) {
    result = [
      ...result.filter((entry) => !isPersonInfoV2ItemMetadata(entry)),
      transformV2SpeakerInfoMetadataToV1(speaker),
    ];
  }
  return result;
}

export const transformV2CategorizationMetadataToV1 = (categorization: Fields): ItemCategoryMetadata => ({
  type: MetadataType.ITEM_CATEGORY_METADATA,
  createClientIdentity: stringOr(categorization.createClientIdentity, ''),
  categoryId: numberOr(categorization.categoryId, 0),
  categoryValue: stringOr(categorization.categoryValue, ''),
  categoryType: stringOr(categorization.categoryType, ''),
  createTime: numberOr(categorization.createTime, 0),
});

export function transformV2SpeakerInfoMetadataToV1(speaker: Fields): PersonInfoV2Metadata {
  const { identifierVersion: version } = speaker;
  return {
    type: MetadataType.ITEM_PERSON_INFO_V2_METADATA,
    createTime: numberOr(speaker.createTime, 0),
    createClientIdentity: stringOr(speaker.createClientIdentity, ''),
    personIdentifier: stringOr(speaker.personIdentifier, ''),
    ...((isString(version) || isNumber(version)) && { identifierVersion: version }),
    formattedName: stringOr(speaker.formattedName, ''),
  };
}

/**
 * Returns `undefined` for invalid JSON: an unreadable attribute must not lose the item, or make a successful change
 * fail.
 */
function parseAttribute(json: string | undefined): Fields | undefined {
  const attribute = json ? parseJson(json) : undefined;
  return isRecord(attribute) ? attribute : undefined;
}
