import { useEffect, useState } from 'react';
import { Pressable, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { onAddItemFromAutoComplete } from '~/actions/items/addItems';
import type { KeywordSuggestion } from '~/actions/suggestions/autoComplete';
import { recordInputMetrics, recordKeywordMetrics } from '~/actions/suggestions/autoCompleteEvents';
import { themed } from '~/resources/themed';
import type { IAppState } from '~/state/state';
import { capitalize } from '~/state/suggestions/keywords/words';
import type { onAddItemViewStateReset } from '~/state/uiState';
import { useAppStore, useServices } from '~/ui/kit/appStore';
import { useAddedToast } from '~/ui/kit/banners/useAddedToast';
import { PositionRecorder, useIntendedPress } from '~/ui/kit/intendedTaps';
import { Text } from '~/ui/kit/text/Text';

/** Passed in by the view that contains the text field. */
export type AutoCompleteProps = {
  currentListIdSelector: (state: IAppState) => string;
  addItemViewCurrentTextSelector: (state: IAppState) => string | undefined;
  onAddItemFromAutoComplete: typeof onAddItemFromAutoComplete;
  onAddItemViewStateReset: typeof onAddItemViewStateReset;
};

/** Suggests items for the text in the field. A tap adds the item and clears the field. */
export function AutoCompleteComponent({
  currentListIdSelector,
  addItemViewCurrentTextSelector,
  ...actions
}: AutoCompleteProps) {
  const { dispatch, getState } = useAppStore();
  const showAddedToast = useAddedToast();
  const suggestions = useSuggestions(useSelector(addItemViewCurrentTextSelector) ?? '');

  function onPress(suggestion: KeywordSuggestion) {
    const state = getState();
    const name = capitalize(suggestion.keyword);
    showAddedToast(
      name,
      dispatch(actions.onAddItemFromAutoComplete(name, currentListIdSelector(state), suggestion.category)),
    );
    dispatch(actions.onAddItemViewStateReset());
    dispatch(recordInputMetrics(addItemViewCurrentTextSelector(state)?.length ?? 0));
    dispatch(recordKeywordMetrics(suggestion));
  }

  return (
    <>
      <PositionRecorder causes={[suggestions]} />
      {suggestions.map((suggestion) => (
        // Reuse the button at this index: screen readers announce only changes of a mounted live region.
        <Completion key={suggestion.index} keyword={suggestion.keyword} onPress={() => onPress(suggestion)} />
      ))}
    </>
  );
}

const Completion = ({ keyword, onPress }: { keyword: string; onPress: () => void }) => (
  <View style={styles().row}>
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={keyword}
      accessibilityLiveRegion="polite"
      {...useIntendedPress(onPress, { isReused: true })}
    >
      <Text style={styles().keyword}>{keyword}</Text>
    </Pressable>
  </View>
);

/** Ignores responses for an earlier text: they can arrive late. */
function useSuggestions(text: string): readonly KeywordSuggestion[] {
  const { autoCompleteService } = useServices();
  const [suggestions, setSuggestions] = useState<readonly KeywordSuggestion[]>([]);
  useEffect(() => {
    let isCurrent = text !== '';
    if (isCurrent) {
      autoCompleteService
        .getSuggestions(text)
        .then((found) => isCurrent && setSuggestions(found))
        .catch(() => undefined);
    }
    return () => {
      isCurrent = false;
    };
  }, [autoCompleteService, text]);
  return suggestions;
}

const styles = themed((theme) => ({
  row: { marginHorizontal: 16, borderBottomWidth: 1, borderBottomColor: theme.borderColor },
  keyword: {
    paddingHorizontal: 2,
    paddingVertical: 13,
    fontSize: 13,
    lineHeight: 18,
  },
}));
