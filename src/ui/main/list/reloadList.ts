import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onFetchItemsByListIdV2 } from '~/actions/fetch/fetchListItems';
import { onResetUpdateSources } from '~/actions/items/changeItems';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { currentListIdSelector } from '~/sdk/state/list';
import { EVENT } from '~/state/metrics/events';

/** The customer has pulled the list down. Nobody waits: what comes is shown as it comes. */
export const reloadList = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  if (featureStore().isUVZRemoteUpdateReminderEnabledSelector(state)) {
    dispatch(onResetUpdateSources(currentListIdSelector(state)));
  }
  const fetching = featureStore().isListSdkV2Enabled(state)
    ? dispatch(onFetchItemsByListIdV2(EVENT.PULL_TO_REFRESH, undefined, { getAll: true }))
    : dispatch(onFetchAllItems(EVENT.PULL_TO_REFRESH));
  fetching.catch(() => undefined);
};
