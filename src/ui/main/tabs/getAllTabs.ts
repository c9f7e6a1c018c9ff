import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { getLocalizedConstants } from '~/resources/constants';
import { eligibilityCompleted } from '~/state/shopping/shoppingTabs';
import { addTab, LIST_TAB } from '~/state/tabs';
import type { PageLoad } from '../registry/slots';

const getManageYourListTab = (pageLoad: PageLoad) => {
  const { LIST_TAB_HEADER: heading, LIST_TAB_SUB_HEADER: subHeading } = getLocalizedConstants();
  return addTab({ type: LIST_TAB, header: { heading, subHeading }, initialProps: pageLoad });
};

export const getAllTabs =
  (pageLoad: PageLoad): AppThunk =>
  (dispatch, getState) => {
    dispatch(getManageYourListTab(pageLoad));
    // Nobody builds shopping tabs yet. Without this word the page would wait for the one used last.
    if (featureStore().isTabFrameworkWithShoppingTabEnabledSelector(getState())) dispatch(eligibilityCompleted());
  };
