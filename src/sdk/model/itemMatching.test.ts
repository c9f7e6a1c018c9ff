import { expect, test } from 'vitest';
import { getFailureReasonsForListItems, transformItemV2BatchToListItems } from './itemMatching';
import type { ItemInfoV2 } from './itemsV2';
import { createTempNewBatchListItems } from './temporaryRecords';

const device = {
  clock: { now: () => 1 },
  randomBytes: (count: number) => crypto.getRandomValues(new Uint8Array(count)),
};
const temporary = (...names: readonly string[]) =>
  createTempNewBatchListItems(
    device,
    { items: names.map((itemName) => ({ itemName, itemType: 'KEYWORD' })) },
    ['Dairy'],
    'L1',
    [],
  );
const confirmed = (itemName: string, itemId: string): ItemInfoV2 => ({
  itemId,
  itemName,
  listId: 'L1',
  customerId: 'A1',
  encryptedItemName: '',
  version: 3,
  createAt: 5,
  updateAt: 5,
  itemStatus: 'ACTIVE',
  itemType: 'KEYWORD',
});

test('gives temporary items unique ids, and no category or metadata if the arrays are too short', () => {
  const [milk, eggs] = temporary('Milk', 'Eggs');
  expect(milk).toMatchObject({ id: `offline${milk?.localId}`, categoryValue: 'Dairy', listItemMetadata: [] });
  expect(eggs).toMatchObject({ categoryValue: '', listItemMetadata: [] });
  expect(milk?.id).not.toBe(eggs?.id);
});

test('matches each created item with one temporary item, even if two are equal', () => {
  const items = temporary('Milk', 'Milk', 'Eggs');
  const [found, left] = transformItemV2BatchToListItems([confirmed('Milk', 'i1'), confirmed('Milk', 'i2')], items);
  expect(found.map(({ id, localId }) => [id, localId])).toEqual([
    ['i1', items[0]?.localId],
    ['i2', items[1]?.localId],
  ]);
  expect(left).toEqual([items[2]]);
  // The match is case-sensitive.
  expect(transformItemV2BatchToListItems([confirmed('milk', 'i1')], items)).toEqual([[], items]);
});

test('reports a failure that matches several items only for the last one', () => {
  const items = temporary('Milk', 'Eggs', 'Milk');
  const failures = [{ itemName: 'Milk', reason: 'Limit' }, { itemName: 'Tea' }, {}];
  expect(getFailureReasonsForListItems(failures, items)).toEqual([
    { listItem: items[2], failureReason: 'Limit' },
    { listItem: items[1], failureReason: 'No failure reason specified for this item' },
  ]);
});
