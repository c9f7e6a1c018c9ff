import { updateOrgFeatureToInStoreSortingAction } from '~/actions/organize/aisleOrder';
import { leaveAisleOrder } from '~/actions/organize/sorting';
import { handleShoppingTabSelected } from '~/actions/shopping/tabs/tabEvents';
import type { AppThunk } from '~/actions/thunk';
import { isInStoreSortingEnabledSelector } from '~/selectors/organization';
import { selectedProfileIdSelector } from '~/state/profiles/profiles';
import { LIST_TAB, type Tab } from '~/state/tabs';

/** Whoever turns to a tab is on the way through the store, where that order can be had. */
export const onTabSelectedCallback =
  (tab: Tab): AppThunk =>
  (dispatch, getState) => {
    dispatch(handleShoppingTabSelected(tab));
    const state = getState();
    if (!isInStoreSortingEnabledSelector(state)) return;
    dispatch(updateOrgFeatureToInStoreSortingAction(selectedProfileIdSelector(state)));
    // Before the list is drawn: in another order it would begin at its top.
    if (tab.type === LIST_TAB) dispatch(leaveAisleOrder());
  };
