import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { getLocalizedConstants } from '~/resources/constants';
import type { IAppState } from '~/state/state';
import { useServices } from '~/ui/kit/appStore';
import {
  RECOMMENDATIONS_SECTION,
  SectionHeader,
  SUGGESTED_FOR_YOU,
  toUpperCase,
} from '~/ui/kit/sections/SectionHeader';
import { TitleHeader } from '~/ui/kit/sections/TitleHeader';

type Props = { shown: readonly unknown[]; isExpanded: boolean; isNonCollapsableCX: boolean; onToggle: () => void };

export function RecommendationsHeader({ shown, isExpanded, isNonCollapsableCX, onToggle }: Props) {
  const { KEYWORD_RECOMMENDATION_TOOLTIP_TEXT, POPULAR_LIST_ITEMS } = getLocalizedConstants();
  const isListItemCardDesignEnabled = useSelector((state: IAppState) =>
    featureStore().isListItemCardDesignEnabled(state),
  );
  // The service has personalized recommendations for this locale only.
  const isEnUS = useServices().applicationContext.getLocalizationHelper().isEnUSLocale();
  const tooltip = isEnUS ? KEYWORD_RECOMMENDATION_TOOLTIP_TEXT : undefined;
  if (isNonCollapsableCX) {
    return (
      <View style={styles.title}>
        <TitleHeader title={isEnUS ? SUGGESTED_FOR_YOU : toUpperCase(POPULAR_LIST_ITEMS)} tooltip={tooltip} />
      </View>
    );
  }
  return (
    <SectionHeader
      section={{ title: RECOMMENDATIONS_SECTION, data: shown }}
      isSectionExpanded={isExpanded}
      toggleSectionExpandedHandler={onToggle}
      showTooltip={isEnUS}
      tooltipText={tooltip}
      isListItemCardDesignEnabled={isListItemCardDesignEnabled}
    />
  );
}

const styles = StyleSheet.create({ title: { marginBottom: -6 } });
