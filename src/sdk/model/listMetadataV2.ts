/** Builds list metadata from the attributes of the v2 API, which are JSON strings. */
import type { ListAggregatedAttributes } from './itemsV2';
import { type ListMetadata, MetadataType } from './metadata';
import { fieldsOf, parseJson, readEach } from './reading';
import { readMetadataEntry } from './readMetadata';
import type { Fields } from './typeGuards';

type Entries = readonly ListMetadata[];

export function buildListCategoriesMetadata(parsed: unknown): Entries {
  return readEach([parsed], (element) => {
    const { id, version, categoryType, categories, ...rest } = fieldsOf(element);
    return entryOf(MetadataType.LIST_CATEGORY_METADATA, rest, { id, version, categoryType, categories });
  });
}

export function buildCategoryOverrideMetadata(parsed: unknown): Entries {
  return readEach(parsed, (element) => {
    const { id, version, categoryType, encryptedKeyword: keyword, categoryId, ...rest } = fieldsOf(element);
    return entryOf(MetadataType.CATEGORY_OVERRIDE_METADATA, rest, { id, version, categoryType, keyword, categoryId });
  });
}

export function buildShareableInfoMetadata(parsed: unknown): Entries {
  return readEach(parsed, (element) => {
    const { shareableInfoList, ...rest } = fieldsOf(element);
    return entryOf(MetadataType.SHAREABLE_METADATA, rest, { shareableInfoList });
  });
}

export function buildKeywordRecommendationsMetadata(parsed: unknown): Entries {
  return readEach([parsed], (element) => {
    const { keywordRecommendationList, ...rest } = fieldsOf(element);
    return entryOf(MetadataType.KEYWORD_RECOMMENDATIONS_METADATA, rest, { keywordRecommendationList });
  });
}

const entryOf = (type: string, { createTime, createClientIdentity }: Fields, fields: Fields) =>
  readMetadataEntry({ type, createTime, createClientIdentity, ...fields });

const attributes = [
  ['listCategories', MetadataType.LIST_CATEGORY_METADATA, buildListCategoriesMetadata],
  ['categoryOverride', MetadataType.CATEGORY_OVERRIDE_METADATA, buildCategoryOverrideMetadata],
  ['shareableInfo', MetadataType.SHAREABLE_METADATA, buildShareableInfoMetadata],
  ['keywordRecommendations', MetadataType.KEYWORD_RECOMMENDATIONS_METADATA, buildKeywordRecommendationsMetadata],
] as const;

/**
 * Replaces the entries of each attribute in the response; the others stay. Without a `categoryOverride` attribute, all
 * category overrides are removed: the service omits it if there are none.
 */
export function buildListMetadata(given: ListAggregatedAttributes | undefined, entries: Entries = []): Entries {
  let result = entries;
  for (const [name, type, build] of attributes) {
    const json = given?.[name];
    const parsed = json ? parseJson(json) : undefined;
    if (parsed === undefined && name !== 'categoryOverride') continue;
    result = [...result.filter((entry) => entry.type !== type), ...build(parsed)];
  }
  return result;
}
