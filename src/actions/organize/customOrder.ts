/** The order into which the customer has dragged a list's items. Stored only on this device. */

import type { AppThunk } from '~/actions/thunk';
import { currentListIdSelector } from '~/sdk/state/list';
import { activeListItemIdsSelector } from '~/selectors/items';
import { currentListCustomSortOrderSelector } from '~/selectors/organization';
import { ActionType } from '~/state/actionTypes';
import { PRUNE_CUSTOM_ORDER, type PreferenceAction } from '~/state/preference';

/** Also selects the custom order as the sorting. */
export const updateCustomSortOrder = (
  listId: string,
  profileId: string,
  customSortOrder: readonly string[],
): PreferenceAction => ({
  type: ActionType.ORGANIZATION_FEATURE_SORTING_CUSTOM_ORDER,
  payload: { customSortOrder, listId, profileId },
});

/** Removes items that are no longer open from the custom order. Doesn't change the selected sorting. */
export const updateCustomSortOrderOnListItemsChange = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  const order = currentListCustomSortOrderSelector(state);
  if (!order) return;
  const open = new Set(activeListItemIdsSelector(state));
  const customSortOrder = order.filter((id) => open.has(id));
  if (customSortOrder.length === order.length) return;
  const payload = { listId: currentListIdSelector(state), customSortOrder };
  dispatch({ type: PRUNE_CUSTOM_ORDER, payload } satisfies PreferenceAction);
};
