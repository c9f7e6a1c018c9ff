import { onChangeItemCategory } from '~/actions/organize/changeCategory';
import type { AppThunk } from '~/actions/thunk';
import { getLocalizedConstants } from '~/resources/constants';
import { showErrorMessage } from '~/resources/notices';
import type { ListItem } from '~/sdk/model/lists';
import { createSameCustomerCheck } from '~/state/auth';

/**
 * Changes the item's category. Resolves to whether the service has accepted it. Otherwise shows an error: the customer
 * has already read that it worked.
 */
export const changeItemCategory =
  (item: ListItem, categoryId: number): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const isSameCustomer = createSameCustomerCheck(getState);
    const isChanged = await dispatch(onChangeItemCategory(item, categoryId));
    if (!isChanged && isSameCustomer()) showErrorMessage(getLocalizedConstants().GLOBAL_ERROR_MESSAGE);
    return isChanged;
  };
