import { expect, test } from 'vitest';
import type { ListItem } from '~/sdk/model/lists';
import type { RecommendationItem } from '~/selectors/suggestions/recommendationItems';
import { createTestItem } from '../../../dev/testing/listPage';
import { createListItemsSet, getFilteredRecommendations, getKeywordIndex, type Paging } from './filterRecommendations';

const offer = (...keywords: string[]): RecommendationItem[] =>
  keywords.map((keyword) => ({ keyword, category: '', imageUri: '', modelType: '', modelVersion: '' }));
const fifty = offer(...Array.from({ length: 50 }, (_, index) => `Thing ${index}`));

const list = { isTwoColumns: false, isEndless: false };
const twoColumns = { isTwoColumns: true, isEndless: false };
const endless = { isTwoColumns: true, isEndless: true };

const done = (name: string): ListItem => createTestItem(name, { completed: true });

test.each([
  ['excludes open items', [], [createTestItem('MILK')], ['Eggs', 'Bread']],
  [
    'offers items again that were already completed when the section appeared',
    [done('Eggs')],
    [done('Eggs')],
    ['Milk', 'Eggs', 'Bread'],
  ],
  [
    'excludes such an item once it is open again',
    [done('Eggs')],
    [done('Eggs'), createTestItem('eggs')],
    ['Milk', 'Bread'],
  ],
  [
    'excludes items completed since the section appeared',
    [createTestItem('Milk')],
    [done('Milk'), createTestItem('Soap')],
    ['Eggs', 'Bread'],
  ],
])('%s', (_, atFirst, now, expected) => {
  const { shown } = getFilteredRecommendations(
    offer('Milk', 'Eggs', ' Bread '),
    createListItemsSet(atFirst)(now),
    {},
    list,
  );
  expect(shown.map(({ keyword }) => keyword.trim())).toEqual(expected);
});

test('keeps the excluded names until the number of items changes', () => {
  const onList = createListItemsSet([createTestItem('Milk')]);
  const before = onList([createTestItem('Milk')]);
  expect(onList([done('Milk')])).toBe(before);
  expect([...onList([])]).toEqual([]);
});

test.each([
  [list, {}, 6, 'see more'],
  [list, { lastRecommendedItemIndex: 12 }, 12, 'see more'],
  [list, { lastRecommendedItemIndex: 54 }, 50, 'nothing'],
  [twoColumns, {}, 10, 'see more'],
  [endless, { pageOffset: 0 }, 20, 'loading'],
  [endless, { pageOffset: 1 }, 40, 'loading'],
  [endless, { pageOffset: 2 }, 50, 'nothing'],
  [endless, {}, 50, 'nothing'],
])('%o with %o shows %i of fifty, followed by %s', (variant, paging: Paging, count, after) => {
  const found = getFilteredRecommendations(fifty, new Set(), paging, variant);
  expect(found.shown).toHaveLength(count);
  expect(found.isShowMoreRecommendationsBtnEnabled).toBe(after === 'see more');
  expect(found.shouldShowLoadingMoreMessage).toBe(after === 'loading');
});

test('finds the last index of a name, but none beyond the first page of an unfinished endless section', () => {
  const twice = offer('Milk', 'Eggs', 'Milk');
  expect(getKeywordIndex('Milk', twice, {}, list)).toBe(2);
  expect(getFilteredRecommendations(twice, new Set(), {}, list).shown).toHaveLength(2);
  const indexAt = (pageOffset: number) => getKeywordIndex('Thing 30', fifty, { pageOffset }, endless);
  expect([0, 1, 2].map(indexAt)).toEqual([-1, -1, 30]);
});
