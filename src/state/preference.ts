/** How to organize the list. Kept when another customer signs in. */
import {
  DAY_OPTIONS,
  type DayOption,
  DEFAULT,
  FEATURE,
  type Feature,
  FILTERING,
  GROUPING,
  type Grouping,
  type ProfileOption,
  SORTING,
  type Sorting,
} from '~/lists/organization';
import { booleanOr, fieldsOf, readEach, stringOr } from '~/sdk/model/reading';
import { type Fields, isArrayOf, isRecord, isString } from '~/sdk/model/typeGuards';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import { ActionType } from './actionTypes';
import type { IAppState } from './state';

/** By list id: the ids of its items in the order into which the customer dragged them. */
export type CustomSortOrders = Readonly<Record<string, readonly string[]>>;

/** By profile id. `default` is the latest choice of any profile. */
export type OrgPreferences = {
  /**
   * One object holds three kinds of keys: `default`, `customSortOrdersMap` and profile ids. This
   * is why the index signature also admits `CustomSortOrders`, and why a lookup by profile id goes
   * through `sortingOf`, which accepts strings only.
   */
  readonly sorting: {
    readonly default: Sorting;
    readonly customSortOrdersMap?: CustomSortOrders;
    readonly [profileId: string]: Sorting | CustomSortOrders | undefined;
  };
  /**
   * Not kept by profile id, unlike sorting and grouping: switching profiles leaves the filter as
   * it is. Two empty arrays mean that nothing is filtered.
   */
  readonly filtering: { readonly profiles: readonly ProfileOption[]; readonly days: readonly DayOption[] };
  /**
   * Holds groupings only, so a lookup by profile id needs no check of the kind that `sortingOf`
   * makes.
   */
  readonly grouping: { readonly default: Grouping; readonly [profileId: string]: Grouping };
};

/**
 * The order is stored twice, for two generations of menus. The list follows `orgPreferences` if the feature
 * `isOrgFeatureSortingEnabledSelector` is on, and otherwise `sortPreferenceId` and `isGroupByCategories`. A choice in
 * the organization sheet updates both.
 */
export type PreferenceState = {
  readonly isGroupByCategories: boolean;
  /** The choice in the older sort menu, or an empty string. */
  readonly sortPreferenceId: string;
  readonly isFinishedCategoryTooltip: boolean;
  readonly shownCategoryTooltipSessionId?: string | undefined;
  /**
   * An empty string if there is no notification.
   */
  readonly geofenceFeedbackNotificationId: string;
  /**
   * Resetting the debug preferences sets this to `undefined`. An override merges into it.
   */
  readonly debug?: { readonly stageOverride: string } | undefined;
  /** The last sort order that the customer chose, other than by aisle. The list tab returns to it. */
  readonly sortingCustomerOverride: Sorting;
  readonly orgPreferences: OrgPreferences;
};

/**
 * Also the fallback for each section that is missing or unreadable in stored data. The reducer
 * copies these objects and doesn't change them, so they can be shared.
 */
const initialOrgPreferences: OrgPreferences = {
  sorting: { default: SORTING.NEWEST_TO_OLDEST },
  filtering: { profiles: [], days: [] },
  grouping: { default: GROUPING.CATEGORIES },
};

const initialState: PreferenceState = {
  isGroupByCategories: true,
  sortPreferenceId: '',
  isFinishedCategoryTooltip: false,
  geofenceFeedbackNotificationId: '',
  sortingCustomerOverride: SORTING.NEWEST_TO_OLDEST,
  orgPreferences: initialOrgPreferences,
};

/**
 * Rebuilds the state field by field. Each field has its own fallback, so one damaged value doesn't
 * cost the customer the other choices. A new field of the state must be added here too, or it is
 * lost on reading.
 */
