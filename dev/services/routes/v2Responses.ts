import { MetadataType } from '~/sdk/model/metadata';
import { categoryOverride, encrypted, itemCategory, listCategories, shareableInfo } from '../lists/attributes';
import { countActive } from '../lists/items';
import { allIds } from '../lists/lists';
import { keywordRecommendations } from '../lists/proposals';
import { readRecords } from '../reading';
import type { StoredItem, StoredList } from '../world';

/** Lists and items as the v2 API returns them. */

type AttributeNames = ReadonlySet<unknown>;
const none: AttributeNames = new Set();

export const aggregations = (value: unknown): AttributeNames =>
  new Set(readRecords(value, 'attributes to aggregate').map(({ type }) => type));

export const projection = (value: unknown): AttributeNames => (Array.isArray(value) ? new Set(value) : none);

export const listInfo = (list: StoredList, viewerId: string, wanted = none) => ({
  listId: list.listId,
  id: allIds(list),
  listName: list.listName,
  // An ordinary list for collaborators: a second default list would confuse them.
  listType: list.isDefault && list.customerId === viewerId ? 'SHOP' : 'LIST',
  listStatus: list.listStatus,
  customerId: list.customerId,
  version: list.version,
  createAt: list.createdAt,
  updateAt: list.updatedAt,
  aggregatedAttributes: {
    totalActiveItemsCount: String(countActive(list)),
    listCategories: wanted.has('listCategories') ? JSON.stringify(listCategories(list)) : undefined,
    categoryOverride: wanted.has('categoryOverride') ? overrides(list) : undefined,
    shareableInfo: wanted.has('shareableInfo')
      ? JSON.stringify(list.shareables.map((shareable) => shareableInfo(shareable, list)))
      : undefined,
    keywordRecommendations:
      list.proposals && wanted.has('keywordRecommendations') ? JSON.stringify(keywordRecommendations(list)) : undefined,
  },
});

const overrides = ({ categoryOverrides }: StoredList) =>
  JSON.stringify(
    categoryOverrides.map((override) => ({ ...categoryOverride(override), encryptedKeyword: override.keyword })),
  );

export function itemInfo(item: StoredItem, aggregated: AttributeNames, projected?: AttributeNames) {
  const attributes = {
    quantity: item.quantity,
    note: item.note,
    csinInfo: item.csinInfo,
    dealInfo: item.dealInfo,
    speakerId: speakerId(item),
  };
  return {
    itemId: item.itemId,
    listId: item.listId,
    customerId: item.customerId,
    itemName: item.name,
    encryptedItemName: encrypted(item.name),
    version: item.version,
    createAt: item.createdAt,
    updateAt: item.updatedAt,
    itemStatus: item.completed ? 'COMPLETE' : 'ACTIVE',
    entityType: 'ITEM',
    itemType: item.itemType,
    ...(projected
      ? Object.fromEntries(Object.entries(attributes).filter(([name]) => projected.has(name)))
      : attributes),
    aggregatedAttributes: {
      categorization: aggregated.has('categorization') ? JSON.stringify(itemCategory(item)) : undefined,
      speakerInfo: aggregated.has('speakerInfo') ? speakerInfo(item) : undefined,
    },
  };
}

function speakerId({ metadata }: StoredItem) {
  const impetus = metadata.find(({ type }) => type === MetadataType.ITEM_IMPETUS_METADATA);
  return impetus && { speakerId: impetus.identifier, speakerIdType: 'ImpetusId' };
}

function speakerInfo({ metadata }: StoredItem): string | undefined {
  const person = metadata.find(({ type }) => type === MetadataType.ITEM_PERSON_INFO_V2_METADATA);
  if (!person) return undefined;
  const { type, ...info } = person;
  return JSON.stringify(info);
}
