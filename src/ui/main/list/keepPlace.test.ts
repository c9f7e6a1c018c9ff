/*
 * Checks which scroll offset keptOffset returns when a list of a hundred items, scrolled to Thing
 * 50, is replaced by another one. Both lists pass through getListRows as one section without a
 * title, so they have item rows but no bar.
 */
import { expect, test } from 'vitest';
import { anItem } from '../../../../dev/listPage';
import { keptOffset } from './keepPlace';
import { getListRows } from './listRows';
import { createRowHeights } from './rowHeights';

const items = Array.from({ length: 100 }, (_, index) => anItem(`Thing ${index}`));
const rowsOf = (shown: typeof items) => getListRows([{ data: shown }], false);

const without = (...indexes: number[]) => items.filter((_, index) => !indexes.includes(index));
const changed = items.map((item, index) => (index === 52 ? { ...item, note: 'Ripe' } : item));

test.each([
  ['rows that go above are made up for', without(3, 4), 50 * 64 - 128],
  ['so are rows that come', [anItem('Milk'), ...items], 50 * 64 + 64],
  ['when the first row in view goes, the others move up', without(50), 50 * 64],
  ['nor does a change in view move anything', changed, 50 * 64],
  ['an item that was changed may go elsewhere', [...without(52), anItem('Thing 52')], 50 * 64],
  ['in another order the list is looked at from its beginning', items.toReversed(), 0],
  ['so is another list', [anItem('Cups'), anItem('Plates')], 0],
])('%s', (_, after, expected) => {
  // Nothing has been measured, so each row counts as 64 high. Without Thing 3 and Thing 4, 3200
  // becomes 3200 - 128 = 3072.
  expect(keptOffset(rowsOf(items), rowsOf(after), 50 * 64, createRowHeights())).toBe(expected);
});
