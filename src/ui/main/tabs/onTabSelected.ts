import { updateOrgFeatureToInStoreSortingAction } from '~/actions/organise/aisleOrder';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { selectedProfileIdSelector } from '~/state/profiles/profiles';

/** Whoever turns to a tab is on the way through the store, where that order can be had. */
export const onTabSelectedCallback = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  if (!featureStore().isInStoreSortingEnabled(state)) return;
  dispatch(updateOrgFeatureToInStoreSortingAction(selectedProfileIdSelector(state)));
};
