/** Lists and items as the service's second interface sends them; see `readLists` for what may be missing. */
import type { FullListV2, ItemAggregatedAttributes, ItemFailure, ItemInfoV2, ListInfoV2, SpeakerId } from './itemsV2';
import { fieldsOf, numberOr, readEach, textOr, withoutRepeats } from './reading';
import { readCsinInfo, readDealInfo, readItemType } from './readProducts';
import { isRecord, isText } from './shapes';

export function readItemInfoV2(value: unknown): ItemInfoV2 | undefined {
  if (!isRecord(value) || !isText(value.itemId) || !isText(value.listId) || !isText(value.itemName)) return undefined;
  return {
    itemId: value.itemId,
    listId: value.listId,
    customerId: textOr(value.customerId, ''),
    itemName: value.itemName,
    encryptedItemName: textOr(value.encryptedItemName, ''),
    version: numberOr(value.version, 1),
    createAt: numberOr(value.createAt, 0),
    updateAt: numberOr(value.updateAt, 0),
    itemStatus: value.itemStatus === 'COMPLETE' ? 'COMPLETE' : 'ACTIVE',
    itemType: readItemType(value.itemType),
    quantity: numberOr(value.quantity, undefined),
    note: textOr(value.note, undefined),
    speakerId: readSpeakerId(value.speakerId),
    dealInfo: readDealInfo(value.dealInfo),
    csinInfo: readCsinInfo(value.csinInfo),
    aggregatedAttributes: readItemAttributes(value.aggregatedAttributes),
  };
}

const readSpeakerId = (value: unknown): SpeakerId | undefined =>
  isRecord(value) && isText(value.speakerId)
    ? { speakerId: value.speakerId, speakerIdType: textOr(value.speakerIdType, '') }
    : undefined;

const readItemAttributes = (value: unknown): ItemAggregatedAttributes | undefined =>
  isRecord(value)
    ? {
        categorization: textOr(value.categorization, undefined),
        speakerInfo: textOr(value.speakerInfo, undefined),
        productRecommendation: textOr(value.productRecommendation, undefined),
      }
    : undefined;

export function readListInfoV2(value: unknown): ListInfoV2 | undefined {
  if (!isRecord(value) || !isText(value.listId) || !value.listId) return undefined;
  const attributes = fieldsOf(value.aggregatedAttributes);
  return {
    listId: value.listId,
    id: readEach(isText(value.id) ? [value.id] : value.id, (id) => textOr(id, undefined)),
    listName: textOr(value.listName, undefined),
    listType: textOr(value.listType, ''),
    listStatus: textOr(value.listStatus, undefined),
    customerId: textOr(value.customerId, ''),
    version: numberOr(value.version, 1),
    createAt: numberOr(value.createAt, undefined),
    updateAt: numberOr(value.updateAt, undefined),
    aggregatedAttributes: {
      totalActiveItemsCount: textOr(attributes.totalActiveItemsCount, undefined),
      listCategories: textOr(attributes.listCategories, undefined),
      categoryOverride: textOr(attributes.categoryOverride, undefined),
      shareableInfo: textOr(attributes.shareableInfo, undefined),
      keywordRecommendations: textOr(attributes.keywordRecommendations, undefined),
    },
  };
}

export function readFullListV2(value: unknown): FullListV2 | undefined {
  const { listInfo, itemInfoList, nextToken } = fieldsOf(value);
  const list = readListInfoV2(listInfo);
  return (
    list && {
      listInfo: list,
      itemInfoList: withoutRepeats(readEach(itemInfoList, readItemInfoV2), ({ itemId }) => itemId),
      nextToken: textOr(nextToken, undefined) || undefined,
    }
  );
}

export function readItemFailure(value: unknown): ItemFailure {
  const { reason, itemName, csin, itemType, dealInfo } = fieldsOf(value);
  return {
    reason: textOr(reason, undefined),
    itemName: textOr(itemName, undefined),
    csin: textOr(csin, undefined),
    itemType: itemType ? readItemType(itemType) : undefined,
    dealInfo: readDealInfo(dealInfo),
  };
}
