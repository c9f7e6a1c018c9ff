import type { KeywordRecommendation } from '~/sdk/model/metadata';
import { fieldsOf, stringOr } from '~/sdk/model/reading';
import { offeredRecommendationsSelector } from '~/selectors/keywordRecommendations';
import { createSelector } from '~/state/createSelector';

export type RecommendationItem = {
  readonly keyword: string;
  readonly category: string;
  /** A URL or a data URL. Empty if there is none. */
  readonly imageUri: string;
  /** The model that recommended it. */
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
