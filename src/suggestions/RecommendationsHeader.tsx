import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { getLocalizedConstants } from '~/resources/constants';
import type { IAppState } from '~/state/state';
import { useAppDispatch } from '~/uikit/appStore';
import { RECOMMENDATIONS_SECTION, SectionHeader, SUGGESTED_FOR_YOU, toUpperCase } from '~/uikit/sections/SectionHeader';
import { TitleHeader } from '~/uikit/sections/TitleHeader';

type Props = { shown: readonly unknown[]; isExpanded: boolean; isNonCollapsableCX: boolean; onToggle: () => void };

export function RecommendationsHeader({ shown, isExpanded, isNonCollapsableCX, onToggle }: Props) {
  const { KEYWORD_RECOMMENDATION_TOOLTIP_TEXT, POPULAR_LIST_ITEMS } = getLocalizedConstants();
  const isListItemCardDesignEnabled = useSelector((state: IAppState) =>
    featureStore().isListItemCardDesignEnabled(state),
  );
  const isEnUS = useAppDispatch()(isEnUSLocale);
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

/** Only there the service knows the customer well enough to suggest something to him. */
const isEnUSLocale: AppThunk<boolean> = (_, __, { applicationContext }) =>
  applicationContext.getLocalizationHelper().isEnUSLocale();

const styles = StyleSheet.create({ title: { marginBottom: -6 } });
