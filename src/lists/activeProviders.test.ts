import { beforeEach, expect, test } from 'vitest';
import { initLocalizedResources } from '~/resources/current';
import { getActiveProviders, getSortByProvider, getSortProviders } from './activeProviders';
import { GUEST_PROFILE } from './organization';
import { GroupByCategoriesProvider, GroupByNoneProvider, SortByAtoZProvider } from './providers';

beforeEach(() => initLocalizedResources('en_US'));

const nothing = { isInStoreSortingEnabled: false, isCustomSortAvailable: false };
const everything = { isInStoreSortingEnabled: true, isCustomSortAvailable: true };

test('chips say what is in force: filters first, then the order, then the groups', () => {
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

test('an order is offered where it can be had, and gives way to the newest first where not', () => {
  const typesOf = (available: typeof nothing) => getSortProviders(available).map(({ type }) => type);
  const always = ['A_TO_Z', 'NEWEST_TO_OLDEST', 'OLDEST_TO_NEWEST'];
  expect(typesOf(nothing)).toEqual(always);
  expect(typesOf(everything)).toEqual([...always, 'CUSTOM_ORDER', 'IN_STORE']);
  for (const sorting of ['Z_TO_A', 'CUSTOM_ORDER', 'IN_STORE'] as const) {
    expect(getSortByProvider(sorting, nothing).type).toBe('NEWEST_TO_OLDEST');
  }
  expect(getSortByProvider('CUSTOM_ORDER', everything).type).toBe('CUSTOM_ORDER');
});
