import type { AppThunk } from '~/actions/thunk';
import { fieldsOf, stringOr } from '~/sdk/model/reading';
import { isRecord, isString } from '~/sdk/model/typeGuards';
import { createSameCustomerCheck } from '~/state/auth';
import {
  fetchProfilesComplete,
  fetchProfilesDisabled,
  type Profile,
  type ProfileWithMetadata,
} from '~/state/profiles/profiles';
import { EVENT, startProfileMetric } from './profileMetric';
import { onSelectProfile } from './selectProfile';

/**
 * Finds out who belongs to the household and who uses the list: the person chosen on this device, or else the
 * household's default profile, if any. `cached` replaces the request for the profiles.
 */
export const onFetchProfiles =
  (cached?: ProfileWithMetadata): AppThunk<Promise<void>> =>
  async (dispatch, getState, services) => {
    const { profilesService, viroModule } = services;
    const metric = startProfileMetric(services, EVENT.FETCH_PROFILES_EVENT);
    const isSameCustomer = createSameCustomerCheck(getState);
    const household = await profilesService.connect();

    async function fetch(): Promise<readonly Profile[] | undefined> {
      let response: unknown;
      try {
        response = await household.fetchAllProfiles(metric.counter);
        if (!isSameCustomer()) return undefined;
        if (Array.isArray(response) && response.length === 0) {
          await viroModule.setActorWithActiveAccount('');
          metric.succeed();
          dispatch(fetchProfilesDisabled());
          return undefined;
        }
      } catch (error) {
        metric.report('fetch all profiles failed : ', error);
        return [];
      }
      return readProfiles(response);
    }

    try {
      const profiles = cached?.profiles ?? (await fetch());
      if (!profiles) return;
      const actor = cached?.selectedPersonID || (await viroModule.getActorWithActiveAccount().catch(() => undefined));
      // If the request failed, there are no profiles to compare with: trust the person chosen on this device.
      const isKnown = cached?.selectedPersonID || profiles.length === 0 || findUnique(profiles, hasPersonId(actor));
      const defaultProfile = isKnown ? undefined : findUnique(profiles, ({ defaultActor }) => defaultActor === true);
      const selectedPersonID = (isKnown ? actor : defaultProfile?.personId) || undefined;
      const name =
        selectedPersonID &&
        (findUnique(profiles, hasPersonId(selectedPersonID))?.firstName ??
          stringOr(fieldsOf(await household.getPersonName(metric.counter, selectedPersonID)).firstName, undefined));
      if (!isSameCustomer()) return;
      dispatch(fetchProfilesComplete({ profiles, selectedPersonID }, name));
      metric.succeed();
      if (defaultProfile)
        dispatch(onSelectProfile(defaultProfile, undefined, EVENT.SELECT_DEFAULT_PROFILE_EVENT)).catch(() => undefined);
    } catch (error) {
      metric.fail('fetch profile api failed :', error);
    }
  };

function readProfiles(response: unknown): readonly Profile[] {
  const isProfile = (entry: unknown): entry is Profile => isRecord(entry) && isString(entry.personId);
  if (!Array.isArray(response) || !response.every(isProfile)) throw new Error('The response is not a list of profiles');
  return response;
}

const hasPersonId = (personId: string | null | undefined) => (profile: Profile) => profile.personId === personId;

/** `undefined` if several profiles match: none of them can be preferred. */
function findUnique(profiles: readonly Profile[], matches: (profile: Profile) => boolean): Profile | undefined {
  const [first, second] = profiles.filter(matches);
  return second ? undefined : first;
}
