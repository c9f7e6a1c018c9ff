import type { AppStore } from '~/actions/thunk';
import { DEFAULT } from '~/lists/organization';
import type { Unsubscribe } from '~/platform/interfaces';
import { ActionType } from '~/state/actionTypes';
import type { PreferenceAction } from '~/state/preference';
import { selectedProfileIdSelector } from '~/state/profiles/profiles';

/**
 * Organizes the list by the preferences of the selected profile. The first profile after a start gets those last used,
 * even if it has chosen others earlier. Call once for each state store.
 */
export function syncPreferencesWithProfile({ getState, dispatch, subscribe }: AppStore): Unsubscribe {
  let last: string = DEFAULT;
  const sync = () => {
    const profileId = selectedProfileIdSelector(getState());
    if (profileId === last) return;
    const type =
      last === DEFAULT
        ? ActionType.ORGANIZATION_FEATURE_SWITCH_TO_ONLINE_PROFILE
        : ActionType.ORGANIZATION_FEATURE_SWITCH_TO_ANOTHER_PROFILE;
    last = profileId;
    dispatch({ type, payload: { profileId } } satisfies PreferenceAction);
  };
  sync();
  return subscribe(sync);
}
