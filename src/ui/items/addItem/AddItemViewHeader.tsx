import { useEffect, useRef } from 'react';
import { Keyboard, Platform, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { onAddItemKeyword } from '~/actions/items/addItems';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { ITEM_NAME_AND_NOTE_MAX_LEN, trimName } from '~/lists/items';
import { getLocalizedConstants } from '~/resources/constants';
import { currentListIdSelector } from '~/sdk/state/list';
import { startEdit } from '~/state/appState';
import type { IAppState } from '~/state/state';
import { TOOLTIP_TARGET_ID } from '~/state/tooltipInfo';
import { addItemViewCurrentTextSelector, onAddItemViewStateReset, onAddItemViewStateUpdate } from '~/state/uiState';
import { useAppDispatch } from '~/ui/kit/appStore';
import { useAddedToast } from '~/ui/kit/banners/useAddedToast';
import { BoxedField } from '~/ui/kit/text/BoxedField';
import type { TextFieldRef } from '~/ui/kit/text/TextField';
import { Tip } from '~/ui/kit/tips/Tip';
import { useTimer } from '~/ui/kit/useTimer';

/**
 * Android opens no keyboard for `autoFocus` while the sheet's own window is still opening. The field would count as
 * focused then, and ignore a later `focus()`.
 */
const hasAutoFocus = Platform.OS !== 'android';
const FOCUS_DELAY_MS = 100;

/** The field of the add-item view. Its text is in the state because the completions below read and clear it. */
export function AddItemViewHeader() {
  const dispatch = useAppDispatch();
  const showAddedToast = useAddedToast();
  const text = useSelector(addItemViewCurrentTextSelector);
  const isAutoCompleted = useSelector(isAutoCompleteEnabled);
  const hasTip = useSelector(isShowingTip);
  const field = useRef<TextFieldRef>(null);
  const timer = useTimer();
  useEffect(() => {
    if (!hasAutoFocus) timer.start(() => field.current?.focus(), FOCUS_DELAY_MS);
  }, [timer]);
  const { ADD_ITEM_BUTTON } = getLocalizedConstants();
  return (
    <>
      <BoxedField
        ref={field}
        style={styles.field}
        accessibilityLabel={ADD_ITEM_BUTTON}
        placeholder={ADD_ITEM_BUTTON}
        value={text}
        maxLength={ITEM_NAME_AND_NOTE_MAX_LEN}
        autoFocus={hasAutoFocus}
        autoCorrect={!isAutoCompleted}
        returnKeyLabel="done"
        blurOnSubmit={false}
        onFocus={() => dispatch(startEdit())}
        onChangeText={(typed) => dispatch(onAddItemViewStateUpdate(typed))}
        onSubmitEditing={() => dispatch(addItemFromView(showAddedToast))}
      />
      {hasTip && (
        <Tip staticId={TOOLTIP_TARGET_ID.ADD_ITEM_VIEW_HEADER} anchor={field} onPress={() => field.current?.focus()} />
      )}
    </>
  );
}

const isShowingTip = (state: IAppState) => featureStore().isFTUXV2ShowingAddItemAffordanceWithTooltip(state);
const isAutoCompleteEnabled = (state: IAppState) => featureStore().isAutoCompleteEnabledForAddItemAffordance(state);

const addItemFromView =
  (showAddedToast: ReturnType<typeof useAddedToast>): AppThunk =>
  (dispatch, getState) => {
    const item = trimName(addItemViewCurrentTextSelector(getState()) ?? '');
    if (!item) return Keyboard.dismiss();
    showAddedToast(item, dispatch(onAddItemKeyword(item, currentListIdSelector(getState()))));
    dispatch(onAddItemViewStateReset());
  };

const styles = StyleSheet.create({ field: { marginTop: 12, marginBottom: 13, marginHorizontal: 15 } });
