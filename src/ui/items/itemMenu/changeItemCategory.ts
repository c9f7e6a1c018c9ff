import { onChangeItemCategory } from '~/actions/organize/changeCategory';
import type { AppThunk } from '~/actions/thunk';
import { getLocalizedConstants } from '~/resources/constants';
import { showErrorMessage } from '~/resources/notices';
import type { ListItem } from '~/sdk/model/lists';

/** Changes the item's category. Shows an error on rejection: the customer has already read that it worked. */
export const changeItemCategory =
  (item: ListItem, categoryId: number): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (!(await dispatch(onChangeItemCategory(item, categoryId)))) {
      showErrorMessage(getLocalizedConstants().GLOBAL_ERROR_MESSAGE);
    }
  };
