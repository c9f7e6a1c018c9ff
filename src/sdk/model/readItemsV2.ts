/** Reads lists and items of the v2 API. The head of `readLists` says which fields may be missing. */
import { readOptionalAttributes } from './itemAttributes';
import type { FullListV2, ItemAggregatedAttributes, ItemFailure, ItemInfoV2, ListInfoV2, SpeakerId } from './itemsV2';
import { fieldsOf, numberOr, readEach, stringOr, uniqueBy } from './reading';
import { readDealInfo, readItemType } from './readProducts';
import { isRecord, isString } from './typeGuards';

export function readItemInfoV2(value: unknown): ItemInfoV2 | undefined {
  if (!isRecord(value) || !isString(value.itemId) || !isString(value.listId) || !isString(value.itemName))
    return undefined;
  return {
    itemId: value.itemId,
    listId: value.listId,
    customerId: stringOr(value.customerId, ''),
    itemName: value.itemName,
    encryptedItemName: stringOr(value.encryptedItemName, ''),
    version: numberOr(value.version, 1),
    createAt: numberOr(value.createAt, 0),
    updateAt: numberOr(value.updateAt, 0),
    itemStatus: value.itemStatus === 'COMPLETE' ? 'COMPLETE' : 'ACTIVE',
    itemType: readItemType(value.itemType),
    ...readOptionalAttributes(value),
    speakerId: readSpeakerId(value.speakerId),
    aggregatedAttributes: readItemAttributes(value.aggregatedAttributes),
  };
}

const readSpeakerId = (value: unknown): SpeakerId | undefined =>
  isRecord(value) && isString(value.speakerId)
    ? { speakerId: value.speakerId, speakerIdType: stringOr(value.speakerIdType, '') }
    : undefined;

const readItemAttributes = (value: unknown): ItemAggregatedAttributes | undefined =>
  isRecord(value)
    ? {
        categorization: stringOr(value.categorization, undefined),
        speakerInfo: stringOr(value.speakerInfo, undefined),
        productRecommendation: stringOr(value.productRecommendation, undefined),
      }
    : undefined;

export function readListInfoV2(value: unknown): ListInfoV2 | undefined {
  if (!isRecord(value) || !isString(value.listId) || !value.listId) return undefined;
  const attributes = fieldsOf(value.aggregatedAttributes);
  return {
    listId: value.listId,
    id: readEach(isString(value.id) ? [value.id] : value.id, (id) => stringOr(id, undefined)),
    listName: stringOr(value.listName, undefined),
    listType: stringOr(value.listType, ''),
    listStatus: stringOr(value.listStatus, undefined),
    customerId: stringOr(value.customerId, ''),
    version: numberOr(value.version, 1),
    createAt: numberOr(value.createAt, undefined),
    updateAt: numberOr(value.updateAt, undefined),
    aggregatedAttributes: {
      totalActiveItemsCount: stringOr(attributes.totalActiveItemsCount, undefined),
      listCategories: stringOr(attributes.listCategories, undefined),
      categoryOverride: stringOr(attributes.categoryOverride, undefined),
      shareableInfo: stringOr(attributes.shareableInfo, undefined),
      keywordRecommendations: stringOr(attributes.keywordRecommendations, undefined),
    },
  };
}

export function readFullListV2(value: unknown): FullListV2 | undefined {
  const { listInfo, itemInfoList, nextToken } = fieldsOf(value);
  const list = readListInfoV2(listInfo);
  return (
    list && {
      listInfo: list,
      itemInfoList: uniqueBy(readEach(itemInfoList, readItemInfoV2), ({ itemId }) => itemId),
      nextToken: stringOr(nextToken, undefined) || undefined,
    }
  );
}

export function readItemFailure(value: unknown): ItemFailure {
  const { reason, itemName, csin, itemType, dealInfo } = fieldsOf(value);
  return {
    reason: stringOr(reason, undefined),
    itemName: stringOr(itemName, undefined),
    csin: stringOr(csin, undefined),
    itemType: itemType ? readItemType(itemType) : undefined,
    dealInfo: readDealInfo(dealInfo),
  };
}
