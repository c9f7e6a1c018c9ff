/** Changes how the list is sorted, and clears its filters. */

import type { AppThunk } from '~/actions/thunk';
import { findSortProvider } from '~/lists/activeProviders';
import { SORT_LIST_PREFERENCE_ID, SORTING, type Sorting } from '~/lists/organization';
import { SortByNewestToOldestProvider } from '~/lists/providers';
import {
  availableSortsSelector,
  currentListCustomSortOrderSelector,
  isInAisleOrderSelector,
} from '~/selectors/organization';
import { currentSortPreferenceSelector } from '~/selectors/preferences';
import { ActionType } from '~/state/actionTypes';
import { EVENT } from '~/state/metrics/events';
import { type PreferenceAction, sortingCustomerOverrideSelector } from '~/state/preference';
import { selectedProfileIdSelector } from '~/state/profiles/profiles';
import type { IAppState } from '~/state/state';

/** Clears all filters. Called at each start: filters are not kept. */
export const orgFeatureResetFilterAction = (): PreferenceAction => ({
  type: ActionType.ORGANIZATION_FEATURE_FILTERING_RESET_ALL,
});

export const updateSortingCustomerOverrideAction = (sortingCustomerOverride: Sorting): PreferenceAction => ({
  type: ActionType.ORGANIZATION_FEATURE_UPDATE_SORTING_CUSTOMER_OVERRIDE,
  payload: { sortingCustomerOverride },
});

export type SortingChoice = { readonly sortingCustomerOverride: Sorting; readonly profileId: string };

/** Restores an earlier choice of order. Does nothing if that order is unavailable in this state. */
export function updateSortingPreference(state: IAppState, choice: SortingChoice): PreferenceAction {
  const { sortingCustomerOverride, profileId } = choice;
  const provider = findSortProvider(sortingCustomerOverride, availableSortsSelector(state));
  const payload = { provider, profileId, additionalPayload: { sortingCustomerOverride } };
  return { type: ActionType.ORGANIZATION_FEATURE_CHANGE, payload };
}

/** Restores the customer's own order for the list tab: only a store's tab is sorted by aisles. */
export const leaveAisleOrder = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  if (!isInAisleOrderSelector(state)) return;
  const sortingCustomerOverride = sortingCustomerOverrideSelector(state);
  dispatch(updateSortingPreference(state, { sortingCustomerOverride, profileId: selectedProfileIdSelector(state) }));
};

/** Replaces the custom order by newest first if the current list has none: nothing was ever dragged there. */
export const updateSortPreferenceOnListChange = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  const isCustom = currentSortPreferenceSelector(state) === SORTING.CUSTOM_ORDER;
  if (!isCustom || currentListCustomSortOrderSelector(state)) return;
  const payload = { provider: SortByNewestToOldestProvider, profileId: selectedProfileIdSelector(state) };
  dispatch({ type: ActionType.ORGANIZATION_FEATURE_CHANGE, payload } satisfies PreferenceAction);
};

const clickEvents: Readonly<Record<string, string | undefined>> = {
  [SORT_LIST_PREFERENCE_ID.NEWEST_TO_OLDEST]: EVENT.CLICK_SORT_LIST_NEW_TO_OLD,
  [SORT_LIST_PREFERENCE_ID.OLDEST_TO_NEWEST]: EVENT.CLICK_SORT_LIST_OLD_TO_NEW,
  [SORT_LIST_PREFERENCE_ID.A_TO_Z]: EVENT.CLICK_SORT_LIST_A_TO_Z,
  [SORT_LIST_PREFERENCE_ID.Z_TO_A]: EVENT.CLICK_SORT_LIST_Z_TO_A,
  [SORT_LIST_PREFERENCE_ID.IN_STORE]: 'Click_sort_list_in_store',
  [SORT_LIST_PREFERENCE_ID.CUSTOM_ORDER]: EVENT.CLICK_SORT_LIST_CUSTOM_ORDER,
};

/** Handles a choice in the older sort menu. */
export const onSelectSortPreference =
  (sortPreferenceId: string): AppThunk =>
  (dispatch, _, { metrics }) => {
    dispatch({ type: ActionType.USER_SELECTED_SORT_PREFERENCE, sortPreferenceId } satisfies PreferenceAction);
    const eventName = clickEvents[sortPreferenceId];
    if (eventName) metrics.startLogQuarn(eventName).recordEvent();
  };
