import { featureStore } from '~/core/features/current';
import { createSelector } from '~/state/createSelector';
import type { IAppState } from '~/state/state';

/** The layout of recommendations. Plain rows if all flags are off. */
export type RecommendationsVariant = ReturnType<typeof recommendationsVariantSelector>;

export const recommendationsVariantSelector = createSelector(
  [
    (state: IAppState) => featureStore().shouldShowTwoColumnsPillsCXForRecommendationsSelector(state),
    (state: IAppState) => featureStore().shouldShowImagesPillsCXForRecommendationsSelector(state),
    (state: IAppState) => featureStore().shouldShowEndlessScrollCXForRecommendationsSelector(state),
  ],
  (isTwoColumns, hasImages, isEndless) => ({ isTwoColumns, hasImages, isEndless }),
);
