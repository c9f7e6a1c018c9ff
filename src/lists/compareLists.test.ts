import { expect, test } from 'vitest';
import type { AllLists, ListItem } from '~/sdk/model/lists';
import { MetadataType } from '~/sdk/model/metadata';
import { aList, anItem } from '../../dev/listPage';
import { compareLists } from './compareLists';

const lists = (content: Record<string, readonly ListItem[]>): AllLists =>
  new Map(Object.entries(content).map(([listId, items]) => [listId, aList({ items, listInfo: { listId } })]));
const category = (createTime: number) => ({
  ...{ type: MetadataType.ITEM_CATEGORY_METADATA, createTime, createClientIdentity: 'service' },
  ...{ categoryId: 1, categoryType: 'GROCERY' },
});
const filed = (item: ListItem, createTime: number) =>
  ({ ...item, listItemMetadata: [category(createTime)] }) as ListItem;

test('a comparison tells what came, changed and went, also in long lists', () => {
  const [milk, eggs, rice] = [anItem('Milk'), anItem('Eggs'), anItem('Rice')];
  const many = Array.from({ length: 300 }, (_, index) => anItem(`Thing ${index}`));
  const before = lists({ home: [filed(milk, 1), eggs, ...many], old: [rice, eggs] });
  expect(compareLists(before, lists({ home: [filed(milk, 2), eggs, ...many], old: [rice, eggs] })).isNewData).toBe(
    false,
  );
  const after = lists({ home: [{ ...milk, value: 'Oat milk' }, rice, ...many], new: [filed(eggs, 1)] });
  expect(compareLists(before, after)).toEqual({
    ...{ isNewData: true, numNewItems: 2, numUpdatedItems: 1, numDeletedItems: 3 },
    ...{ numNewLists: 1, numUpdatedLists: 1, numDeletedLists: 1, numCategories: 1, numSpeakerInfos: 0 },
  });
});
