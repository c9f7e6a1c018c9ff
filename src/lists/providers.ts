/** The filters, groupings and sort orders behind the chips above the list and in the organization sheet. */
import { getLocalizedConstants } from '~/resources/constants';
import {
  FEATURE,
  type Feature,
  FILTERING,
  type Filtering,
  GROUPING,
  type Grouping,
  SORTING,
  type Sorting,
} from './organization';

/** One filter, grouping or sort order. `…OnSubnav` is about its chip in the bar above the list. */
export type OrgProvider<Type = Sorting | Filtering | Grouping> = {
  readonly feature: Feature;
  readonly type: Type;
  /** `true` for filters: tapping a highlighted chip removes the filter. */
  getShouldHighlightOnSubnav(): boolean;
  getShouldDisplayOnSubnav(): boolean;
  textToBeDisplayedOnSubnav(): string;
  isDisabled?(conditions: DisableConditions): boolean;
};

/** The choices that are currently disabled. */
export type DisableConditions = { readonly categories: boolean; readonly IN_STORE: boolean };

const always = () => true;
const never = () => false;

const sortBy = (type: Sorting): OrgProvider<Sorting> => ({
  feature: FEATURE.SORTING,
  type,
  getShouldHighlightOnSubnav: never,
  getShouldDisplayOnSubnav: always,
  textToBeDisplayedOnSubnav: () => `${getLocalizedConstants().ORG_SORT_LIST_BY}: ${getLocalizedConstants()[type]}`,
});

export const SortByAtoZProvider = sortBy(SORTING.A_TO_Z);
export const SortByNewestToOldestProvider = sortBy(SORTING.NEWEST_TO_OLDEST);
export const SortByOldestToNewestProvider = sortBy(SORTING.OLDEST_TO_NEWEST);
export const SortByCustomOrderProvider = sortBy(SORTING.CUSTOM_ORDER);
export const SortByInStoreProvider: OrgProvider<Sorting> = {
  ...sortBy(SORTING.IN_STORE),
  isDisabled: (conditions) => conditions.IN_STORE,
};

const filterBy = (type: Filtering): OrgProvider<Filtering> => ({
  feature: FEATURE.FILTERING,
  type,
  getShouldHighlightOnSubnav: always,
  getShouldDisplayOnSubnav: always,
  textToBeDisplayedOnSubnav: () => '',
});

/** `getActiveProviders` adds the text of the chip, which names the chosen profiles or days. */
export const FilterByProfilesProvider = filterBy(FILTERING.PROFILES);
export const FilterByDaysProvider = filterBy(FILTERING.DAYS);

export const GroupByCategoriesProvider: OrgProvider<Grouping> = {
  feature: FEATURE.GROUPING,
  type: GROUPING.CATEGORIES,
  getShouldHighlightOnSubnav: never,
  getShouldDisplayOnSubnav: always,
  textToBeDisplayedOnSubnav: () =>
    `${getLocalizedConstants().ORG_GROUP_LIST_BY}: ${getLocalizedConstants().categories}`,
  isDisabled: (conditions) => conditions.categories,
};

export const GroupByNoneProvider: OrgProvider<Grouping> = {
  ...GroupByCategoriesProvider,
  type: GROUPING.NONE,
  getShouldDisplayOnSubnav: never,
  textToBeDisplayedOnSubnav: () => '',
};
