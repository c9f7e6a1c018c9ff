/** All changes to items of a list. Each resolves after the service's response or, offline, once it is queued. */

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

/**
 * Completes an open item, or restores a completed one. Resolves to whether the change was accepted or, offline, queued.
 * Also calls back after a failure.
 */
export const onCompleteOrRestore =
  (item: ListItem, index: number, callback?: () => void, clickEventType?: string): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const eventName = item.completed ? EVENT.MARK_INCOMPLETE : EVENT.MARK_COMPLETE;
    const eventProperties = { index, clickEventType };
    try {
      return await dispatch(
        write((writer) => writer.edit(item, { completed: !item.completed }, eventName, eventProperties)),
      );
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

/** An empty string removes the note. Resolves to `false` if the service has rejected the change. */
export const onUpdateListItemNote =
  (item: ListItem, note: string): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const storedItem = storedItemSelector(getState(), item);
    if (storedItem && (storedItem.note ?? '') === note) return true;
    return dispatch(write((writer) => writer.edit(item, { note }, EVENT.EDIT_ITEM, { clickEventType: 'Note' })));
  };

/** Removes the speaker from an item: the customer reports that it is the wrong one. */
export const onClickSpeakerFeedback = (item: ListItem) => write((writer) => writer.removeSpeaker(item));

/** Call when an item has been moved to another list. */
export const onMoveItemCompleted =
  (item: ListItem): AppThunk<void> =>
  (dispatch, _, { listApi }) => {
    listApi.ignoreReadsInFlight(item.mergedListId);
    dispatch(moveItemComplete(item));
  };

/** Clears the marks on items that were changed by other people. */
export const onResetUpdateSources = resetUpdateSources;
