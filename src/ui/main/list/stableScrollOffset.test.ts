import { expect, test } from 'vitest';
import { createTestItem } from '../../../../dev/testing/listPage';
import { getListRows } from './listRows';
import { createRowHeights } from './rowHeights';
import { getStableScrollOffset } from './stableScrollOffset';

const items = Array.from({ length: 100 }, (_, index) => createTestItem(`Thing ${index}`));
const rowsOf = (shown: typeof items) => getListRows([{ data: shown }], false);

const without = (...indexes: number[]) => items.filter((_, index) => !indexes.includes(index));
const changed = items.map((item, index) => (index === 52 ? { ...item, note: 'Ripe' } : item));

test.each([
  ['rows that go above are made up for', without(3, 4), 50 * 64 - 128],
  ['so are rows that come', [createTestItem('Milk'), ...items], 50 * 64 + 64],
  ['when the first row in view goes, the others move up', without(50), 50 * 64],
  ['nor does a change in view move anything', changed, 50 * 64],
  ['an item that was changed may go elsewhere', [...without(52), createTestItem('Thing 52')], 50 * 64],
  ['in another order the list is looked at from its beginning', items.toReversed(), 0],
  ['so is another list', [createTestItem('Cups'), createTestItem('Plates')], 0],
])('%s', (_, after, expected) => {
  expect(getStableScrollOffset(rowsOf(items), rowsOf(after), 50 * 64, createRowHeights())).toBe(expected);
});
