import { listFetchers } from '~/actions/fetch/listFetchers';
import { onResetUpdateSources } from '~/actions/items/changeItems';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { currentListIdSelector } from '~/sdk/state/list';
import { EVENT } from '~/state/metrics/events';

/** Refreshes the list after the customer pulls it down. Doesn't wait: changes show as they arrive. */
export const reloadList = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  if (featureStore().isUVZRemoteUpdateReminderEnabledSelector(state)) {
    dispatch(onResetUpdateSources(currentListIdSelector(state)));
  }
  dispatch(listFetchers(state).current(EVENT.PULL_TO_REFRESH)).catch(() => undefined);
};
