/*
 * Checks which offset getStableScrollOffset returns when rows are added, removed, changed or
 * replaced. Nothing is measured, so each item counts as 64 high, and in the table 50 * 64 = 3200
 * puts Thing 50 at the top.
 */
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
  ['compensates for rows removed above', without(3, 4), 50 * 64 - 128],
  ['compensates for rows added above', [createTestItem('Milk'), ...items], 50 * 64 + 64],
  ['lets the rows move up if the first visible one is removed', without(50), 50 * 64],
  ['stays in place if a visible item changes', changed, 50 * 64],
  ['stays in place if a changed item moves elsewhere', [...without(52), createTestItem('Thing 52')], 50 * 64],
  ['shows another order from the top', items.toReversed(), 0],
  ['shows another list from the top', [createTestItem('Cups'), createTestItem('Plates')], 0],
])('%s', (_, after, expected) => {
  expect(getStableScrollOffset(rowsOf(items), rowsOf(after), 50 * 64, createRowHeights())).toBe(expected);
});

test('shows another list from the top, even if both have the same sections', () => {
  const dairyOf = (data: typeof items) => getListRows([{ title: 'DAIRY', data }], false);
  const otherList = items.map((item) => ({ ...item, mergedListId: 'other list' }));
  // Offset 10 lies within the bar, which counts as 32 high. The copied items are new objects and
  // match nothing, so only the bar could match. Its identity includes mergedListId; without that
  // it would be found at index 0 and the result would be 10.
  expect(getStableScrollOffset(dairyOf(items), dairyOf(otherList), 10, createRowHeights())).toBe(0);
});
