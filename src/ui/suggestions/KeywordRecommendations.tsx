import { memo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { featureStore } from '~/core/features/current';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { isCompletedItemsInCurrentListSelector } from '~/selectors/items';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { useAppDispatch } from '~/ui/kit/appStore';
import { LatencyMetricCollector } from '~/ui/kit/LatencyMetricCollector';
import { withReportingBoundary } from '~/ui/kit/withReportingBoundary';
import { Recommendations, type RecommendationsInfo, type RecommendationsInputs } from './Recommendations';

const { QUARN_ONLY } = PUBLISH_SINK_CONFIG;

export type KeyWordRecommendationsProps = RecommendationsInputs & {
  shouldShowRecommendations: boolean;
  /** Whether the section of completed items, above the recommendations, is expanded. */
  isCompletedSectionExpanded?: boolean;
};

export const KeyWordRecommendations = memo(
  withReportingBoundary('KeyWordRecommendationsRaw', KeyWordRecommendationsRaw),
);

/** Keeps the section's state while it is hidden. */
function KeyWordRecommendationsRaw({
  shouldShowRecommendations,
  isCompletedSectionExpanded = false,
  ...inputs
}: KeyWordRecommendationsProps) {
  const dispatch = useAppDispatch();
  const [info, setInfo] = useState<RecommendationsInfo>({ isRecommendationsSectionExpanded: true });
  if (!shouldShowRecommendations) return null;

  function toggleRecommendationsSectionHandler() {
    const isExpanded = info.isRecommendationsSectionExpanded;
    const event = isExpanded ? EVENT.RECOMMENDATIONS_SECTION_COLLAPSED : EVENT.RECOMMENDATIONS_SECTION_EXPANDED;
    dispatch(recordSdkEvent(event, QUARN_ONLY));
    setInfo({ ...info, isRecommendationsSectionExpanded: !isExpanded });
  }
  // On the list page, the list itself scrolls. In the add-item sheet, the section must.
  const Container = inputs.isNonCollapsableCX ? ScrollView : View;
  return (
    <LatencyMetricCollector componentName="Recommendations">
      <Container style={styles.section} keyboardShouldPersistTaps="always">
        {!isCompletedSectionExpanded && <Divider />}
        <Recommendations
          recommendationsInfo={info}
          updateRecommendationsState={setInfo}
          toggleRecommendationsSectionHandler={toggleRecommendationsSectionHandler}
          {...inputs}
        />
      </Container>
    </LatencyMetricCollector>
  );
}

/** Separates the section from the bar of completed items. */
function Divider() {
  const hasCompletedItems = useSelector(isCompletedItemsInCurrentListSelector);
  const isCard = useSelector((state: IAppState) => featureStore().isListItemCardDesignEnabled(state));
  return hasCompletedItems && !isCard && <View style={styles.divider} />;
}

const styles = StyleSheet.create({
  section: { paddingBottom: 50 },
  divider: { height: 1, backgroundColor: '#879596' },
});
