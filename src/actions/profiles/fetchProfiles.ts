import type { AppThunk } from '~/actions/thunk';
import { fieldsOf, textOr } from '~/sdk/model/reading';
import { isRecord, isText } from '~/sdk/model/shapes';
import { watchCustomer } from '~/state/auth';
import {
  fetchProfilesComplete,
  fetchProfilesDisabled,
  type Profile,
  type ProfileWithMetadata,
} from '~/state/profiles/profiles';
import { EVENT, startProfileStep } from './profileStep';
import { onSelectProfile } from './selectProfile';

/**
 * Learns who belongs to the household and who of them uses the list: the person chosen on this device or else, where there is
 * one, the person who stands for the household. `held` is what is known already.
 */
export const onFetchProfiles =
  (held?: ProfileWithMetadata): AppThunk<Promise<void>> =>
  async (dispatch, getState, services) => {
    const { profilesService, viroModule } = services;
    const step = startProfileStep(services, EVENT.FETCH_PROFILES_EVENT);
    const household = await profilesService.connect();
    const isStillHere = watchCustomer(getState);

    async function fetch(): Promise<readonly Profile[] | undefined> {
      let answer: unknown;
      try {
        answer = await household.fetchAllProfiles(step.counter);
        if (!isStillHere()) return undefined;
        if (Array.isArray(answer) && answer.length === 0) {
          await viroModule.setActorWithActiveAccount('');
          step.succeed();
          dispatch(fetchProfilesDisabled());
          return undefined;
        }
      } catch (failure) {
        step.report('fetch all profiles failed : ', failure);
        return [];
      }
      return readProfiles(answer);
    }

    try {
      const profiles = held?.profiles ?? (await fetch());
      if (!profiles) return;
      const actor = held?.selectedPersonID || (await viroModule.getActorWithActiveAccount().catch(() => undefined));
      const isKnown = held?.selectedPersonID || profiles.length === 0 || theOnly(profiles, isPerson(actor));
      const standIn = isKnown ? undefined : theOnly(profiles, ({ defaultActor }) => defaultActor === true);
      const selectedPersonID = (isKnown ? actor : standIn?.personId) || undefined;
      const name =
        selectedPersonID &&
        (theOnly(profiles, isPerson(selectedPersonID))?.firstName ??
          textOr(fieldsOf(await household.getPersonName(step.counter, selectedPersonID)).firstName, undefined));
      if (!isStillHere()) return;
      dispatch(fetchProfilesComplete({ profiles, selectedPersonID }, name));
      step.succeed();
      if (standIn)
        dispatch(onSelectProfile(standIn, undefined, EVENT.SELECT_DEFAULT_PROFILE_EVENT)).catch(() => undefined);
    } catch (failure) {
      step.fail('fetch profile api failed :', failure);
    }
  };

function readProfiles(answer: unknown): readonly Profile[] {
  const isProfile = (entry: unknown): entry is Profile => isRecord(entry) && isText(entry.personId);
  if (!Array.isArray(answer) || !answer.every(isProfile)) throw new Error('The answer names no profiles');
  return answer;
}

const isPerson = (personId: string | null | undefined) => (profile: Profile) => profile.personId === personId;

/** Nobody, where several fit: then none of them is meant. */
function theOnly(profiles: readonly Profile[], fits: (profile: Profile) => boolean): Profile | undefined {
  const [first, second] = profiles.filter(fits);
  return second ? undefined : first;
}
