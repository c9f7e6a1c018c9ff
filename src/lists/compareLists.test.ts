/*
 * Runs `compareLists` on two pairs of list maps built from a few test items. The first pair
 * differs in the creation time of one category entry and must count as no change. The second pair
 * renames, adds and drops items and replaces a list, and every count is checked.
 */
import { expect, test } from 'vitest';
import type { AllLists, ListItem } from '~/sdk/model/lists';
import { MetadataType } from '~/sdk/model/metadata';
import { createTestItem, createTestList } from '../../dev/testing/listPage';
import { compareLists } from './compareLists';

/**
 * The keys become the list ids, so a key used in two calls stands for the same list in both
 * versions.
 */
const lists = (content: Record<string, readonly ListItem[]>): AllLists =>
  new Map(Object.entries(content).map(([listId, items]) => [listId, createTestList({ items, listInfo: { listId } })]));
const category = (createTime: number) => ({
  ...{ type: MetadataType.ITEM_CATEGORY_METADATA, createTime, createClientIdentity: 'service' },
  ...{ categoryId: 1, categoryType: 'GROCERY' },
});
const categorized = (item: ListItem, createTime: number) =>
  ({ ...item, listItemMetadata: [category(createTime)] }) as ListItem;

test('counts added, changed and deleted items and lists, also in long lists', () => {
  const [milk, eggs, rice] = [createTestItem('Milk'), createTestItem('Eggs'), createTestItem('Rice')];
  const many = Array.from({ length: 300 }, (_, index) => createTestItem(`Thing ${index}`));
  const before = lists({ home: [categorized(milk, 1), eggs, ...many], old: [rice, eggs] });
  expect(
    compareLists(before, lists({ home: [categorized(milk, 2), eggs, ...many], old: [rice, eggs] })).isNewData,
  ).toBe(false);
  // In `home`, milk is updated, rice is new and eggs are deleted. `new` brings eggs as a second
  // new item, with the one category counted. `old` goes with its two items, so 1 + 2 = 3 are
  // deleted.
  const after = lists({ home: [{ ...milk, value: 'Oat milk' }, rice, ...many], new: [categorized(eggs, 1)] });
  expect(compareLists(before, after)).toEqual({
    ...{ isNewData: true, numNewItems: 2, numUpdatedItems: 1, numDeletedItems: 3 },
    ...{ numNewLists: 1, numUpdatedLists: 1, numDeletedLists: 1, numCategories: 1, numSpeakerInfos: 0 },
  });
});
