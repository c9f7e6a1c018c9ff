/** Selects who in the household uses the list, and creates a profile for that person if there is none yet. */
import type { AppThunk } from '~/actions/thunk';
import { isRecord } from '~/sdk/model/typeGuards';
import { createSameCustomerCheck } from '~/state/auth';
import { createProfile, createProfileComplete, type Profile, selectProfile } from '~/state/profiles/profiles';
import { EVENT, startProfileMetric } from './profileMetric';

export type ProfileEventType =
  | 'SELECT_UX_OPENED'
  | 'SELECT_PROFILE'
  | 'SELECT_PROFILE_DONE'
  | 'CREATE_UX_OPENED'
  | 'CREATE_SUBMIT'
  | 'GET_PERSON_NAME_WITH_VIRO'
  | 'GET_PERSON_NAME'
  | 'INGTIP_ELIGIBLE';

/** `existing` is the person selected before. */
export const onSelectProfile =
  (profile: Profile, existing: Profile | undefined, eventName: string): AppThunk<Promise<void>> =>
  async (dispatch, getState, services) => {
    const { profilesService, viroModule, applicationContext } = services;
    const metric = startProfileMetric(services, eventName);
    const isSameCustomer = createSameCustomerCheck(getState);
    // Copy it: `onCreateProfile` writes the new ids into its argument, and this object is in the state.
    const person = { ...profile };
    try {
      const household = await profilesService.connect();
      const installId = await applicationContext.getAppInfoModule().getApplicationInstallIdAsync();
      if (!isSameCustomer()) return;
      const choice = {
        personId: person.personId,
        existingPersonId: existing?.personId ?? null,
        // Some hosts encode the colons in the id, but the service expects them as they are.
        applicationInstallId: installId.replaceAll('%3A', ':'),
      };
      if (!person.enrolledInNorra && !profilesService.usesMarketplaceSite()) {
        dispatch(onCreateProfile(person, true)).catch(() => undefined);
      }
      household.selectProfile(metric.counter, choice).catch(() => undefined);
      dispatch(selectProfile(choice));
      await viroModule.setActorWithActiveAccount(choice.personId);
      metric.succeed();
    } catch (error) {
      metric.fail('select profile failed + ', error);
    }
    if (isSameCustomer()) await dispatch(onPublishBIEvent('SELECT_PROFILE_DONE', existing, person));
  };

/** Creates the person's profile for the voice assistant. Writes the new ids into `profile`. */
export const onCreateProfile =
  (profile: Profile, isSilent = false): AppThunk<Promise<void>> =>
  async (dispatch, getState, services) => {
    const metric = startProfileMetric(services, EVENT.CREATE_PROFILE_EVENT);
    const isSameCustomer = createSameCustomerCheck(getState);
    let created: Profile | undefined;
    try {
      const household = await services.profilesService.connect();
      if (!isSilent) dispatch(createProfile(profile));
      const response = await household.createProfile(metric.counter, profile);
      created = profile;
      if (isRecord(response)) {
        const { commsPersonId, personId } = response;
        Object.assign(profile, { commsPersonId, personId });
        metric.succeed();
        if (!isSilent) dispatch(createProfileComplete(profile, profile));
      }
    } catch (error) {
      metric.fail('create profile failed :', error);
      if (!isSilent) dispatch(createProfileComplete(undefined, profile));
    }
    if (isSameCustomer()) await dispatch(onPublishBIEvent('CREATE_SUBMIT', undefined, created));
  };

export const onPublishBIEvent =
  (
    eventType: ProfileEventType,
    existing: Profile | undefined,
    upserted: Profile | undefined,
  ): AppThunk<Promise<void>> =>
  async (_, __, services) => {
    const { profilesService } = services;
    if (profilesService.usesMarketplaceSite()) return;
    const metric = startProfileMetric(services, EVENT.PUBLISH_BI_EVENT);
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
      await household.publishBIEvent(metric.counter, event);
      metric.succeed();
    } catch (error) {
      metric.fail('BI event failed :', error);
    }
  };

const idsOf = ({ commsPersonId, personId }: Partial<Profile> = {}) => ({
  commsPersonId: commsPersonId ?? null,
  personId: personId ?? null,
});
