import { expect, test } from 'vitest';
import { addItem, fetchAllListItemsByListIdV2Complete, updateListItem } from '~/sdk/state/listActions';
import { aList, aListPage, anItem } from '../../../dev/listPage';
import { countSpeakers } from './countSpeakers';

test('each item counts once, however often it changes or is fetched', () => {
  const counts: [string, number][] = [];
  const kova = { start: (name: string) => ({ record: (count: number) => counts.push([name, count]) }) };
  const items = ['Milk', 'Eggs'].map((name) => anItem(name, { categoryId: 1 }));
  const page = aListPage({ items: [...items, anItem('Soap')] });
  countSpeakers(page.store, { kova } as never);
  expect(counts).toEqual([['Unknown_Speaker', 2]]);

  page.dispatch(updateListItem({ ...page.item('Milk'), completed: true }));
  page.dispatch(
    fetchAllListItemsByListIdV2Complete(true, aList({ items: items.map((item) => ({ ...item, note: '' })) })),
  );
  expect(counts).toHaveLength(1);
  page.dispatch(addItem(anItem('Pear', { categoryId: 1 })));
  expect(counts).toEqual([
    ['Unknown_Speaker', 2],
    ['Unknown_Speaker', 1],
  ]);
});
