import type { AppStore } from '~/actions/thunk';
import { DEFAULT } from '~/lists/organisation';
import type { Unsubscribe } from '~/platform/ports';
import { ActionType } from '~/state/actionTypes';
import type { PreferenceAction } from '~/state/preference';
import { selectedProfileIdSelector } from '~/state/profiles/profiles';

/**
 * Organises the list as the household member wants it who is using it now. Whoever comes first after the start finds it
 * as it was last, whatever they chose earlier. To be started once for a store.
 */
export function followSelectedProfile({ getState, dispatch, subscribe }: AppStore): Unsubscribe {
  let last: string = DEFAULT;
  const follow = () => {
    const profileId = selectedProfileIdSelector(getState());
    if (profileId === last) return;
    const type =
      last === DEFAULT
        ? ActionType.ORGANIZATION_FEATURE_SWITCH_TO_ONLINE_PROFILE
        : ActionType.ORGANIZATION_FEATURE_SWITCH_TO_ANOTHER_PROFILE;
    last = profileId;
    dispatch({ type, payload: { profileId } } satisfies PreferenceAction);
  };
  follow();
  return subscribe(follow);
}