export const storedPreference: StoredSliceRules<PreferenceState> = {
  keep: 'own',
  read: (data) => ({
    isGroupByCategories: booleanOr(data.isGroupByCategories, initialState.isGroupByCategories),
    sortPreferenceId: stringOr(data.sortPreferenceId, ''),
    isFinishedCategoryTooltip: booleanOr(data.isFinishedCategoryTooltip, false),
    shownCategoryTooltipSessionId: stringOr(data.shownCategoryTooltipSessionId, undefined),
    geofenceFeedbackNotificationId: stringOr(data.geofenceFeedbackNotificationId, ''),
    debug: readDebug(data.debug),
    sortingCustomerOverride: readSorting(data.sortingCustomerOverride) ?? initialState.sortingCustomerOverride,
    orgPreferences: readOrgPreferences(fieldsOf(data.orgPreferences)),
  }),
};

/**
 * Compares with the known values instead of testing for a string. A stored sort order that this
 * version doesn't know becomes `undefined`, and the caller's default applies.
 */
const readSorting = (value: unknown) => Object.values(SORTING).find((known) => known === value);
const readGrouping = (value: unknown) => Object.values(GROUPING).find((known) => known === value);

/**
 * An empty `stageOverride` is still a string and is kept here. `stageOverrideSelector` turns it
 * into `undefined`.
 */
function readDebug(value: unknown): PreferenceState['debug'] {
  const { stageOverride } = fieldsOf(value);
  return isString(stageOverride) ? { stageOverride } : undefined;
}

/**
 * Defaults are spread first and valid stored choices over them, so `default` is set in any case.
 * For example, if the stored `default` is unknown but the choice of profile `p1` is valid, `p1`
 * keeps its choice and `default` becomes newest to oldest.
 */
function readOrgPreferences({ sorting, filtering, grouping }: Fields): OrgPreferences {
  const { profiles, days } = fieldsOf(filtering);
  // The custom orders are taken out first because they share the object with the profile ids.
  // `readSorting` would reject the map as an invalid choice, and the dragged orders would be lost.
  const { customSortOrdersMap, ...sortings } = fieldsOf(sorting);
  return {
    sorting: {
      ...initialOrgPreferences.sorting,
      ...readChoices(sortings, readSorting),
      ...(isRecord(customSortOrdersMap) && { customSortOrdersMap: readChoices(customSortOrdersMap, readOrder) }),
    },
    filtering: {
      profiles: readEach(profiles, readProfile),
      days: readEach(days, (day) => DAY_OPTIONS.find((known) => known === day)),
    },
    grouping: { ...initialOrgPreferences.grouping, ...readChoices(fieldsOf(grouping), readGrouping) },
  };
}

/**
 * Accepts or rejects an order as a whole. A rejected order makes `readChoices` skip that list and
 * keep the others.
 */
const readOrder = (value: unknown) => (isArrayOf(isString)(value) ? value : undefined);
/**
 * A filter entry can't work without its person id, so such an entry gives `undefined`. A missing
 * name only becomes an empty string.
 */
const readProfile = (value: unknown): ProfileOption | undefined =>
  isRecord(value) && isString(value.personId)
    ? { personId: value.personId, personName: stringOr(value.personName, '') }
    : undefined;

/** Reads an object whose keys are profile or list ids. Skips invalid choices. */
function readChoices<Choice>(value: Fields, read: (choice: unknown) => Choice | undefined): Record<string, Choice> {
  const choices: Record<string, Choice> = {};
  for (const [id, current] of Object.entries(value)) {
    // `undefined` is the one sign of an invalid choice. An empty array is a valid custom order and
    // is kept.
    const choice = read(current);
    if (choice !== undefined) choices[id] = choice;
  }
  return choices;
}

/** The part of an organization provider that the reducer needs. */
type Choice = { readonly feature: Feature; readonly type: string };
/**
 * Lets a choice in the organization sheet update the older sort menu's field and the remembered
 * override in the same action.
 */
