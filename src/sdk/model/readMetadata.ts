import {
  isKeywordRecommendationsMetadata,
  type KeywordRecommendationsMetadata,
  type ListMetadata,
  MetadataType,
} from './metadata';
import { type Fields, isArrayOf, isNumber, isRecord, isString, optional } from './typeGuards';

const isCategory = (value: unknown) => isRecord(value) && isNumber(value.id) && isString(value.value);
const isKeyword = (value: unknown) => isRecord(value) && isString(value.keyword);
const isCollaborator = (value: unknown) => isRecord(value) && isString(value.collaboratorCustomerId);
const everyEntry = (value: unknown, isValid: (entry: unknown) => boolean) =>
  Array.isArray(value) && value.every(isValid);

/** Validates the fields that views use without checking them. */
const checks: ReadonlyMap<string, (entry: Fields) => boolean> = new Map(
  Object.entries({
    [MetadataType.ITEM_PERSON_INFO_V2_METADATA]: (entry) => isString(entry.personIdentifier),
    [MetadataType.ITEM_PERSON_METADATA]: (entry) => isString(entry.identifier),
    [MetadataType.ITEM_IMPETUS_METADATA]: (entry) => isString(entry.identifier),
    [MetadataType.LIST_CATEGORY_METADATA]: (entry) => everyEntry(entry.categories, isCategory),
    [MetadataType.ITEM_CATEGORY_METADATA]: (entry) => isNumber(entry.categoryId),
    [MetadataType.CATEGORY_OVERRIDE_METADATA]: (entry) => isString(entry.keyword) && isNumber(entry.categoryId),
    [MetadataType.DEAL_METADATA]: (entry) => optional(isRecord)(entry.storeInformation),
    [MetadataType.PRODUCT_RECOMMENDATIONS_METADATA]: (entry) =>
      optional(isArrayOf(isRecord))(entry.productRecommendationList),
    [MetadataType.SHAREABLE_METADATA]: (entry) => isArrayOf(isRecord)(entry.shareableInfoList),
    [MetadataType.COLLABORATOR_METADATA]: (entry) =>
      entry.collaboratorInfoList == null || everyEntry(entry.collaboratorInfoList, isCollaborator),
    [MetadataType.KEYWORD_RECOMMENDATIONS_METADATA]: (entry) => Array.isArray(entry.keywordRecommendationList),
    [MetadataType.PRODUCT_RECOMMENDATION_ETAG]: (entry) => isString(entry.etag),
  }),
);

/** Accepts unknown types: an update must send the item back with all its metadata. */
const isListMetadata = (value: unknown): value is ListMetadata =>
  isRecord(value) && isString(value.type) && (checks.get(value.type)?.(value) ?? true);

export function readMetadataEntry(value: unknown): ListMetadata | undefined {
  if (!isListMetadata(value)) return undefined;
  return isKeywordRecommendationsMetadata(value) ? withoutBadKeywords(value) : value;
}

/** Drops only the invalid suggestions. Unlike other entries, these are never sent back, so they may be incomplete. */
function withoutBadKeywords(entry: KeywordRecommendationsMetadata): KeywordRecommendationsMetadata {
  const { keywordRecommendationList: keywords } = entry;
  return keywords.every(isKeyword) ? entry : { ...entry, keywordRecommendationList: keywords.filter(isKeyword) };
}
