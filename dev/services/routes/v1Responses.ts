import { MetadataType } from '~/sdk/model/metadata';
import { categoryOverride, encrypted, itemCategory, listCategories, shareableInfo } from '../lists/attributes';
import { categoryName } from '../lists/categories';
import { countActive } from '../lists/items';
import { allIds } from '../lists/lists';
import { getProductETag, productsInStore } from '../lists/products';
import { keywordRecommendations } from '../lists/proposals';
import { type CategoryOverride, find, type Place, type StoredItem, type StoredList, type World } from '../world';

/** Lists and items as the v1 API returns them. */

/** With a `store`, each item has the store's products, unless the client's ETag shows that it has them already. */
export function fullList(
  world: World,
  list: StoredList,
  viewerId: string | undefined,
  store?: Place,
  clientETag?: unknown,
) {
  const etag = store && getProductETag(list, store);
  const newETag = etag !== clientETag;
  return {
    listInfo: listInfo(world, list, viewerId),
    listItems: Object.values(list.items).map((item) => listItem(item, newETag ? store : undefined)),
    listMetadata: [
      ...(etag ? [productETagEntry(list, etag, newETag)] : []),
      { type: MetadataType.LIST_CATEGORY_METADATA, ...listCategories(list) },
      ...list.categoryOverrides.map(overrideEntry),
      ...list.shareables.map((link) => ({ type: MetadataType.SHAREABLE_METADATA, ...shareableInfo(link, list) })),
      ...(list.proposals
        ? [{ type: MetadataType.KEYWORD_RECOMMENDATIONS_METADATA, ...keywordRecommendations(list) }]
        : []),
      ...(list.collaboratorIds.length > 0 ? [collaboratorEntry(world, list)] : []),
    ],
  };
}

const productETagEntry = ({ createdAt }: StoredList, etag: string, newETag: boolean) => ({
  type: MetadataType.PRODUCT_RECOMMENDATION_ETAG,
  createTime: createdAt,
  createClientIdentity: 'NORRA_LIST_SERVICE',
  etag,
  newETag,
});

/** For all viewers except the owner, it is a shared list. */
export const listInfo = (world: World, list: StoredList, viewerId: string | undefined) => ({
  listId: list.listId,
  listOfListIds: allIds(list),
  listName: list.listName,
  defaultList: list.isDefault,
  listType: list.isDefault ? 'SHOPPING_LIST' : 'LIST',
  archivedList: list.listStatus !== 'ACTIVE',
  customerId: list.customerId,
  version: list.version,
  createAt: list.createdAt,
  updateAt: list.updatedAt,
  totalActiveItemsCount: countActive(list),
  ...(list.customerId !== viewerId && {
    shareType: 'SHARED_LIST',
    customerName: find(world.customers, list.customerId)?.name,
  }),
});

export const listItem = (item: StoredItem, store?: Place) => ({
  id: item.itemId,
  listId: item.listId,
  value: item.name,
  encryptedValue: encrypted(item.name),
  createdDateTime: item.createdAt,
  updatedDateTime: item.updatedAt,
  categoryValue: categoryName(item.categoryId),
  customerId: item.customerId,
  itemType: item.itemType,
  completed: item.completed,
  version: item.version,
  quantity: item.quantity,
  note: item.note,
  csinInfo: item.csinInfo,
  dealInfo: item.dealInfo,
  listItemMetadata: [
    { type: MetadataType.ITEM_CATEGORY_METADATA, ...itemCategory(item) },
    ...item.metadata,
    ...(store ? productsInStore(item, store) : []),
  ],
});

export const overrideEntry = (override: CategoryOverride) => ({
  type: MetadataType.CATEGORY_OVERRIDE_METADATA,
  ...categoryOverride(override),
  keyword: override.keyword,
});

export const collaboratorEntry = (world: World, list: StoredList) => ({
  type: MetadataType.COLLABORATOR_METADATA,
  createTime: list.createdAt,
  createClientIdentity: 'NORRA_LIST_SERVICE',
  collaboratorInfoList: list.collaboratorIds.map((collaboratorCustomerId) => ({
    collaboratorCustomerId,
    fullName: find(world.customers, collaboratorCustomerId)?.name,
  })),
});