type SortDetails = { readonly sortPreferenceId?: string; readonly sortingCustomerOverride?: Sorting };
/** The profile or days of a filter, or what else a sort order changes. */
export type ChoiceDetails = ProfileOption | DayOption | SortDetails;
/**
 * `change` tells the kinds of payload apart by their shape: a string is a day option, an object
 * with `personId` is a profile, and anything else holds sort details. A new kind must not collide
 * with these.
 */
type ChoicePayload = {
  readonly provider?: Choice | undefined;
  readonly profileId: string;
  readonly additionalPayload?: ChoiceDetails | undefined;
};

/**
 * Two actions change custom orders: one after a drag, which also selects the custom order, and one
 * for pruning, which leaves the selection alone.
 */
export type PreferenceAction =
  | { type: typeof ActionType.USER_SELECTED_SORT_PREFERENCE; sortPreferenceId: string }
  | { type: typeof ActionType.TOGGLE_CATEGORY_VIEW }
  | { type: typeof ActionType.LOAD_CATEGORY_TOOLTIP; sessionId: string }
  | { type: typeof ActionType.FINISHED_CATEGORY_TOOLTIP }
  | { type: typeof ActionType.RESET_CATEGORY_TOOLTIP }
  | { type: typeof ActionType.LOAD_GEOLOCATION_FEEDBACK; geofenceFeedbackNotificationId?: string | undefined }
  | { type: typeof ActionType.RESET_DEBUG_PREFERENCES }
  | { type: typeof ActionType.OVERRIDE_STAGE; stageOverride: string }
  | { type: typeof ActionType.ORGANIZATION_FEATURE_CHANGE; payload: ChoicePayload }
  | { type: typeof ActionType.ORGANIZATION_FEATURE_SWITCH_TO_ONLINE_PROFILE; payload: { profileId: string } }
  | { type: typeof ActionType.ORGANIZATION_FEATURE_SWITCH_TO_ANOTHER_PROFILE; payload: { profileId: string } }
  | { type: typeof ActionType.ORGANIZATION_FEATURE_FILTERING_CLEAR; payload: ChoicePayload }
  | { type: typeof ActionType.ORGANIZATION_FEATURE_FILTERING_RESET_ALL }
  | { type: typeof ActionType.ORGANIZATION_FEATURE_GROUPING_CLEAR; payload: { profileId: string } }
  | { type: typeof ActionType.ORGANIZATION_FEATURE_PREFERENCES_MIGRATE }
  | {
      type: typeof ActionType.ORGANIZATION_FEATURE_UPDATE_SORTING_CUSTOMER_OVERRIDE;
      payload: { sortingCustomerOverride: Sorting };
    }
  | {
      type: typeof ActionType.ORGANIZATION_FEATURE_SORTING_CUSTOM_ORDER;
      payload: { listId: string; profileId: string; customSortOrder: readonly string[] };
    }
  /** Removes the ids of deleted items from a custom order. Unlike a drag, it keeps the chosen sort order. */
  | { type: typeof PRUNE_CUSTOM_ORDER; payload: { listId: string; customSortOrder: readonly string[] } };

export const PRUNE_CUSTOM_ORDER = 'ORGANIZATION_FEATURE_PRUNE_CUSTOM_ORDER';

/**
 * Builds new objects and doesn't modify the old state. Some cases with nothing to do return the
 * same `state` object, so a comparison by reference sees no change.
 */
