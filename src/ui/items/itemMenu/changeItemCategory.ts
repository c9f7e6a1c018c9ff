import { onChangeItemCategory } from '~/actions/organize/changeCategory';
import type { AppThunk } from '~/actions/thunk';
import { getLocalizedConstants } from '~/resources/constants';
import { showErrorMessage } from '~/resources/notices';
import type { ListItem } from '~/sdk/model/lists';

/**
 * Changes the item's category. Resolves to whether the service has accepted it. Otherwise shows an error: the customer
 * has already read that it worked.
 */
export const changeItemCategory =
  (item: ListItem, categoryId: number): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const isChanged = await dispatch(onChangeItemCategory(item, categoryId));
    if (!isChanged) showErrorMessage(getLocalizedConstants().GLOBAL_ERROR_MESSAGE);
    return isChanged;
  };
