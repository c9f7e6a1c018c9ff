/** The filters, groupings and sort orders of a list. Don't change the values: preferences are stored with them. */

/** Each value is also the name of its label in the localized constants. */
export const SORTING = {
  NEWEST_TO_OLDEST: 'NEWEST_TO_OLDEST',
  OLDEST_TO_NEWEST: 'OLDEST_TO_NEWEST',
  A_TO_Z: 'A_TO_Z',
  Z_TO_A: 'Z_TO_A',
  IN_STORE: 'IN_STORE',
  CUSTOM_ORDER: 'CUSTOM_ORDER',
} as const;
export type Sorting = keyof typeof SORTING;

/** The values that the older sort menu stores. It stores an empty string if none was chosen. */
export const SORT_LIST_PREFERENCE_ID = SORTING;

export const FILTERING = { PROFILES: 'profiles', DAYS: 'days' } as const;
export type Filtering = (typeof FILTERING)[keyof typeof FILTERING];

export const GROUPING = { CATEGORIES: 'categories', NONE: 'none' } as const;
export type Grouping = (typeof GROUPING)[keyof typeof GROUPING];

export const FEATURE = { FILTERING: 'filtering', GROUPING: 'grouping', SORTING: 'sorting' } as const;
export type Feature = (typeof FEATURE)[keyof typeof FEATURE];

/** The filters by days, with their number of days. Preferences store the name. */
export const DAYS = {
  FILTER_OPTION_LAST_DAY: 1,
  FILTER_OPTION_THREE_DAY: 3,
  FILTER_OPTION_SEVEN_DAY: 7,
  FILTER_OPTION_FOURTEEN_DAY: 14,
} as const;
export type DayOption = keyof typeof DAYS;
export const DAY_OPTIONS = Object.keys(DAYS) as readonly DayOption[];

/** A member of the household in the filter by person. */
export type ProfileOption = { readonly personId: string; readonly personName: string };

/** The person id for items added by an unrecognized voice. */
export const ANONYMOUS_ID = 'crvn1.anonymousid';
export const GUEST_PROFILE: ProfileOption = { personId: ANONYMOUS_ID, personName: 'Guest' };

/** The key of the preference for profiles without their own. */
export const DEFAULT = 'default';

/** Suffixes and name for the element keys of chips: above the list, in the sheet, and the one that clears a filter. */
export const SUBNAV_SUFFIX = '_subnav';
export const BOTTOMSHEET_SUFFIX = '_bottomsheet';
export const ALL = 'All';