export function preferenceReducer(state = initialState, action: PreferenceAction): PreferenceState {
  switch (action.type) {
    case ActionType.USER_SELECTED_SORT_PREFERENCE:
      return { ...state, sortPreferenceId: action.sortPreferenceId };
    case ActionType.TOGGLE_CATEGORY_VIEW:
      return { ...state, isGroupByCategories: !state.isGroupByCategories };
    case ActionType.LOAD_CATEGORY_TOOLTIP:
      return { ...state, shownCategoryTooltipSessionId: action.sessionId };
    case ActionType.FINISHED_CATEGORY_TOOLTIP:
      return { ...state, isFinishedCategoryTooltip: true };
    case ActionType.RESET_CATEGORY_TOOLTIP:
      // Both fields go back together. If only the session id were cleared, the tooltip would still
      // count as finished.
      return { ...state, shownCategoryTooltipSessionId: undefined, isFinishedCategoryTooltip: false };
    case ActionType.LOAD_GEOLOCATION_FEEDBACK:
      return { ...state, geofenceFeedbackNotificationId: action.geofenceFeedbackNotificationId ?? '' };
    case ActionType.RESET_DEBUG_PREFERENCES:
      return { ...state, debug: undefined };
    case ActionType.OVERRIDE_STAGE:
      // Spreading `state.debug` also works while it is `undefined`, since that adds no properties.
      return { ...state, debug: { ...state.debug, stageOverride: action.stageOverride } };
    case ActionType.ORGANIZATION_FEATURE_CHANGE:
      return change(state, action.payload);
    case ActionType.ORGANIZATION_FEATURE_FILTERING_CLEAR: {
      // The provider's type doubles as the key within `filtering`. The check below keeps any other
      // type, or a missing provider, from adding a stray key to the section.
      const filter = action.payload.provider?.type;
      if (filter !== FILTERING.PROFILES && filter !== FILTERING.DAYS) return state;
      return updateOrgPreferences(state, ({ filtering }) => ({ filtering: { ...filtering, [filter]: [] } }));
    }
    case ActionType.ORGANIZATION_FEATURE_FILTERING_RESET_ALL:
      return isUnfiltered(state)
        ? state
        : updateOrgPreferences(state, () => ({ filtering: initialOrgPreferences.filtering }));
    case ActionType.ORGANIZATION_FEATURE_GROUPING_CLEAR:
      // Stores `NONE` rather than deleting the profile's entry, because `groupPreferenceOf` would
      // answer a missing entry with the default. `isGroupByCategories` changes along with it so
      // that the older setting agrees.
      return {
        ...updateOrgPreferences(state, ({ grouping }) => ({
          grouping: { ...grouping, [action.payload.profileId]: GROUPING.NONE, default: GROUPING.NONE },
        })),
        isGroupByCategories: false,
      };
    // Copies the shared default into the profile. If `default` is oldest first and `p1` has a
    // custom order, `p1` ends up with oldest first. The next case copies in the opposite
    // direction.
    case ActionType.ORGANIZATION_FEATURE_SWITCH_TO_ONLINE_PROFILE: {
      const { profileId } = action.payload;
      return updateOrgPreferences(state, ({ sorting, grouping }) => ({
        sorting: { ...sorting, [profileId]: sorting.default },
        grouping: { ...grouping, [profileId]: grouping.default },
      }));
    }
    // Makes the profile's own choices the default. A profile without a choice gets newest to
    // oldest and categories, not the current default, which stems from the latest choice of any
    // profile. The result is also written under its id, so from then on it has a choice of its
    // own.
    case ActionType.ORGANIZATION_FEATURE_SWITCH_TO_ANOTHER_PROFILE: {
      const { profileId } = action.payload;
      return updateOrgPreferences(state, ({ sorting, grouping }) => {
        const sort = sortingOf(sorting, profileId) ?? SORTING.NEWEST_TO_OLDEST;
        const group = grouping[profileId] ?? GROUPING.CATEGORIES;
        return {
          sorting: { ...sorting, [profileId]: sort, default: sort },
          grouping: { ...grouping, [profileId]: group, default: group },
        };
      });
    }
    case ActionType.ORGANIZATION_FEATURE_UPDATE_SORTING_CUSTOMER_OVERRIDE:
      return { ...state, sortingCustomerOverride: action.payload.sortingCustomerOverride };
    // The order is stored by list id, so all profiles share it for that list. The sort choice is
    // stored by profile id, and must become the custom order or the drag would have no visible
    // effect for this profile.
    case ActionType.ORGANIZATION_FEATURE_SORTING_CUSTOM_ORDER: {
      const { listId, profileId, customSortOrder } = action.payload;
      return updateOrgPreferences(state, ({ sorting }) => ({
        sorting: {
          ...sorting,
          [profileId]: SORTING.CUSTOM_ORDER,
          default: SORTING.CUSTOM_ORDER,
          customSortOrdersMap: { ...sorting.customSortOrdersMap, [listId]: customSortOrder },
        },
      }));
    }
    case PRUNE_CUSTOM_ORDER: {
      // `customSortOrder` is the complete order that remains, not the ids to remove. It replaces
      // the list's entry, and the entries of other lists stay.
      const { listId, customSortOrder } = action.payload;
      return updateOrgPreferences(state, ({ sorting }) => ({
        sorting: { ...sorting, customSortOrdersMap: { ...sorting.customSortOrdersMap, [listId]: customSortOrder } },
      }));
    }
    case ActionType.ORGANIZATION_FEATURE_PREFERENCES_MIGRATE:
      return { ...state, orgPreferences: migrate(state.orgPreferences) };
    default:
      return state;
  }
}

