/** Keywords suggested for the current list. */
import { createItemCounter } from '~/lists/itemCounter';
import { derived } from '~/resources/derived';
import type { ListItem } from '~/sdk/model/lists';
import type { KeywordRecommendation } from '~/sdk/model/metadata';
import { currentListItemsSelector } from '~/sdk/state/list';
import { createSelector } from '~/state/createSelector';
import type { IAppState } from '~/state/state';
import { type PopularItem, RECOMMENDATIONS } from '~/state/suggestions/popularItems';
import { keywordRecommendationsMetadataSelector } from './listMetadata';

/** Sent instead of a model and its version for the bundled keywords. */
export const KEYWORD_RECOMMENDATION_MODEL_TYPE_STATIC_CLIENT = 'static-client';
export const KEYWORD_RECOMMENDATION_MODEL_VERSION_STATIC_CLIENT = '1';

const popularRecommendations = derived(RECOMMENDATIONS.POPULAR_ITEMS, (items) => items.map(recommendationOf));

const recommendationOf = ({ keyword, category, imageUri }: PopularItem): KeywordRecommendation => ({
  keyword,
  type: KEYWORD_RECOMMENDATION_MODEL_TYPE_STATIC_CLIENT,
  version: KEYWORD_RECOMMENDATION_MODEL_VERSION_STATIC_CLIENT,
  imageDetailList: [{ url: imageUri }],
  category: { value: category },
});

const countByName = createItemCounter<string>();
const getActiveItemName = ({ completed, value }: ListItem) => (completed ? undefined : value.toLowerCase());

/** The names of the open items, in lower case. */
export const activeItemNamesSelector = (state: IAppState) =>
  countByName(currentListItemsSelector(state), getActiveItemName);

/** The service's recommendations for the current list, or popular items if it has none. */
export const offeredRecommendationsSelector = createSelector(
  [keywordRecommendationsMetadataSelector, popularRecommendations],
  (proposed, popular) => (proposed.length > 0 ? proposed : popular),
);

/** Recommendations that are not on the list yet. */
export const keywordRecommendationMetadataWithoutActiveItemsSelector = createSelector(
  [activeItemNamesSelector, offeredRecommendationsSelector],
  (activeNames, offered) => offered.filter(({ keyword }) => !activeNames.has(keyword.toLowerCase())),
);
