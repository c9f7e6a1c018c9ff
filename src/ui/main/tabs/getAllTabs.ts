import { getShoppingTab } from '~/actions/shopping/tabs/getShoppingTab';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { getLocalizedConstants } from '~/resources/constants';
import { tabViewStateSelector } from '~/selectors/tabs';
import type { IAppState } from '~/state/state';
import { addTab, LIST_TAB, SHOPPING_TAB } from '~/state/tabs';
import type { PageLoadMetric } from '~/ui/slots/slots';

const getManageYourListTab = (pageLoadMetric: PageLoadMetric) => {
  const { LIST_TAB_HEADER: heading, LIST_TAB_SUB_HEADER: subHeading } = getLocalizedConstants();
  return addTab({ type: LIST_TAB, header: { heading, subHeading }, initialProps: pageLoadMetric });
};

/** Adds the list tab at once, and each shopping tab as soon as it is built. */
export const getAllTabs =
  (pageLoadMetric: PageLoadMetric): AppThunk =>
  (dispatch) => {
    dispatch(getManageYourListTab(pageLoadMetric));
    dispatch(getShoppingTabs());
  };

/** Builds the shopping tabs that could not be built without a network. */
export const getMissingShoppingTabs =
  (openListForNow: () => void): AppThunk =>
  (dispatch, getState) => {
    const { tabs, activeTabIndex } = tabViewStateSelector(getState());
    if (!hasShoppingTabs(getState()) || tabs.some(({ type }) => type === SHOPPING_TAB)) return;
    // Keep the list open: customers from the voice app would have to wait for their last shopping tab.
    if (activeTabIndex === undefined) openListForNow();
    dispatch(getShoppingTabs());
  };

const hasShoppingTabs = (state: IAppState) => featureStore().isTabFrameworkWithShoppingTabEnabledSelector(state);

const getShoppingTabs = (): AppThunk => (dispatch, getState) => {
  // Safe to ignore: the list tab works without the others, and the failure is recorded.
  if (hasShoppingTabs(getState())) dispatch(getShoppingTab()).catch(() => undefined);
};