/**
 * Merges one level deep: a section that the callback returns replaces the old one entirely. The
 * callback must therefore spread the current section, or the choices of other profiles vanish.
 * Sections that it leaves out are kept.
 */
const updateOrgPreferences = (
  state: PreferenceState,
  change: (current: OrgPreferences) => Partial<OrgPreferences>,
): PreferenceState => ({
  ...state,
  orgPreferences: { ...state.orgPreferences, ...change(state.orgPreferences) },
});

/**
 * Applies a choice from the organization sheet. Filter choices are toggled and return early.
 * Sorting and grouping fall through to the common code, which also updates the fields of the older
 * menus.
 */
function change(
  state: PreferenceState,
  { provider, profileId, additionalPayload: details = {} }: ChoicePayload,
): PreferenceState {
  if (!provider) return state;
  const { feature, type } = provider;
  // Must come before the `in` check, which throws a TypeError on a string. The default `{}` for
  // the details protects that check from `undefined` in the same way.
  if (typeof details === 'string') return toggleDays(state, details);
  if ('personId' in details) return toggleProfile(state, details);
  // A filter without a day or profile has nothing to toggle. Going on would write a profile id and
  // `default` into the filtering section.
  if (feature === FEATURE.FILTERING) return state;

  // The feature is the name of the section to change. Choosing a grouping for `p1` sets both
  // `grouping.p1` and `grouping.default`, so profiles without a choice of their own follow it.
  const next = updateOrgPreferences(state, (current) => ({
    [feature]: { ...current[feature], [profileId]: type, default: type },
  }));
  // With `||`, a missing or empty detail keeps the earlier value. `isGroupByCategories` follows
  // grouping choices only: grouping by categories turns it on, any other grouping turns it off,
  // and a sort choice leaves it alone.
  return {
    ...next,
    sortPreferenceId: details.sortPreferenceId || state.sortPreferenceId,
    sortingCustomerOverride: details.sortingCustomerOverride || state.sortingCustomerOverride,
    isGroupByCategories: feature === FEATURE.GROUPING ? type === GROUPING.CATEGORIES : state.isGroupByCategories,
  };
}

const toggleProfile = (state: PreferenceState, profile: ProfileOption) =>
  updateOrgPreferences(state, ({ filtering }) => {
    // Removes the profile first and then compares lengths to learn whether it was there. With `a`
    // and `b` selected, toggling `b` leaves one of two, so it was on and `a` remains. Toggling `c`
    // leaves two of two, so `c` is appended. Matching by id works even if the name has changed.
    const others = filtering.profiles.filter(({ personId }) => personId !== profile.personId);
    const isOn = others.length < filtering.profiles.length;
    return { filtering: { ...filtering, profiles: isOn ? others : [...others, profile] } };
  });

