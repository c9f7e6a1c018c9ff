import { expect, test } from 'vitest';
import { addItem, fetchAllListItemsByListIdV2Complete, updateListItem } from '~/sdk/state/listActions';
import { createTestItem, createTestList, createTestListPage } from '../../../dev/testing/listPage';
import { createTestApp } from '../../../dev/testing/testApp';
import { onAddItemKeyword } from '../items/addItems';
import { countSpeakers } from './countSpeakers';

test('counts each item once, even if it changes or is fetched again', () => {
  const counts: [string, number][] = [];
  const kova = { start: (name: string) => ({ record: (count: number) => counts.push([name, count]) }) };
  const items = ['Milk', 'Eggs'].map((name) => createTestItem(name, { categoryId: 1 }));
  const page = createTestListPage({ items: [...items, createTestItem('Soap')] });
  countSpeakers(page.store, { kova } as never);
  expect(counts).toEqual([['Unknown_Speaker', 2]]);

  page.dispatch(updateListItem({ ...page.item('Milk'), completed: true }));
  page.dispatch(
    fetchAllListItemsByListIdV2Complete(true, createTestList({ items: items.map((item) => ({ ...item, note: '' })) })),
  );
  expect(counts).toHaveLength(1);
  page.dispatch(addItem(createTestItem('Pear', { categoryId: 1 })));
  expect(counts).toEqual([
    ['Unknown_Speaker', 2],
    ['Unknown_Speaker', 1],
  ]);
});

test.each([
  ['v1', false],
  ['v2', true],
])('counts an item added on this device once, although the service gives it a new id, %s', async (_, isV2) => {
  const app = await createTestApp({ flags: { isListSdkV2Enabled: isV2, isProfilePickerRetiredSelector: true } });
  await app.do(onAddItemKeyword('Eggs', app.list().listInfo.listId));
  const counts = ['Normal_Speaker', 'Unknown_Speaker', 'Anonymous_Speaker'].map(app.counted);
  expect(counts).toEqual([1, 0, 0]);
});
