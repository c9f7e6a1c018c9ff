/*
 * Holds the household's profiles, the person selected among them, a name, and the cohorts for a
 * tooltip. A fetch replaces the profiles and the name together, while a selection changes the
 * person id and keeps the list. The selectors turn this into the id under which the list
 * organization is stored, with `DEFAULT` while nobody is selected, and into the options of the
 * profile filter. The storage rules cover just the cohorts, so the profiles have to be fetched
 * again after a restart.
 */
import { DEFAULT, type ProfileOption } from '~/lists/organization';
import type { Clock } from '~/platform/interfaces';
import { DAY } from '~/platform/time';
import { numberOr } from '~/sdk/model/reading';
import { type Fields, isRecord } from '~/sdk/model/typeGuards';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import { createSelector } from '~/state/createSelector';
import { FORGET_CUSTOMER, type forgetCustomer } from '~/state/signIn/forgetCustomer';
import type { IAppState } from '~/state/state';

/** A member of the household. Can have more fields, which go back to the service unchanged. */
export type Profile = {
  readonly personId: string;
  readonly firstName: string;
  readonly commsPersonId?: string | undefined;
  /** Whether this is the household's default profile, used until the customer chooses one. */
  readonly defaultActor?: boolean | undefined;
  /** Whether the voice assistant recognizes this person. */
  readonly enrolledInNorra?: boolean | undefined;
};

export type ProfileWithMetadata = {
  readonly selectedPersonID?: string | undefined;
  readonly profiles: readonly Profile[];
};

export type ProfilesState = {
  readonly personName?: string | undefined;
  /**
   * Missing before the first fetch, and again after a reset or when the household has no profiles.
   */
  readonly profileWithMetadata?: ProfileWithMetadata;
  readonly cohortsForTooltip?: { readonly availableCohorts?: unknown };
};

const initialState: ProfilesState = {};

const COHORTS_LIFETIME_MS = 7 * DAY;
const WRITTEN_AT_KEY = '__persisted_at';

/** Cohorts expire a week after they were first stored. Later writes keep the timestamp. */
export const storedProfiles = (clock: Clock): StoredSliceRules<ProfilesState> => ({
  keep: 'own',
  key: 'profiles',
  fields: ['cohortsForTooltip'],
  // Cohorts that were read from storage still contain their timestamp. Spreading them last lets it
  // win over the current time, so cohorts first stored on day 0 and written again on day 5 still
  // count from day 0. The other order would renew them with each write.
  write: ({ cohortsForTooltip: cohorts }): Fields =>
    isRecord(cohorts) ? { cohortsForTooltip: { [WRITTEN_AT_KEY]: clock.now(), ...cohorts } } : {},
  read({ cohortsForTooltip: cohorts }) {
    if (!isRecord(cohorts)) return {};
    // Without a timestamp, the age is 0 and the cohorts are kept. An age of exactly seven days is
    // still valid, since the comparison is strict.
    const isExpired = clock.now() - numberOr(cohorts[WRITTEN_AT_KEY], clock.now()) > COHORTS_LIFETIME_MS;
    return { cohortsForTooltip: isExpired ? {} : cohorts };
  },
});

export const fetchProfilesComplete = (profileWithMetadata: ProfileWithMetadata, selectedActorName?: string) =>
  ({ type: 'FETCH_PROFILES', profileWithMetadata, selectedActorName }) as const;
/** The household has no profiles. */
export const fetchProfilesDisabled = () => ({ type: 'FETCH_PROFILES_DISABLED' }) as const;

export type ProfileEnrollment = {
  readonly personId: string;
  readonly existingPersonId: string | null;
  readonly applicationInstallId: string;
};
/**
 * The reducer uses only `personId` from the enrollment.
 */
export const selectProfile = (enrollProfile: ProfileEnrollment) => ({ type: 'SELECT_PROFILE', enrollProfile }) as const;

/**
 * The reducer has no case for the creation actions, so creating a profile doesn't add it to the
 * list in this state.
 */
export const createProfile = (profile: Profile) => ({ type: 'CREATE_PROFILE', profile }) as const;
/**
 * Completion is derived from the result: without a new profile, `isComplete` is false.
 * `oldProfile` is passed along in both cases.
 */
export const createProfileComplete = (profile: Profile | undefined, oldProfile: Profile) =>
  ({ type: 'CREATE_PROFILE_COMPLETE_ACTION', profile, oldProfile, isComplete: profile !== undefined }) as const;
export const resetProfileState = () => ({ type: 'RESET_PROFILE_STATE' }) as const;

type ProfileAction = ReturnType<
  | typeof fetchProfilesComplete
  | typeof fetchProfilesDisabled
  | typeof selectProfile
  | typeof resetProfileState
  | typeof forgetCustomer
>;

export function profilesReducer(state = initialState, action: ProfileAction): ProfilesState {
  switch (action.type) {
    case 'FETCH_PROFILES': {
      const { profileWithMetadata, selectedActorName: personName } = action;
      // A fetch without an actor name sets `personName` to `undefined`, so the name of an earlier
      // person doesn't remain.
      return { ...state, profileWithMetadata, personName };
    }
    case 'FETCH_PROFILES_DISABLED': {
      // Removes the key itself and keeps the name and the cohorts.
      const { profileWithMetadata: _, ...others } = state;
      return others;
    }
    case 'SELECT_PROFILE': {
      // A selection can arrive before the profiles have loaded. The list is then empty, but the
      // selected id is kept.
      const { profiles = [] } = state.profileWithMetadata ?? {};
      const profileWithMetadata = { profiles, selectedPersonID: action.enrollProfile.personId };
      return { ...state, profileWithMetadata };
    }
    case 'RESET_PROFILE_STATE':
    case FORGET_CUSTOMER:
      // Drops the cohorts too, so those of one customer don't reach the next.
      return initialState;
    default:
      return state;
  }
}

export const profileWithMetadataSelector = (state: IAppState) => state.profiles.profileWithMetadata;

/** The person id of the household member who is using the list. */
export const actorIdSelector = (state: IAppState) => profileWithMetadataSelector(state)?.selectedPersonID;
/** The profile id under which the list organization is stored. */
export const selectedProfileIdSelector = (state: IAppState) => actorIdSelector(state) ?? DEFAULT;

/**
 * An empty name counts as no name.
 */
export const ingressNameSelector = (state: IAppState) => state.profiles.personName || undefined;
export const allProfileIdSelector = createSelector(
  [profileWithMetadataSelector],
  (household): readonly ProfileOption[] =>
    household?.profiles.map(({ personId, firstName }) => ({ personId, personName: firstName })) ?? [],
);
