import { beforeEach, expect, test } from 'vitest';
import { initLocalizedResources } from '~/resources/current';
import { getActiveProviders, getSortByProvider, getSortProviders } from './activeProviders';
import { GUEST_PROFILE } from './organization';
import { GroupByCategoriesProvider, GroupByNoneProvider, SortByAtoZProvider } from './providers';

beforeEach(() => initLocalizedResources('en_US'));

const unavailable = { isInStoreSortingEnabled: false, isCustomSortAvailable: false };
const available = { isInStoreSortingEnabled: true, isCustomSortAvailable: true };

test('shows chips for the active filters, then the sort order, then the grouping', () => {
  const profiles = [{ personId: 'ann', personName: 'Ann' }, GUEST_PROFILE];
  const chipsOf = (groupBy = GroupByNoneProvider) =>
    getActiveProviders({
      filters: { profiles, days: ['FILTER_OPTION_SEVEN_DAY'] },
      sortBy: SortByAtoZProvider,
      groupBy,
    })
      .filter((provider) => provider.getShouldDisplayOnSubnav())
      .map((provider) => [provider.textToBeDisplayedOnSubnav(), provider.getShouldHighlightOnSubnav()]);
  const chips = [
    ['Added: Last 7 days', true],
    ['Added by: Ann, Guest', true],
    ['Sort by: A to Z', false],
  ];
  expect(chipsOf()).toEqual(chips);
  expect(chipsOf(GroupByCategoriesProvider)).toEqual([...chips, ['Group by: Categories', false]]);
});

test('offers only available sort orders, and falls back to newest first', () => {
  const typesOf = (sorts: typeof available) => getSortProviders(sorts).map(({ type }) => type);
  const always = ['A_TO_Z', 'NEWEST_TO_OLDEST', 'OLDEST_TO_NEWEST'];
  expect(typesOf(unavailable)).toEqual(always);
  expect(typesOf(available)).toEqual([...always, 'CUSTOM_ORDER', 'IN_STORE']);
  for (const sorting of ['Z_TO_A', 'CUSTOM_ORDER', 'IN_STORE'] as const) {
    expect(getSortByProvider(sorting, unavailable).type).toBe('NEWEST_TO_OLDEST');
  }
  expect(getSortByProvider('CUSTOM_ORDER', available).type).toBe('CUSTOM_ORDER');
});
