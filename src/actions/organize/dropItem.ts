/** Applies a finished drag: updates the custom order, and the item's category if its section has changed. */

import type { AppThunk } from '~/actions/thunk';
import type { ListItem } from '~/sdk/model/lists';
import { currentListIdSelector, currentListItemsSelector } from '~/sdk/state/list';
import { toCurrentIds } from '~/selectors/currentList';
import { currentSortedListItemIds } from '~/selectors/listPage';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import { selectedProfileIdSelector } from '~/state/profiles/profiles';
import { onChangeItemCategory } from './changeCategory';
import { updateCustomSortOrder } from './customOrder';

export type DragSection = {
  readonly title?: string | undefined;
  readonly data: readonly Pick<ListItem, 'id'>[];
  /** Set only for sections by category that have items. */
  readonly categoryId?: number | undefined;
};

export type DragCompletion = {
  readonly data: readonly DragSection[];
  readonly newItem: { readonly sectionIndex: number; readonly itemIndex: number; readonly itemData: ListItem };
  readonly oldItem: { readonly sectionIndex: number };
  readonly relativeItemInfo: {
    /** Offset from the dropped item to its neighbor, in the target section. */
    readonly relativeReference: number;
    /** Whether the item was dropped before its neighbor (0) or after it (1). */
    readonly relativePosition: 0 | 1;
  };
};

export const onCustomSortOrderChange =
  (drag: DragCompletion): AppThunk<Promise<void>> =>
  async (dispatch, _, { metrics }) => {
    const failure = await dispatch(drop(drag)).then(
      () => undefined,
      (error: unknown) => ({ message: getFailureMessage(error) ?? '' }),
    );
    const eventName = failure ? EVENT.DRAG_AND_DROP_SORTING_FAILURE : EVENT.DRAG_AND_DROP_SORTING_SUCCESS;
    const event = metrics.startLogQuarn(eventName).addClickEventType(EVENT.DRAG_AND_DROP);
    if (failure) event.recordFailure(failure.message);
    else event.recordSuccess();
  };

const drop =
  ({ data, newItem, oldItem, relativeItemInfo }: DragCompletion): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const state = getState();
    const listId = currentListIdSelector(state);
    const order = currentSortedListItemIds(state);
    const target = data[newItem.sectionIndex];
    if (!target) throw new Error('The item was dropped into no section');
    const isOtherSection = target.title !== data[oldItem.sectionIndex]?.title;
    if (isOtherSection && target.categoryId !== undefined) {
      await dispatch(onChangeItemCategory(newItem.itemData, target.categoryId, EVENT.DRAG_AND_DROP));
    }
    const neighbor = target.data[newItem.itemIndex + relativeItemInfo.relativeReference];
    // The rows are from the start of the drag.
    const ids = [newItem.itemData.id, neighbor?.id ?? ''];
    const [id = '', neighborId] = toCurrentIds(currentListItemsSelector(state), ids);
    const moved = moveBeside(order, id, neighborId, relativeItemInfo.relativePosition);
    dispatch(updateCustomSortOrder(listId, selectedProfileIdSelector(state), moved));
  };

/** Returns `order` unchanged if one of the two is missing: the list may have changed during the drag. */
export function moveBeside(
  order: readonly string[],
  id: string,
  neighborId: string | undefined,
  relativePosition: 0 | 1,
): readonly string[] {
  const others = order.filter((other) => other !== id);
  const neighbor = neighborId === undefined ? -1 : others.indexOf(neighborId);
  if (neighbor < 0 || others.length === order.length) return order;
  const position = neighbor + relativePosition;
  return [...others.slice(0, position), id, ...others.slice(position)];
}
