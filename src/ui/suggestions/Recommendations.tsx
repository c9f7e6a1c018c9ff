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

/** What the customer has made of the section. */
export type RecommendationsInfo = {
  readonly isRecommendationsSectionExpanded: boolean;
  /** How many recommendations are shown; `undefined` while that is as many as at first. */
  readonly lastRecommendedItemIndex?: number;
};

export type RecommendationsInputs = {
  /** How often the customer has come to the end of the page; absent where the section does not follow that. */
  pageOffset?: number;
  isNonCollapsableCX?: boolean;
  /** Says what was added. */
  showToastMessage?: boolean;
  /** The page on which the section stands, for metrics. */
  eventType: string;
};

type Props = RecommendationsInputs & {
  recommendationsInfo: RecommendationsInfo;
  updateRecommendationsState: (info: RecommendationsInfo) => void;
  toggleRecommendationsSectionHandler: () => void;
};

/** What the customer could put on the list with one press, less what is on it. */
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
    dispatch(addRecommendation(item, getKeywordIndex(item.keyword, items, paging, variant), eventType));
    if (hasPills && showToastMessage) showAddedToast(item.keyword);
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
