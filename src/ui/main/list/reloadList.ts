import { featureStore } from '~/core/features/current';
import { currentListIdSelector } from '~/sdk/state/list';
import { onFetchAllItems } from '~/state/fetch/fetchAllItems';
import { onFetchItemsByListIdV2 } from '~/state/fetch/fetchListItems';
import { onResetUpdateSources } from '~/state/items/changeItems';
import { EVENT } from '~/state/metrics/events';
import type { AppThunk } from '~/state/thunk';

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
