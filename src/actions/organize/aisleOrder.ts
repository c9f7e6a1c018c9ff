import { SORT_LIST_PREFERENCE_ID } from '~/lists/organization';
import { SortByInStoreProvider } from '~/lists/providers';
import { ActionType } from '~/state/actionTypes';
import type { PreferenceAction } from '~/state/preference';

/** Sorts the list by the store's aisles. The order that the customer chose stays stored, too. */
export const updateOrgFeatureToInStoreSortingAction = (profileId: string) =>
  ({
    type: ActionType.ORGANIZATION_FEATURE_CHANGE,
    payload: {
      provider: SortByInStoreProvider,
      profileId,
      additionalPayload: { sortPreferenceId: SORT_LIST_PREFERENCE_ID.IN_STORE },
    },
  }) satisfies PreferenceAction;
