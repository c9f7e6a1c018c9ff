/** Request and response types of the list service's v2 API. */
import type { DealInfo, EditableAttributes, ItemType, ListItem, OptionalAttributes } from './lists';

export type SpeakerId = { speakerId: string; speakerIdType: string };

export type ItemInfoV2 = OptionalAttributes & {
  itemId: string;
  listId: string;
  customerId: string;
  itemName: string;
  encryptedItemName: string;
  version: number;
  createAt: number;
  updateAt: number;
  itemStatus: 'ACTIVE' | 'COMPLETE';
  itemType: ItemType;
  speakerId?: SpeakerId | undefined;
  aggregatedAttributes?: ItemAggregatedAttributes | undefined;
};
/** Each attribute is a JSON string. */
export type ItemAggregatedAttributes = {
  categorization?: string | undefined;
  speakerInfo?: string | undefined;
  productRecommendation?: string | undefined;
};

export type ListInfoV2 = {
  listId: string;
  /** The ids of the lists merged into this one. */
  id?: readonly string[] | undefined;
  listName?: string | undefined;
  listType: string;
  listStatus?: string | undefined;
  customerId: string;
  version: number;
  createAt?: number | undefined;
  updateAt?: number | undefined;
  aggregatedAttributes?: ListAggregatedAttributes | undefined;
};
/** Each attribute is a JSON string. */
export type ListAggregatedAttributes = {
  totalActiveItemsCount?: string | undefined;
  listCategories?: string | undefined;
  categoryOverride?: string | undefined;
  shareableInfo?: string | undefined;
  keywordRecommendations?: string | undefined;
};

type EditableAttribute = {
  [Name in keyof EditableAttributes]-?: { type: Name; value: NonNullable<EditableAttributes[Name]> };
}[keyof EditableAttributes];
export type ItemAttribute =
  | { type: 'itemName'; value: string }
  | { type: 'itemStatus'; value: 'ACTIVE' | 'COMPLETE' }
  | EditableAttribute
  | ({ type: 'speakerId' } & SpeakerId);
export type ItemAttributeName = ItemAttribute['type'];
export type AttributeToAggregate = { type: string; marketplaceId?: string | undefined; clientId?: string | undefined };

export type ItemAttributeChanges = {
  itemAttributesToCreate?: readonly ItemAttribute[] | undefined;
  itemAttributesToUpdate?: readonly ItemAttribute[] | undefined;
  itemAttributesToRemove?: readonly ItemAttributeName[] | undefined;
  itemAttributesToAggregate?: readonly AttributeToAggregate[] | undefined;
};
export type UpdateItemRequestBody = Omit<ItemAttributeChanges, 'itemAttributesToCreate'>;
export type CreateItemRequest = ItemAttributeChanges & {
  itemType: ItemType;
  itemName?: string | undefined;
  csin?: string | undefined;
  dealInfo?: DealInfo | undefined;
  /** Marketplace of a product (`csin`). */
  marketplaceId?: string | undefined;
  locale?: string | undefined;
  norraListType?: 'SHOP' | undefined;
};
export type CreateItemsRequestBody = { items: readonly CreateItemRequest[] };

export type ItemFailure = {
  reason?: string | undefined;
  itemName?: string | undefined;
  csin?: string | undefined;
  itemType?: ItemType | undefined;
  dealInfo?: DealInfo | undefined;
};
export type CreateListItemsResponseModel = {
  itemInfoList: readonly ItemInfoV2[];
  failures: readonly ItemFailure[];
};
/** A temporary item that the service rejected. */
export type FailedItem = { listItem: ListItem; failureReason: string };

export type FullListV2 = {
  listInfo: ListInfoV2;
  itemInfoList: readonly ItemInfoV2[];
  nextToken?: string | undefined;
};
export type ListsV2 = { listInfoList?: readonly ListInfoV2[] | undefined };
