import type { AppThunk } from '~/actions/thunk';
import { currentListOfListIdsSelector } from '~/selectors/currentList';
import { isGroupByCategorySelector } from '~/selectors/preferences';
import { createSameCustomerCheck } from '~/state/auth';
import { onlineShoppingSelectionSelector } from '~/state/shopping/onlineShoppingSelection';
import { orderPageUrl } from '~/state/shopping/orderPage';
import { isPlaceServed, orderPageIdOf } from '~/state/shopping/places';

/** Opens the order page for the customer's list and location. Rejects if no shopping mode is chosen. */
export const navigateToOrderMyGrocery =
  (): AppThunk<Promise<void>> =>
  async (_, getState, { applicationContext, modules }) => {
    const state = getState();
    const selection = onlineShoppingSelectionSelector(state);
    if (!selection.role) throw new Error('No shopping mode is chosen');
    const query = {
      isGroupByCategory: isGroupByCategorySelector(state),
      listOfListIds: currentListOfListIdsSelector(state) ?? [],
      brandId: selection.brandId ?? '',
      role: selection.role.toLowerCase(),
      addressId: (isPlaceServed(selection) && orderPageIdOf(selection)) || '',
    };
    const isSameCustomer = createSameCustomerCheck(getState);
    const siteUrl = await modules.getSDKConfig().getCorvaneBaseUrl();
    if (isSameCustomer()) applicationContext.getAppNavModule().navigateToUrl(orderPageUrl(siteUrl, query));
  };
