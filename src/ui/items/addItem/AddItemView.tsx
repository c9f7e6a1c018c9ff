import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { onAddItemFromAutoComplete } from '~/actions/items/addItems';
import { featureStore } from '~/core/features/current';
import { useInsets } from '~/platform/insets';
import { themed } from '~/resources/themed';
import { currentListIdSelector, currentListItemsSelector } from '~/sdk/state/list';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import {
  addItemViewCurrentTextSelector,
  isAddItemViewInDefaultModeSelector,
  onAddItemViewStateReset,
} from '~/state/uiState';
import { keepFocus } from '~/ui/kit/crossPlatform/keepFocus';
import { PositionRecorder } from '~/ui/kit/intendedTaps';
import { SheetScrollView } from '~/ui/kit/sheet/SheetScrollView';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { TESTID } from '~/ui/kit/testIds';
import { ComponentInjector } from '~/ui/slots/ComponentInjector';
import { WidgetFramework } from '~/ui/suggestions/widgets/WidgetFramework';
import { AddItemViewHeader } from './AddItemViewHeader';

/** A field with recommendations below it, or with completions once the customer types. */
export const AddItemView = ({ enableBottomSheetSwipe }: Partial<SheetContentProps>) => (
  <View style={styles().view}>
    <AddItemViewHeader />
    <View style={styles().divider} />
    <AddItemViewContent enableBottomSheetSwipe={enableBottomSheetSwipe} />
  </View>
);

function AddItemViewContent({ enableBottomSheetSwipe }: Partial<Pick<SheetContentProps, 'enableBottomSheetSwipe'>>) {
  const bottomInset = useInsets().bottom;
  const shouldShowSuggestions = useSelector(isAutoCompletingSelector);
  const itemCount = useSelector((state: IAppState) => currentListItemsSelector(state).length);
  const shouldShowWidgets = useSelector((state: IAppState) => featureStore().isWidgetRecommendationEnabled(state));
  return (
    <SheetScrollView
      enableBottomSheetSwipe={enableBottomSheetSwipe}
      // The keyboard covers half of the recommendations: let the first tap on them close it.
      keyboardShouldPersistTaps={shouldShowSuggestions ? 'handled' : 'never'}
      automaticallyAdjustKeyboardInsets
      contentContainerStyle={{ paddingBottom: bottomInset }}
    >
      {/* A recommendation disappears when its item is added. */}
      <PositionRecorder causes={[shouldShowSuggestions, itemCount]} />
      {shouldShowSuggestions ? (
        <View {...keepFocus} testID={TESTID.ADD_ITEM_VIEW_TEXT_ENTERED_CONTENT}>
          <ComponentInjector inject={{ name: 'AutoCompleteSuggestions', passThroughProps: autoCompleteProps }} />
        </View>
      ) : shouldShowWidgets ? (
        <WidgetFramework />
      ) : (
        <View testID={TESTID.ADD_ITEM_VIEW_DEFAULT_CONTENT}>
          <ComponentInjector inject={{ name: 'KeywordRecommendations', passThroughProps: recommendations }} />
        </View>
      )}
    </SheetScrollView>
  );
}

const autoCompleteProps = {
  currentListIdSelector,
  addItemViewCurrentTextSelector,
  onAddItemFromAutoComplete,
  onAddItemViewStateReset,
};

const recommendations = {
  shouldShowRecommendations: true,
  isNonCollapsableCX: true,
  showToastMessage: true,
  eventType: EVENT.ADD_ITEM_PAGE,
} as const;

function isAutoCompletingSelector(state: IAppState): boolean {
  const features = featureStore();
  const isOn =
    features.isAutoCompleteEnabledForAddItemAffordance(state) ||
    features.isAutoCompleteV2EnabledForAddItemAffordance(state);
  return isOn && !isAddItemViewInDefaultModeSelector(state);
}

const styles = themed((theme) => ({
  view: { flex: 1, backgroundColor: theme.backgroundColor },
  divider: { borderBottomWidth: 0.5, borderBottomColor: '#b8b7b7' },
}));
