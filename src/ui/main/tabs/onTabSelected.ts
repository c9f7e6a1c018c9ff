import { updateOrgFeatureToInStoreSortingAction } from '~/actions/organize/aisleOrder';
import { leaveAisleOrder } from '~/actions/organize/sorting';
import { handleShoppingTabSelected } from '~/actions/shopping/tabs/tabEvents';
import type { AppThunk } from '~/actions/thunk';
import { isInStoreSortingEnabledSelector } from '~/selectors/organization';
import { selectedProfileIdSelector } from '~/state/profiles/profiles';
import { LIST_TAB, type Tab } from '~/state/tabs';

/** Sorts by aisle when a tab is selected: the customer is going shopping. The list tab returns to their own order. */
export const onTabSelectedCallback =
  (tab: Tab): AppThunk =>
  (dispatch, getState) => {
    dispatch(handleShoppingTabSelected(tab));
    const state = getState();
    if (!isInStoreSortingEnabledSelector(state)) return;
    dispatch(updateOrgFeatureToInStoreSortingAction(selectedProfileIdSelector(state)));
    // Do it before the list renders: a later change of order would scroll it to the top.
    if (tab.type === LIST_TAB) dispatch(leaveAisleOrder());
  };
