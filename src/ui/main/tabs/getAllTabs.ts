import { getShoppingTab } from '~/actions/shopping/tabs/getShoppingTab';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { getLocalizedConstants } from '~/resources/constants';
import { activeTabIndexSelector } from '~/selectors/tabs';
import { addTab, DEFAULT_TAB_INDEX, LIST_TAB, setActiveTab, WAITING_FOR_TAB_INDEX } from '~/state/tabs';
import type { PageLoadMetric } from '~/ui/slots/slots';

/** Shorter than the requests may take: the address service and the search for stores can add up to over 20 s. */
const MAX_WAIT_MS = 5_000;

const getManageYourListTab = (pageLoadMetric: PageLoadMetric) => {
  const { LIST_TAB_HEADER: heading, LIST_TAB_SUB_HEADER: subHeading } = getLocalizedConstants();
  return addTab({ type: LIST_TAB, header: { heading, subHeading }, initialProps: pageLoadMetric });
};

/** Adds the list tab at once, and each shopping tab as soon as it is built. */
export const getAllTabs =
  (pageLoadMetric: PageLoadMetric): AppThunk =>
  (dispatch, getState, { timers }) => {
    dispatch(getManageYourListTab(pageLoadMetric));
    if (!featureStore().isTabFrameworkWithShoppingTabEnabledSelector(getState())) return;
    // Safe to ignore: the list tab works without the others, and the failure is recorded.
    dispatch(getShoppingTab()).catch(() => undefined);
    timers.set(() => dispatch(stopWaitingForTab()), MAX_WAIT_MS);
  };

/** Opens the list if the last used shopping tab is still being built. The customer then stays there. */
const stopWaitingForTab = (): AppThunk => (dispatch, getState) => {
  if (activeTabIndexSelector(getState()) === WAITING_FOR_TAB_INDEX) dispatch(setActiveTab(DEFAULT_TAB_INDEX));
};
