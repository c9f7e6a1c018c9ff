import { memo } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { isCurrentListDefaultListSelector } from '~/selectors/currentList';
import { recommendationsVariantSelector } from '~/selectors/suggestions/recommendationsVariant';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { AddItemButtonWithErrorBoundary } from '~/ui/items/addItem/AddItemButtonWithErrorBoundary';
import { useAppDispatch } from '~/ui/kit/appStore';
import { PullToRefresh } from '~/ui/kit/PullToRefresh';
import { useTimer } from '~/ui/kit/useTimer';
import { ComponentInjector } from '~/ui/slots/ComponentInjector';
import { KeyWordRecommendations } from '~/ui/suggestions/KeywordRecommendations';
import { usePageInset } from '../pageInset';
import type { createAccordionHeader } from './accordionHeader';
import { CompletedSectionContext, useCompletedSection } from './completedSection';
import { DraggableListItemsSectionList } from './DraggableListItemsSectionList';
import { FirstLoadIndicator } from './FirstLoadIndicator';
import { ListItemsSectionList } from './ListItemsSectionList';
import { reloadList } from './reloadList';
import { isCardDesignSelector, ListHeader } from './sectionListParts';
import { useScrollBottom } from './useScrollBottom';

/** Browsers report no end of a scroll: assume it after this time without scroll events. */
const SCROLL_END_DELAY_MS = 150;

type Props = {
  listEventHandlers: Omit<ReturnType<typeof createAccordionHeader>, 'onSubHeaderHeightChange'> | undefined;
};

/** "Add Item" above the current list. Everything else scrolls with the list. */
export const ListPageV2 = memo(function ListPageV2({ listEventHandlers }: Props) {
  const dispatch = useAppDispatch();
  const paddingHorizontal = usePageInset();
  const shouldShowRecommendations = useSelector(shouldShowRecommendationsSelector);
  const isDraggable = useSelector((state: IAppState) => featureStore().isShoppingListDragDropEnabled(state));
  const isCardDesign = useSelector(isCardDesignSelector);
  const { isEndless } = useSelector(recommendationsVariantSelector);
  const { scrollBottomCount, onScrollBottom, onSizeChange } = useScrollBottom(isEndless);
  const completedSection = useCompletedSection();
  const scrollEnd = useTimer();

  const List = isDraggable ? DraggableListItemsSectionList : ListItemsSectionList;
  return (
    <View style={[styles.page, { paddingHorizontal }]}>
      <AddItemButtonWithErrorBoundary />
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
          refreshControl={<PullToRefresh refreshing={false} onRefresh={() => dispatch(reloadList())} />}
          contentContainerStyle={styles.content}
          ListFooterComponentStyle={isCardDesign && styles.belowCards}
          onScroll={(event) => {
            onScrollBottom(event);
            if (Platform.OS === 'web')
              scrollEnd.start(() => listEventHandlers?.onListPageScrollEnd(event), SCROLL_END_DELAY_MS);
          }}
          onScrollEndDrag={listEventHandlers?.onListPageScrollEnd}
          onMomentumScrollEnd={listEventHandlers?.onListPageScrollEnd}
          onLayout={(event) => {
            onSizeChange({ height: event.nativeEvent.layout.height });
            listEventHandlers?.onListPageLayout(event);
          }}
          onContentSizeChange={(width, height) => {
            onSizeChange({ contentHeight: height });
            listEventHandlers?.onListPageSizeChange(width, height);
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
    <FirstLoadIndicator />
    <ComponentInjector inject={{ name: 'EmptyListView', passThroughProps: {} }} />
    <ComponentInjector inject={{ name: 'DisplayAd', passThroughProps: adAboveList }} />
    <ListHeader />
  </>
);

const styles = StyleSheet.create({ page: { flex: 1 }, content: { paddingBottom: 30 }, belowCards: { marginTop: 10 } });
