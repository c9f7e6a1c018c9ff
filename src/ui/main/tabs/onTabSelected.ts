import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { SORT_LIST_PREFERENCE_ID } from '~/lists/organisation';
import { SortByInStoreProvider } from '~/lists/providers';
import { ActionType } from '~/state/actionTypes';
import type { PreferenceAction } from '~/state/preference';
import { selectedProfileIdSelector } from '~/state/profiles/profiles';

/** Whoever turns to a tab is on the way through the store, where that order can be had. */
export const onTabSelectedCallback = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  if (!featureStore().isInStoreSortingEnabled(state)) return;
  dispatch({
    type: ActionType.ORGANIZATION_FEATURE_CHANGE,
    payload: {
      provider: SortByInStoreProvider,
      profileId: selectedProfileIdSelector(state),
      additionalPayload: { sortPreferenceId: SORT_LIST_PREFERENCE_ID.IN_STORE },
    },
  } satisfies PreferenceAction);
};
