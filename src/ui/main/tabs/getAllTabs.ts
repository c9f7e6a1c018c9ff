import { getShoppingTab } from '~/actions/shopping/tabs/getShoppingTab';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { getLocalizedConstants } from '~/resources/constants';
import { addTab, LIST_TAB } from '~/state/tabs';
import type { PageLoadMetric } from '~/ui/slots/slots';

const getManageYourListTab = (pageLoadMetric: PageLoadMetric) => {
  const { LIST_TAB_HEADER: heading, LIST_TAB_SUB_HEADER: subHeading } = getLocalizedConstants();
  return addTab({ type: LIST_TAB, header: { heading, subHeading }, initialProps: pageLoadMetric });
};

/** Adds the list tab at once, and each shopping tab as soon as it is built. */
export const getAllTabs =
  (pageLoadMetric: PageLoadMetric): AppThunk =>
  (dispatch, getState) => {
    dispatch(getManageYourListTab(pageLoadMetric));
    // Safe to ignore: the list tab works without the others, and the failure is recorded.
    if (featureStore().isTabFrameworkWithShoppingTabEnabledSelector(getState()))
      dispatch(getShoppingTab()).catch(() => undefined);
  };
