/** Creates, changes, clears and deletes lists. Does nothing unless the v2 API is on. */

import { withErrorHandling } from '~/actions/fetch/rejection';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import type { ListSdk } from '~/sdk/facade/listSdk';
import type { IFullList, ListContainer } from '~/sdk/model/lists';
import { EVENT } from '~/state/metrics/events';

const change =
  (send: (listApi: ListSdk) => Promise<unknown>): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listApi }) => {
    if (featureStore().isListSdkV2Enabled(getState())) await withErrorHandling(dispatch, send(listApi));
  };

export const onCreateList = (listName: string, customerId: string) =>
  change((listApi) => listApi.createListV2Async(listName, customerId, 'Create_list'));

export const onUpdateList = (newList: ListContainer, oldList: ListContainer) =>
  change((listApi) => listApi.updateListV2Async(newList, oldList, 'Update_list'));

/** Completes all items of the list. */
export const onClearList = (list: IFullList, customerId: string) =>
  change((listApi) => listApi.clearListAsync(list, customerId, 'Clear_list'));

export const onDeleteList = (list: ListContainer) =>
  change((listApi) => listApi.deleteListV2Async(list, EVENT.DELETE_LIST));
