/**
 * The active filters, sort order and grouping. Which ones are available depends on features and on the selected store.
 */
import { getLocalizedConstants } from '~/resources/constants';
import type { Filters } from './filters';
import type { Grouping, Sorting } from './organization';
import {
  FilterByDaysProvider,
  FilterByProfilesProvider,
  type OrgProvider,
  SortByAtoZProvider,
  SortByCustomOrderProvider,
  SortByInStoreProvider,
  SortByNewestToOldestProvider,
  SortByOldestToNewestProvider,
} from './providers';

export type AvailableSorts = {
  readonly isInStoreSortingEnabled: boolean;
  /** Whether the customer can drag items, and has done so in this list. */
  readonly isCustomSortAvailable: boolean;
};

/** The sort orders of the sheet. "Z to A" is only in the older sort menu. */
export const getSortProviders = ({
  isInStoreSortingEnabled,
  isCustomSortAvailable,
}: AvailableSorts): readonly OrgProvider<Sorting>[] => [
  SortByAtoZProvider,
  SortByNewestToOldestProvider,
  SortByOldestToNewestProvider,
  ...(isCustomSortAvailable ? [SortByCustomOrderProvider] : []),
  ...(isInStoreSortingEnabled ? [SortByInStoreProvider] : []),
];

export const findSortProvider = (sorting: Sorting, available: AvailableSorts): OrgProvider<Sorting> | undefined =>
  getSortProviders(available).find(({ type }) => type === sorting);

/** Falls back to newest first if the sort order is unavailable. */
export const getSortByProvider = (sorting: Sorting, available: AvailableSorts): OrgProvider<Sorting> =>
  findSortProvider(sorting, available) ?? SortByNewestToOldestProvider;

export type Organization = {
  readonly filters: Filters;
  readonly sortBy: OrgProvider<Sorting>;
  /** `undefined` if the organization sheet has no grouping: then the older menu decides whether to show categories. */
  readonly groupBy?: OrgProvider<Grouping> | undefined;
};

/** The chips above the list. */
export const getActiveProviders = ({ filters, sortBy, groupBy }: Organization): readonly OrgProvider[] => [
  ...activeFilters(filters),
  sortBy,
  ...(groupBy ? [groupBy] : []),
];

function activeFilters({ profiles, days }: Filters): readonly OrgProvider[] {
  const byDays = () => {
    const texts = getLocalizedConstants();
    return formatLabel(texts.FILTER_ADDED, days.map((option) => texts[option]).join(''));
  };
  const byProfiles = () =>
    formatLabel(getLocalizedConstants().FILTER_ADDED_BY, profiles.map(({ personName }) => personName).join(', '));
  return [
    ...(days.length > 0 ? [{ ...FilterByDaysProvider, textToBeDisplayedOnSubnav: byDays }] : []),
    ...(profiles.length > 0 ? [{ ...FilterByProfilesProvider, textToBeDisplayedOnSubnav: byProfiles }] : []),
  ];
}

/** In some languages, the label already ends with a colon. */
const formatLabel = (label: string, value: string) => `${label}${label.endsWith(':') ? '' : ':'} ${value}`;
