/** What customers do to an item in its row. The actions read the state on a tap, so that rows needn't follow it. */

import { onCompleteOrRestore, onDeleteListItem, onEditListItem, onUpdateQuantity } from '~/actions/items/changeItems';
import type { AppThunk } from '~/actions/thunk';
import { getLocalizationManager } from '~/resources/current';
import type { ListItem } from '~/sdk/model/lists';
import { storedItemSelector } from '~/selectors/currentList';
import { listDataSelector } from '~/selectors/listPage';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import type { ShowChangeToast } from '~/ui/kit/banners/useChangeToast';
import { editKey, itemEditing } from './editing';
import { swipeableManager } from './swipeableManager';

/** Returns the item's index in its section, 0 if the list doesn't show it. */
export function itemIndex(state: IAppState, { id }: ListItem): number {
  for (const { data } of listDataSelector(state)) {
    const index = data.findIndex((item) => item.id === id);
    if (index >= 0) return index;
  }
  return 0;
}

type Field = 'title' | 'quantity';
const textOf = { title: (item: ListItem) => item.value, quantity: (item: ListItem) => quantityText(item) };

/** Turns a text of the item into a field, in the row that shows the item. */
export const editItem =
  (item: ListItem, field: Field): AppThunk =>
  (_, getState) =>
    itemEditing.begin(editKey(item, field), textOf[field](storedItemSelector(getState(), item) ?? item));

/** Like `editItem`, for a tap on the text itself. */
export const tapToEdit =
  (item: ListItem, field: Field): AppThunk =>
  (dispatch, getState, { metrics }) => {
    if (itemEditing.isOpen(editKey(item, field))) return;
    const eventName = field === 'title' ? EVENT.EDIT_ITEM_START : EVENT.UPDATE_QUANTITY_START;
    const event = metrics.startLogQuarn(eventName).addItemProperties(item, itemIndex(getState(), item));
    event.addClickEventType(EVENT.TAP).recordEvent();
    swipeableManager.recenterAndSetSwipeable();
    dispatch(editItem(item, field));
  };

export const quantityText = ({ quantity }: ListItem): string => (quantity ? String(quantity) : '');

/** Ignores an empty name. */
export const renameItem =
  (item: ListItem, name: string): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const current = storedItemSelector(getState(), item);
    if (!current || name === '' || name === current.value) return;
    swipeableManager.recenterAndSetSwipeable();
    await dispatch(onEditListItem(current, name, itemIndex(getState(), current)));
  };

/** Ignores text that isn't a number, which browsers and pasting allow. 0 deletes the item. */
export const changeQuantity =
  (item: ListItem, text: string): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const current = storedItemSelector(getState(), item);
    if (!current || !/^\d+$/.test(text) || Number(text) === current.quantity) return;
    swipeableManager.recenterAndSetSwipeable();
    await dispatch(onUpdateQuantity(current, Number(text), itemIndex(getState(), current)));
  };

export const deleteItem =
  (item: ListItem, clickEventType?: string): AppThunk<Promise<void>> =>
  (dispatch, getState) =>
    dispatch(onDeleteListItem(storedItemSelector(getState(), item) ?? item, clickEventType));

type RowFeedback = {
  /** Hides the row with an animation, then calls `onHidden`. */
  hideRow(onHidden: () => void): void;
  /** Shows the row again: the item hasn't changed. */
  showRow(): void;
  showToast: ShowChangeToast;
};

/**
 * Completes or restores the item once its row is hidden. Returns a function that does so at once, for a row that
 * unmounts earlier. Leaving the app also does so at once: the system may end the app before the row is hidden.
 */
export const completeOrRestoreWhenHidden =
  (item: ListItem, clickEventType: 'checkbox' | 'swipe', rowFeedback: RowFeedback): AppThunk<() => void> =>
  (dispatch, _, { lifecycle }) => {
    // Do it now: once this row is hidden, the customer may have swiped another one open.
    swipeableManager.recenterAndSetSwipeable();
    let isSent = false;
    const unsubscribe = lifecycle.subscribe((status) => status !== 'active' && send());
    function send() {
      if (isSent) return;
      isSent = true;
      unsubscribe();
      dispatch(completeOrRestore(item, clickEventType, rowFeedback)).catch(() => undefined);
    }
    rowFeedback.hideRow(send);
    return send;
  };

const completeOrRestore =
  (item: ListItem, clickEventType: string, { showRow, showToast }: RowFeedback): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const current = storedItemSelector(getState(), item);
    // Another device may have been faster: doing it again would undo it.
    if (current?.completed !== item.completed) return showRow();
    const change = dispatch(onCompleteOrRestore(current, itemIndex(getState(), current), showRow, clickEventType));
    if (!item.completed) {
      const message = getLocalizationManager().getLocalizedStrings('nsl_itemMovedToCompleted', { item: current.value });
      showToast(message, change);
    }
    await change;
  };
