/** The ways in which a list can be organised. Preferences are stored by these values. */

/** Each value is also the name of its label among the localized constants. */
export const SORTING = {
  NEWEST_TO_OLDEST: 'NEWEST_TO_OLDEST',
  OLDEST_TO_NEWEST: 'OLDEST_TO_NEWEST',
  A_TO_Z: 'A_TO_Z',
  Z_TO_A: 'Z_TO_A',
  IN_STORE: 'IN_STORE',
  CUSTOM_ORDER: 'CUSTOM_ORDER',
} as const;
export type Sorting = keyof typeof SORTING;

/** What the older sort menu stores for an order; the empty text means that none was chosen there. */
export const SORT_LIST_PREFERENCE_ID = SORTING;

export const FILTERING = { PROFILES: 'profiles', DAYS: 'days' } as const;
export type Filtering = (typeof FILTERING)[keyof typeof FILTERING];

export const GROUPING = { CATEGORIES: 'categories', NONE: 'none' } as const;
export type Grouping = (typeof GROUPING)[keyof typeof GROUPING];

/** In the order in which the organisation sheet lists them. */
export const FEATURE = { FILTERING: 'filtering', GROUPING: 'grouping', SORTING: 'sorting' } as const;
export type Feature = (typeof FEATURE)[keyof typeof FEATURE];

/** Day filters by name, with their number of days. A preference holds the name, never the number. */
export const DAYS = {
  FILTER_OPTION_LAST_DAY: 1,
  FILTER_OPTION_THREE_DAY: 3,
  FILTER_OPTION_SEVEN_DAY: 7,
  FILTER_OPTION_FOURTEEN_DAY: 14,
} as const;
export type DayOption = keyof typeof DAYS;
export const DAY_OPTIONS = Object.keys(DAYS) as readonly DayOption[];

/** A member of the household, as the filter by person knows them. */
export type ProfileOption = { readonly personId: string; readonly personName: string };

/** Who added an item when nobody was recognised. */
export const ANONYMOUS_ID = 'crvn1.anonymousid';
export const GUEST_PROFILE: ProfileOption = { personId: ANONYMOUS_ID, personName: 'Guest' };

/** The preference that counts while no profile has one of its own. */
export const DEFAULT = 'default';

/** Element keys of the chips on the bar, of those in the sheet, and of the one that takes a filter away. */
export const SUBNAV_SUFFIX = '_subnav';
export const BOTTOMSHEET_SUFFIX = '_bottomsheet';
export const ALL = 'All';
