/** Chooses who in the household uses the list, and makes that person known where they are not yet. */
import type { AppThunk } from '~/actions/thunk';
import { isRecord } from '~/sdk/model/shapes';
import { watchCustomer } from '~/state/auth';
import { createProfile, createProfileComplete, type Profile, selectProfile } from '~/state/profiles/profiles';
import { EVENT, startProfileStep } from './profileStep';

export type ProfileEventType =
  | 'SELECT_UX_OPENED'
  | 'SELECT_PROFILE'
  | 'SELECT_PROFILE_DONE'
  | 'CREATE_UX_OPENED'
  | 'CREATE_SUBMIT'
  | 'GET_PERSON_NAME_WITH_VIRO'
  | 'GET_PERSON_NAME'
  | 'INGTIP_ELIGIBLE';

/** `existing` is the person who was chosen before. */
export const onSelectProfile =
  (profile: Profile, existing: Profile | undefined, eventName: string): AppThunk<Promise<void>> =>
  async (dispatch, getState, services) => {
    const { profilesService, viroModule, applicationContext } = services;
    const step = startProfileStep(services, eventName);
    const isStillHere = watchCustomer(getState);
    // A creation writes the new ids into the record that it is given, and this one is in the state.
    const person = { ...profile };
    try {
      const household = await profilesService.connect();
      const installId = await applicationContext.getAppInfoModule().getApplicationInstallIdAsync();
      if (!isStillHere()) return;
      const choice = {
        personId: person.personId,
        existingPersonId: existing?.personId ?? null,
        applicationInstallId: installId.replaceAll('%3A', ':'),
      };
      if (!person.enrolledInNorra && !profilesService.isOnSite()) {
        dispatch(onCreateProfile(person, true)).catch(() => undefined);
      }
      household.selectProfile(step.counter, choice).catch(() => undefined);
      dispatch(selectProfile(choice));
      await viroModule.setActorWithActiveAccount(choice.personId);
      step.succeed();
    } catch (failure) {
      step.fail('select profile failed + ', failure);
    }
    await dispatch(onPublishBIEvent('SELECT_PROFILE_DONE', existing, person));
  };

/** Makes the voice assistant know a person. The record takes the ids that they get there. */
export const onCreateProfile =
  (profile: Profile, isSilent = false): AppThunk<Promise<void>> =>
  async (dispatch, _, services) => {
    const step = startProfileStep(services, EVENT.CREATE_PROFILE_EVENT);
    let created: Profile | undefined;
    try {
      const household = await services.profilesService.connect();
      if (!isSilent) dispatch(createProfile(profile));
      const answer = await household.createProfile(step.counter, profile);
      created = profile;
      if (isRecord(answer)) {
        const { commsPersonId, personId } = answer;
        Object.assign(profile, { commsPersonId, personId });
        step.succeed();
        if (!isSilent) dispatch(createProfileComplete(profile, profile));
      }
    } catch (failure) {
      step.fail('create profile failed :', failure);
      if (!isSilent) dispatch(createProfileComplete(undefined, profile));
    }
    await dispatch(onPublishBIEvent('CREATE_SUBMIT', undefined, created));
  };

export const onPublishBIEvent =
  (
    eventType: ProfileEventType,
    existing: Profile | undefined,
    upserted: Profile | undefined,
  ): AppThunk<Promise<void>> =>
  async (_, __, services) => {
    const { profilesService } = services;
    if (profilesService.isOnSite()) return;
    const step = startProfileStep(services, EVENT.PUBLISH_BI_EVENT);
    const household = await profilesService.connect();
    const event = {
      eventSource: 'BazroShoppingList',
      eventType,
      requestMetadata: await profilesService.getMetadata(),
      existingPersonId: idsOf(existing),
      upsertedPersonId: idsOf(upserted),
      upsertedPersonIdDefault: upserted?.defaultActor ?? null,
      upsertedPersonIdNorraProfile: upserted?.enrolledInNorra ?? null,
    };
    try {
      await household.publishBIEvent(step.counter, event);
      step.succeed();
    } catch (failure) {
      step.fail('BI event failed :', failure);
    }
  };

const idsOf = ({ commsPersonId, personId }: Partial<Profile> = {}) => ({
  commsPersonId: commsPersonId ?? null,
  personId: personId ?? null,
});
