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
  ['what is open on the list', [], [createTestItem('MILK')], ['Eggs', 'Bread']],
  [
    'what was done when the section came up is offered again',
    [done('Eggs')],
    [done('Eggs')],
    ['Milk', 'Eggs', 'Bread'],
  ],
  ['until it is open once more', [done('Eggs')], [done('Eggs'), createTestItem('eggs')], ['Milk', 'Bread']],
  ['what was ticked since', [createTestItem('Milk')], [done('Milk'), createTestItem('Soap')], ['Eggs', 'Bread']],
])('not offered: %s', (_, atFirst, now, expected) => {
  const { shown } = getFilteredRecommendations(
    offer('Milk', 'Eggs', ' Bread '),
    createListItemsSet(atFirst)(now),
    {},
    list,
  );
  expect(shown.map(({ keyword }) => keyword.trim())).toEqual(expected);
});

test('a tick changes nothing until the list becomes longer or shorter', () => {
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
])('%o shows with %o %i of fifty, and then %s', (variant, paging: Paging, count, after) => {
  const found = getFilteredRecommendations(fifty, new Set(), paging, variant);
  expect(found.shown).toHaveLength(count);
  expect(found.isShowMoreRecommendationsBtnEnabled).toBe(after === 'see more');
  expect(found.shouldShowLoadingMoreMessage).toBe(after === 'loading');
});

test('a name is reported by its last place; an endless section must have come to its end for those beyond its first page', () => {
  const twice = offer('Milk', 'Eggs', 'Milk');
  expect(getKeywordIndex('Milk', twice, {}, list)).toBe(2);
  expect(getFilteredRecommendations(twice, new Set(), {}, list).shown).toHaveLength(2);
  const indexAt = (pageOffset: number) => getKeywordIndex('Thing 30', fifty, { pageOffset }, endless);
  expect([0, 1, 2].map(indexAt)).toEqual([-1, -1, 30]);
});
