import { useState } from 'react';
import { useSelector } from 'react-redux';
import { onAddItemKeyword } from '~/actions/items/addItems';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { currentListIdSelector } from '~/sdk/state/list';
import { isCurrentListDefaultListSelector } from '~/selectors/currentList';
import type { IAppState } from '~/state/state';
import { useAppDispatch } from '~/ui/kit/appStore';
import { swipeableManager } from '../rows/swipeableManager';
import { RoundedAddButton } from './AddButton';
import { InputRow } from './InputRow';
import { renderAddItemView } from './renderAddItemView';

const closeOpenRow = () => swipeableManager.recenterAndSetSwipeable();

/** "Add Item": opens the add-item view on a default list with recommendations, otherwise a field in place. */
export function AddItemButton() {
  const dispatch = useAppDispatch();
  const shouldOpenView = useSelector(shouldOpenAddItemView);
  const isRedesigned = useSelector(isAddItemButtonRedesignEnabled);
  const [isTyping, setIsTyping] = useState(false);
  // Keep an open field and its text if another list appears: the owner of a shared list can remove the customer.
  if (shouldOpenView && !isTyping) {
    return (
      <RoundedAddButton
        onPress={() => {
          closeOpenRow();
          dispatch(renderAddItemView());
        }}
      />
    );
  }
  return (
    <InputRow
      isAddItemButtonRedesignEnabled={isRedesigned}
      onEditStart={() => {
        closeOpenRow();
        setIsTyping(true);
      }}
      onEditEnd={() => setIsTyping(false)}
      onSubmit={(text) => dispatch(addTypedItem(text))}
    />
  );
}

const isAddItemButtonRedesignEnabled = (state: IAppState) => featureStore().isAddItemButtonRedesignEnabled(state);
const shouldOpenAddItemView = (state: IAppState) =>
  featureStore().isRecommendationsEnabledForAddItemAffordance(state) && isCurrentListDefaultListSelector(state);

const addTypedItem =
  (text: string): AppThunk =>
  (dispatch, getState) => {
    dispatch(onAddItemKeyword(text.trim(), currentListIdSelector(getState()))).catch(() => undefined);
  };
