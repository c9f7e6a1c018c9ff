/** What the customer's choices amount to at the moment: some ways of organising come and go with features and stores. */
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
  /** The customer can drag items, and has done so in this list. */
  readonly isCustomSortAvailable: boolean;
};

/** In the order of the sheet. "Z to A" is missing: only the older sort menu has it. */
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

/** An order that cannot be had at the moment gives way to the newest first. */
export const getSortByProvider = (sorting: Sorting, available: AvailableSorts): OrgProvider<Sorting> =>
  findSortProvider(sorting, available) ?? SortByNewestToOldestProvider;

export type Organization = {
  readonly filters: Filters;
  readonly sortBy: OrgProvider<Sorting>;
  /** Absent while grouping is no part of organising: then the older switch decides about categories. */
  readonly groupBy?: OrgProvider<Grouping> | undefined;
};

/** What the bar above the list shows. */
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

/** Some languages end the label with the colon themselves. */
const formatLabel = (label: string, value: string) => `${label}${label.endsWith(':') ? '' : ':'} ${value}`;
