/** Types of the metadata entries that the service attaches to lists and items. */
export const MetadataType = {
  ITEM_PERSON_INFO_V2_METADATA: 'com.corvane.norrashoppinglist.metadata.PersonInfoV2',
  ITEM_PERSON_METADATA: 'com.corvane.norrashoppinglist.metadata.PersonId',
  ITEM_IMPETUS_METADATA: 'com.corvane.norrashoppinglist.metadata.ImpetusId',
  LIST_CATEGORY_METADATA: 'com.corvane.norrashoppinglist.metadata.ListCategories',
  ITEM_CATEGORY_METADATA: 'com.corvane.norrashoppinglist.metadata.ItemCategory',
  CATEGORY_OVERRIDE_METADATA: 'com.corvane.norrashoppinglist.metadata.CategoryOverride',
  DEAL_INFO_METADATA: 'com.corvane.norrashoppinglist.metadata.DealInfo',
  DEAL_METADATA: 'com.corvane.norrashoppinglist.metadata.DealID',
  PRODUCT_RECOMMENDATIONS_METADATA: 'com.corvane.norrashoppinglist.metadata.ProductRecommendationContainer',
  SHAREABLE_METADATA: 'com.corvane.norrashoppinglist.metadata.ShareableInfoContainer',
  COLLABORATOR_METADATA: 'com.corvane.norrashoppinglist.metadata.CollaboratorInfoContainer',
  KEYWORD_RECOMMENDATIONS_METADATA: 'com.corvane.norrashoppinglist.metadata.KeywordRecommendationContainer',
  PRODUCT_RECOMMENDATION_ETAG: 'com.corvane.norrashoppinglist.metadata.ProductRecommendationETag',
} as const;

type Entry<K extends keyof typeof MetadataType, Fields> = {
  type: (typeof MetadataType)[K];
  createTime: number;
  createClientIdentity: string;
} & Fields;

export type PersonInfoV2Metadata = Entry<
  'ITEM_PERSON_INFO_V2_METADATA',
  { personIdentifier: string; identifierVersion?: number | string; formattedName: string }
>;
export type PersonMetadata = Entry<'ITEM_PERSON_METADATA', { identifier: string }>;
export type ImpetusMetadata = Entry<
  'ITEM_IMPETUS_METADATA',
  {
    metadataId: string;
    updateTime: number;
    updateClientIdentity: string;
    identifier: string;
    identifierType?: string | undefined;
  }
>;
export type ListCategory = { id: number; value: string };
export type ListCategoryMetadata = Entry<
  'LIST_CATEGORY_METADATA',
  { id?: string; version?: number; categoryType?: string; categories: readonly ListCategory[] }
>;
export type ItemCategoryMetadata = Entry<
  'ITEM_CATEGORY_METADATA',
  { categoryId: number; categoryValue?: string; categoryType: string }
>;
export type CategoryOverrideMetadata = Entry<
  'CATEGORY_OVERRIDE_METADATA',
  { id?: string | undefined; version: number; categoryType: string; keyword: string; categoryId: number }
>;
export type DealInfoMetadata = Entry<'DEAL_INFO_METADATA', object>;
export type DealMetadata = Entry<
  'DEAL_METADATA',
  { saleType?: string; saleItemId?: string; storeInformation?: { storeId?: string; storeIdType?: string } }
>;
export type ProductRecommendationsMetadata = Entry<
  'PRODUCT_RECOMMENDATIONS_METADATA',
  { brandId: string; productRecommendationList?: readonly unknown[] }
>;
export type Shareable = { shareId?: string; scope?: string; upsertStatus?: string; [field: string]: unknown };
export type ShareableMetadata = Entry<'SHAREABLE_METADATA', { shareableInfoList: readonly Shareable[] }>;
export type Collaborator = { collaboratorCustomerId: string; [field: string]: unknown };
export type CollaboratorUpsertAction = {
  ownerListId?: string;
  ownerCustomerId?: string;
  collaboratorCustomerId?: string;
  shareId?: string;
  upsertStatus?: string;
  scope?: string;
};
export type CollaboratorMetadata = Entry<
  'COLLABORATOR_METADATA',
  { collaboratorInfoList?: readonly Collaborator[]; upsertAction?: CollaboratorUpsertAction }
>;
export type KeywordRecommendation = { keyword: string; [field: string]: unknown };
export type KeywordRecommendationsMetadata = Entry<
  'KEYWORD_RECOMMENDATIONS_METADATA',
  { keywordRecommendationList: readonly KeywordRecommendation[] }
>;
export type ProductRecommendationETag = Entry<'PRODUCT_RECOMMENDATION_ETAG', { etag: string; newETag: boolean }>;

export type ListMetadata =
  | PersonInfoV2Metadata
  | PersonMetadata
  | ImpetusMetadata
  | ListCategoryMetadata
  | ItemCategoryMetadata
  | CategoryOverrideMetadata
  | DealInfoMetadata
  | DealMetadata
  | ProductRecommendationsMetadata
  | ShareableMetadata
  | CollaboratorMetadata
  | KeywordRecommendationsMetadata
  | ProductRecommendationETag;

/** Identify the speaker entries that the app builds itself. */
export const CLIENT_IDENTITY = 'migration_client';
export const METADATA_ID = 'migration_metadata_id';

const isOfType =
  <Entry extends ListMetadata>(type: Entry['type']) =>
  (entry: ListMetadata): entry is Entry =>
    entry.type === type;

export const isPersonInfoV2ItemMetadata = isOfType<PersonInfoV2Metadata>(MetadataType.ITEM_PERSON_INFO_V2_METADATA);
export const isImpetusIdMetadata = isOfType<ImpetusMetadata>(MetadataType.ITEM_IMPETUS_METADATA);
export const isPersonInfoItemMetadata = (entry: ListMetadata): entry is PersonMetadata | ImpetusMetadata =>
  entry.type === MetadataType.ITEM_PERSON_METADATA || entry.type === MetadataType.ITEM_IMPETUS_METADATA;
export const isListCategoryMetadata = isOfType<ListCategoryMetadata>(MetadataType.LIST_CATEGORY_METADATA);
export const isIItemCategoryMetadata = isOfType<ItemCategoryMetadata>(MetadataType.ITEM_CATEGORY_METADATA);
export const isCategoryOverrideMetadata = isOfType<CategoryOverrideMetadata>(MetadataType.CATEGORY_OVERRIDE_METADATA);
export const isDealInfoMetadata = isOfType<DealInfoMetadata>(MetadataType.DEAL_INFO_METADATA);
export const isDealMetadata = isOfType<DealMetadata>(MetadataType.DEAL_METADATA);
export const isProductRecommendationsMetadata = isOfType<ProductRecommendationsMetadata>(
  MetadataType.PRODUCT_RECOMMENDATIONS_METADATA,
);
export const isCollaboratorInfoListMetadata = isOfType<CollaboratorMetadata>(MetadataType.COLLABORATOR_METADATA);
export const isShareableInfoListMetadata = isOfType<ShareableMetadata>(MetadataType.SHAREABLE_METADATA);
export const isKeywordRecommendationsMetadata = isOfType<KeywordRecommendationsMetadata>(
  MetadataType.KEYWORD_RECOMMENDATIONS_METADATA,
);
export const isProductRecommendationETag = isOfType<ProductRecommendationETag>(
  MetadataType.PRODUCT_RECOMMENDATION_ETAG,
);
