import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { addRecommendation, recordSeeMore } from '~/actions/suggestions/addRecommendation';
import { currentListItemsSelector } from '~/sdk/state/list';
import { isCurrentListEmptySelector } from '~/selectors/currentList';
import { type RecommendationItem, recommendationItemsSelector } from '~/selectors/suggestions/recommendationItems';
import { recommendationsVariantSelector } from '~/selectors/suggestions/recommendationsVariant';
import type { IAppState } from '~/state/state';
import { RECOMMENDATIONS } from '~/state/suggestions/popularItems';
import { useAppDispatch, useAppStore } from '~/ui/kit/appStore';
import { useAddedToast } from '~/ui/kit/banners/useAddedToast';
import { PlatformProgressIndicator } from '~/ui/kit/ProgressIndicator';
import {
  createListItemsSet,
  getFilteredRecommendations,
  getKeywordIndex,
  getLastRecommendedItemIndex,
} from './filterRecommendations';
import { RecommendationList } from './RecommendationList';
import { RecommendationPills } from './RecommendationPills';
import { RecommendationsHeader } from './RecommendationsHeader';
import { SeeMore } from './SeeMore';

/** How the customer has changed the section. */
export type RecommendationsInfo = {
  readonly isRecommendationsSectionExpanded: boolean;
  /** The number of recommendations shown. `undefined` for the initial number. */
  readonly lastRecommendedItemIndex?: number;
};

export type RecommendationsInputs = {
  /** How often the customer has reached the end of the page. `undefined` if that doesn't load more. */
  pageOffset?: number;
  isNonCollapsableCX?: boolean;
  /** Shows a toast for each added item. */
  showToastMessage?: boolean;
  /** The page that contains the section, for events. */
  eventType: string;
};

type Props = RecommendationsInputs & {
  recommendationsInfo: RecommendationsInfo;
  updateRecommendationsState: (info: RecommendationsInfo) => void;
  toggleRecommendationsSectionHandler: () => void;
};

/** Recommended items that aren't on the list yet. A tap adds one. */
export function Recommendations({ recommendationsInfo, updateRecommendationsState, ...props }: Props) {
  const { pageOffset, isNonCollapsableCX = false, showToastMessage = false, eventType } = props;
  const { isRecommendationsSectionExpanded: isExpanded, lastRecommendedItemIndex } = recommendationsInfo;
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const showAddedToast = useAddedToast();

  const variant = useSelector(recommendationsVariantSelector);
  const hasPills = variant.isTwoColumns || variant.hasImages;
  const items = useSelector(recommendationItemsSelector);
  const [listItemsSet] = useState(() => createListItemsSet(currentListItemsSelector(getState())));
  const excludedNames = useSelector((state: IAppState) => listItemsSet(currentListItemsSelector(state)));
  const isListEmpty = useSelector(isCurrentListEmptySelector);
  const paging = { lastRecommendedItemIndex, pageOffset };
  const { shown, ...more } = getFilteredRecommendations(items, excludedNames, paging, variant);

  function onPressRecommendation(item: RecommendationItem) {
    const keywordIndex = getKeywordIndex(item.keyword, items, paging, variant);
    const addition = dispatch(addRecommendation(item, keywordIndex, eventType));
    if (hasPills && showToastMessage) showAddedToast(item.keyword, addition);
  }
  function onPressMoreRecommendations() {
    const limit = getLastRecommendedItemIndex(paging, variant) + RECOMMENDATIONS.POPULAR_ITEMS_PAGINATION_LIMIT;
    updateRecommendationsState({ ...recommendationsInfo, lastRecommendedItemIndex: limit });
    dispatch(recordSeeMore(limit));
  }

  if (shown.length === 0) return null;
  const Entries = hasPills ? RecommendationPills : RecommendationList;
  return (
    <>
      <RecommendationsHeader
        shown={shown}
        isExpanded={isExpanded}
        isNonCollapsableCX={isNonCollapsableCX}
        onToggle={props.toggleRecommendationsSectionHandler}
      />
      {isExpanded && (
        <>
          <View style={hasPills && (isListEmpty ? styles.pills : styles.pillsBelowItems)}>
            <Entries shown={shown} variant={variant} onPressRecommendation={onPressRecommendation} />
          </View>
          {more.isShowMoreRecommendationsBtnEnabled && (
            <SeeMore hasHint={hasPills} onPress={onPressMoreRecommendations} />
          )}
          {more.shouldShowLoadingMoreMessage && hasPills && pageOffset !== undefined && (
            <View style={styles.loading}>
              <PlatformProgressIndicator size={small} />
            </View>
          )}
        </>
      )}
    </>
  );
}

const small = { android: 'Small', ios: 'small' } as const;

const styles = StyleSheet.create({
  pills: { marginTop: 10 },
  pillsBelowItems: { marginTop: 20 },
  loading: { marginVertical: 15 },
});
