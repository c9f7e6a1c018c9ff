import { onAddItemFromRecommendation } from '~/actions/items/addItems';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { currentListIdSelector } from '~/sdk/state/list';
import type { RecommendationItem } from '~/selectors/suggestions/recommendationItems';
import { EVENT } from '~/state/metrics/events';

/** `eventType` is the page that shows the recommendation, `keywordIndex` its position among all of them. */
export const addRecommendation =
  (
    { keyword, category, modelType, modelVersion }: RecommendationItem,
    keywordIndex: number,
    eventType: string,
  ): AppThunk =>
  (dispatch, getState) => {
    const listId = currentListIdSelector(getState());
    dispatch(onAddItemFromRecommendation(keyword, listId, category, eventType)).catch(() => undefined);
    dispatch(
      recordSdkEvent(EVENT.RECOMMENDATIONS_SOURCE, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL, (event) =>
        event.addKeywordModelType(modelType).addKeywordModelVersion(modelVersion).addKeywordIndex(keywordIndex),
      ),
    );
  };

export const recordSeeMore =
  (lastRecommendedItemIndex: number): AppThunk =>
  (_, __, { metrics }) => {
    metrics.start(EVENT.RECOMMENDATIONS_SEE_MORE_CLICKED).addIndex(lastRecommendedItemIndex).recordEvent();
  };
