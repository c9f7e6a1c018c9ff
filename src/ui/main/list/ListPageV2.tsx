import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { isCurrentListDefaultListSelector } from '~/selectors/currentList';
import { recommendationsLookSelector } from '~/selectors/suggestions/look';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { KeyWordRecommendations } from '~/suggestions/KeywordRecommendations';
import { ItemEntry } from '~/ui/list/entry/ItemEntry';
import { useAppDispatch } from '~/uikit/appStore';
import { PullToReload } from '~/uikit/PullToReload';
import { usePageInset } from '../pageInset';
import { ComponentInjector } from '../registry/ComponentInjector';
import type { createAccordionHeader } from './accordionHeader';
import { CompletedSectionContext, useCompletedSection } from './completedSection';
import { DraggableListItemsSectionList } from './DraggableListItemsSectionList';
import { FirstLoad } from './FirstLoad';
import { ListItemsSectionList } from './ListItemsSectionList';
import { reloadList } from './reloadList';
import { isCardDesignSelector, ListHeader } from './sectionListParts';
import { useScrollBottom } from './useScrollBottom';

type Props = { listEvents: Omit<ReturnType<typeof createAccordionHeader>, 'onSubHeaderHeightChange'> | undefined };

/** The entry field over the current list. All that belongs to the list scrolls with it. */
export const ListPageV2 = memo(function ListPageV2({ listEvents }: Props) {
  const dispatch = useAppDispatch();
  const paddingHorizontal = usePageInset();
  const shouldShowRecommendations = useSelector(shouldShowRecommendationsSelector);
  const isDraggable = useSelector((state: IAppState) => featureStore().isShoppingListDragDropEnabled(state));
  const isCardDesign = useSelector(isCardDesignSelector);
  const { isEndless } = useSelector(recommendationsLookSelector);
  const { scrollBottomCount, onScrollBottom, onSizeChange } = useScrollBottom(isEndless);
  const completedSection = useCompletedSection();

  const List = isDraggable ? DraggableListItemsSectionList : ListItemsSectionList;
  return (
    <View style={[styles.page, { paddingHorizontal }]}>
      <ItemEntry />
      <CompletedSectionContext value={completedSection}>
        <List
          ListHeaderComponent={aboveItems}
          ListFooterComponent={
            <KeyWordRecommendations
              shouldShowRecommendations={shouldShowRecommendations}
              isCompletedSectionExpanded={completedSection.isCompletedSectionExpanded}
              pageOffset={scrollBottomCount}
              eventType={EVENT.LIST_PAGE}
            />
          }
          refreshControl={<PullToReload refreshing={false} onRefresh={() => dispatch(reloadList())} />}
          contentContainerStyle={styles.content}
          ListFooterComponentStyle={isCardDesign && styles.belowCards}
          onScroll={onScrollBottom}
          onScrollEndDrag={listEvents?.onListPageScrollEnd}
          onMomentumScrollEnd={listEvents?.onListPageScrollEnd}
          onLayout={(event) => {
            onSizeChange({ height: event.nativeEvent.layout.height });
            listEvents?.onListPageLayout(event);
          }}
          onContentSizeChange={(width, height) => {
            onSizeChange({ contentHeight: height });
            listEvents?.onListPageSizeChange(width, height);
          }}
        />
      </CompletedSectionContext>
    </View>
  );
});

const shouldShowRecommendationsSelector = (state: IAppState): boolean =>
  isCurrentListDefaultListSelector(state) &&
  featureStore().isKeywordRecommendationsEnabled(state) &&
  !featureStore().isWidgetRecommendationEnabled(state);

const adAboveList = { slotName: 'norra-shopping-list-bazro-atf', size: { width: 320, height: 50 } };

const aboveItems = (
  <>
    <FirstLoad />
    <ComponentInjector inject={{ name: 'EmptyListView', passThroughProps: {} }} />
    <ComponentInjector inject={{ name: 'DisplayAd', passThroughProps: adAboveList }} />
    <ListHeader />
  </>
);

const styles = StyleSheet.create({ page: { flex: 1 }, content: { paddingBottom: 30 }, belowCards: { marginTop: 10 } });
