import { onAddItemFromRecommendation } from '~/actions/items/addItems';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { currentListIdSelector } from '~/sdk/state/list';
import type { RecommendationItem } from '~/selectors/suggestions/recommendationItems';
import { EVENT } from '~/state/metrics/events';

/**
 * `eventType` is the page that shows the recommendation, `keywordIndex` its position among all of them. Resolves to
 * whether the item was accepted or, offline, queued.
 */
export const addRecommendation =
  (
    { keyword, category, modelType, modelVersion }: RecommendationItem,
    keywordIndex: number,
    eventType: string,
  ): AppThunk<Promise<boolean>> =>
  (dispatch, getState) => {
    const listId = currentListIdSelector(getState());
    const addition = dispatch(onAddItemFromRecommendation(keyword, listId, category, eventType)).catch(() => false);
    dispatch(
      recordSdkEvent(EVENT.RECOMMENDATIONS_SOURCE, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL, (event) =>
        event.addKeywordModelType(modelType).addKeywordModelVersion(modelVersion).addKeywordIndex(keywordIndex),
      ),
    );
    return addition;
  };

export const recordSeeMore =
  (lastRecommendedItemIndex: number): AppThunk =>
  (_, __, { metrics }) => {
    metrics.start(EVENT.RECOMMENDATIONS_SEE_MORE_CLICKED).addIndex(lastRecommendedItemIndex).recordEvent();
  };
