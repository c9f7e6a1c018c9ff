import { DEFAULT, type ProfileOption } from '~/lists/organisation';
import type { Clock } from '~/platform/ports';
import { DAY } from '~/platform/time';
import { numberOr } from '~/sdk/model/reading';
import { type Fields, isRecord } from '~/sdk/model/shapes';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import { createSelector } from '~/state/memo';
import { FORGET_CUSTOMER, type forgetCustomer } from '~/state/signIn/forgetCustomer';
import type { IAppState } from '~/state/state';

/** The household's profiles and the one chosen. */
export type ProfilesState = {
  readonly personName?: string;
  readonly profileWithMetadata?: {
    readonly selectedPersonID: string;
    readonly profiles: readonly { readonly personId: string; readonly firstName: string }[];
  };
  readonly cohortsForTooltip?: { readonly availableCohorts?: unknown };
};

const initialState: ProfilesState = {};

const COHORTS_LIFETIME = 7 * DAY;
const WRITTEN_AT = '__persisted_at';

/** Cohorts run out a week after they were first written. The stamp stays with them, so a later write does not renew it. */
export const storedProfiles = (clock: Clock): StoredSliceRules<ProfilesState> => ({
  keep: 'own',
  key: 'profiles',
  fields: ['cohortsForTooltip'],
  write: ({ cohortsForTooltip: cohorts }): Fields =>
    isRecord(cohorts) ? { cohortsForTooltip: { [WRITTEN_AT]: clock.now(), ...cohorts } } : {},
  read({ cohortsForTooltip: cohorts }) {
    if (!isRecord(cohorts)) return {};
    const isOver = clock.now() - numberOr(cohorts[WRITTEN_AT], clock.now()) > COHORTS_LIFETIME;
    return { cohortsForTooltip: isOver ? {} : cohorts };
  },
});

export const profilesReducer = (state = initialState, action: ReturnType<typeof forgetCustomer>): ProfilesState =>
  action.type === FORGET_CUSTOMER ? initialState : state;

export const ingressNameSelector = (state: IAppState) => state.profiles.personName || undefined;
export const profileWithMetadataSelector = (state: IAppState) => state.profiles.profileWithMetadata;

/** The household member who is using the list. */
export const actorIdSelector = (state: IAppState) => profileWithMetadataSelector(state)?.selectedPersonID;
/** Under which a choice of how to organise the list is kept. */
export const selectedProfileIdSelector = (state: IAppState) => actorIdSelector(state) ?? DEFAULT;

export const allProfileIdSelector = createSelector(
  [profileWithMetadataSelector],
  (held): readonly ProfileOption[] =>
    held?.profiles.map(({ personId, firstName }) => ({ personId, personName: firstName })) ?? [],
);
