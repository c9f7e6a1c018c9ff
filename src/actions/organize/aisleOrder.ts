import { SORT_LIST_PREFERENCE_ID } from '~/lists/organization';
import { SortByInStoreProvider } from '~/lists/providers';
import { ActionType } from '~/state/actionTypes';
import type { PreferenceAction } from '~/state/preference';

/** The list follows the way through the store. What the customer chose themselves is kept beside it. */
export const updateOrgFeatureToInStoreSortingAction = (profileId: string) =>
  ({
    type: ActionType.ORGANIZATION_FEATURE_CHANGE,
    payload: {
      provider: SortByInStoreProvider,
      profileId,
      additionalPayload: { sortPreferenceId: SORT_LIST_PREFERENCE_ID.IN_STORE },
    },
  }) satisfies PreferenceAction;
