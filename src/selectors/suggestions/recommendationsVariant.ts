import { featureStore } from '~/core/features/current';
import { createSelector } from '~/state/createSelector';
import type { IAppState } from '~/state/state';

/** How recommendations are drawn. With neither columns nor images they are plain rows. */
export type RecommendationsVariant = ReturnType<typeof recommendationsVariantSelector>;

export const recommendationsVariantSelector = createSelector(
  [
    (state: IAppState) => featureStore().shouldShowTwoColumnsPillsCXForRecommendationsSelector(state),
    (state: IAppState) => featureStore().shouldShowImagesPillsCXForRecommendationsSelector(state),
    (state: IAppState) => featureStore().shouldShowEndlessScrollCXForRecommendationsSelector(state),
  ],
  (isTwoColumns, hasImages, isEndless) => ({ isTwoColumns, hasImages, isEndless }),
);
