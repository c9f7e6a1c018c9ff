/*
 * Checks the title of a list for the customer's own, default and shared lists. The texts are
 * loaded for `en_US` before each case, because the expected titles are English.
 */
import { beforeEach, expect, test } from 'vitest';
import { initLocalizedResources } from '~/resources/current';
import type { ListInfo } from '~/sdk/model/lists';
import { getDisplayedListName } from './listNames';

beforeEach(() => initLocalizedResources('en_US'));

/**
 * Cases that spread this can still replace the owner, because a `customerName` after the spread
 * wins.
 */
const fromSam = { shareType: 'SHARED_LIST', customerName: 'Sam Smith' };

test.each([
  [
    "the customer's own default list, even if it has another name",
    { defaultList: true, listName: 'Groceries' },
    'Shopping List',
  ],
  ["another customer's default list", { defaultList: true, ...fromSam }, "Sam's List"],
  ["another customer's list", { listName: 'Picnic', ...fromSam }, "Sam's Picnic"],
  [
    'shortens a long owner name',
    { listName: 'Picnic', ...fromSam, customerName: ` ${'x'.repeat(21)} ` },
    "xxx...'s Picnic",
  ],
  ['never cuts an emoji in half', { listName: 'Picnic', ...fromSam, customerName: 'Al🥑🥑' }, "Al...'s Picnic"],
  ['a shared list without an owner name', { listName: 'Picnic', shareType: 'SHARED_LIST' }, 'Picnic'],
  ["the customer's own list", { listName: 'Picnic', customerName: 'Ann' }, 'Picnic'],
  ['a list without a name', { ...fromSam }, 'Shopping List'],
])('%s', (_, info, title) => {
  // With a limit of 3, "Sam" just fits. "Al🥑🥑" has 6 UTF-16 units, and a cut after 3 would split
  // the first emoji, so only "Al" remains.
  expect(getDisplayedListName(info as unknown as ListInfo, 3)).toBe(title);
});
