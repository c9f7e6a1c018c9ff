import type { KeywordRecommendation } from '~/sdk/model/metadata';
import { fieldsOf, stringOr } from '~/sdk/model/reading';
import { offeredRecommendationsSelector } from '~/selectors/keywordRecommendations';
import { createSelector } from '~/state/createSelector';

/** A name that the customer can put on the list with one press. */
export type RecommendationItem = {
  readonly keyword: string;
  readonly category: string;
  /** An address, or the picture itself; empty when there is none. */
  readonly imageUri: string;
  /** Who proposed it. */
  readonly modelType: string;
  readonly modelVersion: string;
};

export const recommendationItemsSelector = createSelector([offeredRecommendationsSelector], (offered) =>
  offered.map(itemOf),
);

function itemOf({ keyword, category, imageDetailList, type, version }: KeywordRecommendation): RecommendationItem {
  const [image] = Array.isArray(imageDetailList) ? imageDetailList : [];
  return {
    keyword,
    category: stringOr(fieldsOf(category).value, ''),
    imageUri: stringOr(fieldsOf(image).url, ''),
    modelType: stringOr(type, 'unknown'),
    modelVersion: stringOr(version, 'unknown'),
  };
}
