/** Every change that a customer makes to an item on a list. Each completes when it has been answered, or kept offline. */

import { updateCustomSortOrderOnListItemsChange } from '~/actions/organize/customOrder';
import type { AppThunk } from '~/actions/thunk';
import type { ListItem } from '~/sdk/model/lists';
import { moveItemComplete, resetUpdateSources } from '~/sdk/state/listActions';
import { storedItemSelector } from '~/selectors/currentList';
import { isShoppingListDragDropAvailableSelector } from '~/selectors/organization';
import { EVENT } from '~/state/metrics/events';
import { write } from './write';

export const onDeleteListItem =
  (item: ListItem, clickEventType?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const canDrag = isShoppingListDragDropAvailableSelector(getState());
    await dispatch(write((writer) => writer.remove(item, { clickEventType })));
    if (canDrag) dispatch(updateCustomSortOrderOnListItemsChange());
  };

/** Ticks an open item, and takes the tick from a completed one. The callback comes also after a failure. */
export const onCompleteOrRestore =
  (item: ListItem, index: number, callback?: () => void, clickEventType?: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const eventName = item.completed ? EVENT.MARK_INCOMPLETE : EVENT.MARK_COMPLETE;
    const eventProperties = { index, clickEventType };
    try {
      await dispatch(write((writer) => writer.edit(item, { completed: !item.completed }, eventName, eventProperties)));
    } finally {
      callback?.();
    }
  };

export const onUpdateQuantity = (
  item: ListItem,
  quantity: number,
  index: number,
  clickEventType?: string,
): AppThunk<Promise<unknown>> =>
  quantity === 0
    ? onDeleteListItem(item, 'noQuantity')
    : write((writer) => writer.edit(item, { quantity }, EVENT.UPDATE_QUANTITY, { index, clickEventType }));

export const onEditListItem = (item: ListItem, value: string, index: number) =>
  write((writer) => writer.edit(item, { value }, EVENT.EDIT_ITEM, { index }));

/** An empty note takes the item's note away. Returns false when the service has refused it. */
export const onUpdateListItemNote =
  (item: ListItem, note: string): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const storedItem = storedItemSelector(getState(), item);
    if (storedItem && (storedItem.note ?? '') === note) return true;
    return dispatch(write((writer) => writer.edit(item, { note }, EVENT.EDIT_ITEM, { clickEventType: 'Note' })));
  };

/** The item was not added by the person who is shown. */
export const onClickSpeakerFeedback = (item: ListItem) => write((writer) => writer.removeSpeaker(item));

/** The item stands in another list by now. */
export const onMoveItemCompleted =
  (item: ListItem): AppThunk<void> =>
  (dispatch, _, { listApi }) => {
    listApi.ignoreReadsInFlight(item.mergedListId);
    dispatch(moveItemComplete(item));
  };

/** The customer has seen what others changed. */
export const onResetUpdateSources = resetUpdateSources;
