import { listFetchers } from '~/actions/fetch/listFetchers';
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
  dispatch(listFetchers(state).current(EVENT.PULL_TO_REFRESH)).catch(() => undefined);
};
