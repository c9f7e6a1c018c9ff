import { getShoppingTab } from '~/actions/shopping/tabs/getShoppingTab';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { getLocalizedConstants } from '~/resources/constants';
import { tabViewStateSelector } from '~/selectors/tabs';
import { addTab, DEFAULT_TAB_INDEX, LIST_TAB, SHOPPING_TAB, setActiveTab } from '~/state/tabs';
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
export const getMissingShoppingTabs = (): AppThunk => (dispatch, getState) => {
  const { tabs, activeTabIndex } = tabViewStateSelector(getState());
  if (tabs.some(({ type }) => type === SHOPPING_TAB)) return;
  // Keep the list open: customers from the voice app would have to wait for their last shopping tab.
  if (activeTabIndex === undefined) dispatch(setActiveTab(DEFAULT_TAB_INDEX));
  dispatch(getShoppingTabs());
};

const getShoppingTabs = (): AppThunk => (dispatch, getState) => {
  if (!featureStore().isTabFrameworkWithShoppingTabEnabledSelector(getState())) return;
  // Safe to ignore: the list tab works without the others, and the failure is recorded.
  dispatch(getShoppingTab()).catch(() => undefined);
};