/**
 * Keeps at most one option. Choosing the active option clears the filter, and choosing another
 * replaces it. It is still an array, as the type of the section requires.
 */
const toggleDays = (state: PreferenceState, option: DayOption) =>
  updateOrgPreferences(state, ({ filtering }) => ({
    filtering: { ...filtering, days: filtering.days.includes(option) ? [] : [option] },
  }));

/**
 * Shared by the reset, which skips needless updates, and by `orgFilterActiveSelector`.
 */
const isUnfiltered = ({ orgPreferences: { filtering } }: PreferenceState) =>
  filtering.profiles.length === 0 && filtering.days.length === 0;

/** Replaces parts that earlier versions stored in another format. */
const migrate = (stored: Partial<OrgPreferences> | undefined): OrgPreferences => ({
  sorting: typeof stored?.sorting?.default === 'string' ? stored.sorting : initialOrgPreferences.sorting,
  filtering: stored?.filtering ?? initialOrgPreferences.filtering,
  grouping: stored?.grouping ?? initialOrgPreferences.grouping,
});

/**
 * Guards against the one value under `sorting` that isn't a sort order, the map of custom orders.
 * It also satisfies the index signature, whose type includes that map.
 */
const sortingOf = (sorting: OrgPreferences['sorting'], profileId: string): Sorting | undefined => {
  const choice = sorting[profileId];
  return typeof choice === 'string' ? choice : undefined;
};

export const sortPreferenceIdSelector = (state: IAppState) => state.preference.sortPreferenceId;
export const shownCategoryTooltipSessionIdSelector = (state: IAppState) =>
  state.preference.shownCategoryTooltipSessionId;
export const isFinishedCategoryTooltipSelector = (state: IAppState) => state.preference.isFinishedCategoryTooltip;
export const geofenceNotificationIdSelector = (state: IAppState) => state.preference.geofenceFeedbackNotificationId;
/**
 * An empty override counts as none, so callers need to test for `undefined` only.
 */
export const stageOverrideSelector = (state: IAppState) => state.preference.debug?.stageOverride || undefined;
export const orgPreferencesSelector = (state: IAppState) => state.preference.orgPreferences;
export const orgFilteringByProfilesSelector = (state: IAppState) => state.preference.orgPreferences.filtering.profiles;
export const orgFilteringByDaySelector = (state: IAppState) => state.preference.orgPreferences.filtering.days;
export const sortingCustomerOverrideSelector = (state: IAppState) => state.preference.sortingCustomerOverride;
/**
 * `undefined` until an order has been stored for some list.
 */
export const customSortOrdersMapSelector = (state: IAppState) =>
  state.preference.orgPreferences.sorting.customSortOrdersMap;

export const orgFilterActiveSelector = (state: IAppState) => !isUnfiltered(state.preference);

/** Whether `orgPreferences` was stored in an older format, or is missing. */
export const shouldOrgPreferencesMigrateSelector = (state: IAppState) => {
  // Typed as partial so that the compiler accepts checks for missing sections, which the state's
  // own type rules out. The checks cover the three sections that `migrate` fills in.
  const current: Partial<OrgPreferences> | undefined = state.preference.orgPreferences;
  return typeof current?.sorting?.default !== 'string' || !current.filtering || !current.grouping;
};

/** A profile without its own choice uses the latest choice of any profile. */
export const sortPreferenceOf = ({ sorting }: OrgPreferences, profileId: string): Sorting =>
  sortingOf(sorting, profileId) ?? sorting[DEFAULT];
/**
 * Falls back like `sortPreferenceOf`. A stored `NONE` is a choice and doesn't fall back.
 */
export const groupPreferenceOf = ({ grouping }: OrgPreferences, profileId: string): Grouping =>
  grouping[profileId] ?? grouping[DEFAULT];
