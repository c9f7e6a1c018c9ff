import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { addRecommendation, recordSeeMore } from '~/actions/suggestions/addRecommendation';
import { currentListItemsSelector } from '~/sdk/state/list';
import { isCurrentListEmptySelector } from '~/selectors/currentList';
import { recommendationsLookSelector } from '~/selectors/suggestions/look';
import { type RecommendationItem, recommendationItemsSelector } from '~/selectors/suggestions/recommendationItems';
import type { IAppState } from '~/state/state';
import { RECOMMENDATIONS } from '~/state/suggestions/popularItems';
import { useAppDispatch, useAppStore } from '~/uikit/appStore';
import { useAddedToast } from '~/uikit/banners/useAddedToast';
import { PlatformProgressIndicator } from '~/uikit/ProgressIndicator';
import { RecommendationList } from './RecommendationList';
import { RecommendationPills } from './RecommendationPills';
import { RecommendationsHeader } from './RecommendationsHeader';
import { SeeMore } from './SeeMore';
import {
  createListItemsSet,
  getFilteredRecommendations,
  getKeywordIndex,
  getLastRecommendedItemIndex,
} from './selection';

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
  const sayAdded = useAddedToast();

  const look = useSelector(recommendationsLookSelector);
  const hasPills = look.isTwoColumns || look.hasImages;
  const items = useSelector(recommendationItemsSelector);
  const [listItemsSet] = useState(() => createListItemsSet(currentListItemsSelector(getState())));
  const onList = useSelector((state: IAppState) => listItemsSet(currentListItemsSelector(state)));
  const isListEmpty = useSelector(isCurrentListEmptySelector);
  const paging = { lastRecommendedItemIndex, pageOffset };
  const { shown, ...more } = getFilteredRecommendations(items, onList, paging, look);

  function onPressRecommendation(item: RecommendationItem) {
    dispatch(addRecommendation(item, getKeywordIndex(item.keyword, items, paging, look), eventType));
    if (hasPills && showToastMessage) sayAdded(item.keyword);
  }
  function onPressMoreRecommendations() {
    const limit = getLastRecommendedItemIndex(paging, look) + RECOMMENDATIONS.POPULAR_ITEMS_PAGINATION_LIMIT;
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
            <Entries shown={shown} look={look} onPressRecommendation={onPressRecommendation} />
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
