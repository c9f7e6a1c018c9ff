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
import { fieldsOf, numberOr, parseJson, textOr } from './reading';
import { type Fields, isNumber, isRecord, isText } from './shapes';
import { isSpeaker, withSpeaker } from './speaker';

/** The service's item over what was known of it before, which keeps its local id and metadata. */
export function transformItemV2ResponseToListItem(answer: ItemInfoV2, previous?: ListItem): ListItem {
  const item: ListItem = {
    ...previous,
    id: answer.itemId,
    listId: answer.listId,
    mergedListId: answer.listId,
    value: answer.itemName,
    version: answer.version,
    createdDateTime: answer.createAt,
    updatedDateTime: answer.updateAt,
    encryptedValue: answer.encryptedItemName,
    completed: answer.itemStatus === 'COMPLETE',
    customerId: answer.customerId,
    itemType: answer.itemType,
    categoryValue: updateCategoryValue(answer, previous?.categoryValue ?? ''),
    note: answer.note,
    quantity: answer.quantity,
    csinInfo: answer.csinInfo,
    dealInfo: answer.dealInfo,
  };
  const { speakerId: speaker, aggregatedAttributes } = answer;
  if (speaker) {
    if (isSpeaker(item.listItemMetadata, speaker.speakerId)) return item;
    item.listItemMetadata = withSpeaker(item.listItemMetadata, speaker.speakerId);
  }
  if (aggregatedAttributes) {
    item.listItemMetadata = buildListItemMetadataFromV2(item.listItemMetadata, aggregatedAttributes);
  }
  return item;
}

export function updateCategoryValue(answer: ItemInfoV2, previous: string): string {
  const { categoryValue } = fieldsOf(parseAttribute(answer.aggregatedAttributes?.categorization));
  return textOr(categoryValue, '') || previous;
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
  createClientIdentity: textOr(categorization.createClientIdentity, ''),
  categoryId: numberOr(categorization.categoryId, 0),
  categoryValue: textOr(categorization.categoryValue, ''),
  categoryType: textOr(categorization.categoryType, ''),
  createTime: numberOr(categorization.createTime, 0),
});

export function transformV2SpeakerInfoMetadataToV1(speaker: Fields): PersonInfoV2Metadata {
  const { identifierVersion: version } = speaker;
  return {
    type: MetadataType.ITEM_PERSON_INFO_V2_METADATA,
    createTime: numberOr(speaker.createTime, 0),
    createClientIdentity: textOr(speaker.createClientIdentity, ''),
    personIdentifier: textOr(speaker.personIdentifier, ''),
    ...((isText(version) || isNumber(version)) && { identifierVersion: version }),
    formattedName: textOr(speaker.formattedName, ''),
  };
}

/** Attributes are extras: one that cannot be read must not cost the item, nor undo a change that was carried out. */
function parseAttribute(text: string | undefined): Fields | undefined {
  const attribute = text ? parseJson(text) : undefined;
  return isRecord(attribute) ? attribute : undefined;
}
