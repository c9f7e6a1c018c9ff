import { expect, test } from 'vitest';
import type { Section } from '~/lists/sections';
import { createTestItem } from '../../../../dev/testing/listPage';
import { findDropIndex, moveRow } from './dropPosition';
import { getListRows, keyExtractor } from './listRows';

const section = (title: string | undefined, ...names: string[]): Section => ({
  ...(title && { title }),
  data: names.map((name) => createTestItem(name, { completed: title === 'COMPLETED', categoryValue: title ?? '' })),
});
const grouped = getListRows([section('DAIRY', 'Milk', 'Butter'), section('OTHER', 'Twine')], false);
const plain = getListRows([section(undefined, 'Milk', 'Butter'), section('COMPLETED', 'Rice')], true);

/** Bars are 30 points high, rows 60, and "Butter" 100. */
function layoutOf(rows: typeof grouped, index: number) {
  const lengths = rows.map((row) => (row.section ? 30 : row.item.value === 'Butter' ? 100 : 60));
  const offset = lengths.slice(0, index).reduce((sum, length) => sum + length, 0);
  return { offset, length: lengths[index] ?? 0 };
}

test.each([
  [
    'stays until it covers half of the next row',
    grouped,
    'Milk',
    49,
    ['section DAIRY', 'Milk', 'Butter', 'section OTHER', 'Twine'],
  ],
  ['then swaps with the next row', grouped, 'Milk', 51, ['section DAIRY', 'Butter', 'Milk', 'section OTHER', 'Twine']],
  [
    'moves over a bar into the next section',
    grouped,
    'Milk',
    150,
    ['section DAIRY', 'Butter', 'section OTHER', 'Milk', 'Twine'],
  ],
  [
    'moves up once it covers half of the row above',
    grouped,
    'Butter',
    -31,
    ['section DAIRY', 'Butter', 'Milk', 'section OTHER', 'Twine'],
  ],
  ['stays below the first bar', grouped, 'Twine', -900, ['section DAIRY', 'Twine', 'Milk', 'Butter', 'section OTHER']],
  ["doesn't join the completed items", plain, 'Milk', 900, ['Butter', 'Milk', 'section COMPLETED', 'Rice']],
])('a dragged row %s', (_, rows, name, distance, expected) => {
  const from = rows.findIndex(({ item }) => item?.value === name);
  const to = findDropIndex(rows, (index) => layoutOf(rows, index), from, distance);
  const moved = moveRow(rows, from, to);
  expect(moved.map(keyExtractor)).toEqual(expected);
  // Every item has a separator, except the first of a section or list.
  const withSeparator = moved.filter((row) => row.item && !row.isFirst);
  expect(withSeparator).toEqual(moved.filter((row, index) => row.item && moved[index - 1]?.item));
});
