import { beforeEach, expect, test } from 'vitest';
import { initLocalizedResources } from '~/resources/current';
import type { ListInfo } from '~/sdk/model/lists';
import { getDisplayedListName } from './listNames';

beforeEach(() => initLocalizedResources('en_US'));

const fromSam = { shareType: 'SHARED_LIST', customerName: 'Sam Smith' };

test.each([
  ['the own default list, whatever it is called', { defaultList: true, listName: 'Groceries' }, 'Shopping List'],
  ["somebody else's default list", { defaultList: true, ...fromSam }, "Sam's List"],
  ['a list of somebody else', { listName: 'Picnic', ...fromSam }, "Sam's Picnic"],
  ['… whose name is long', { listName: 'Picnic', ...fromSam, customerName: ` ${'x'.repeat(21)} ` }, "xxx...'s Picnic"],
  ['… or would be cut within an emoji', { listName: 'Picnic', ...fromSam, customerName: 'Al🥑🥑' }, "Al...'s Picnic"],
  ['… who is not named', { listName: 'Picnic', shareType: 'SHARED_LIST' }, 'Picnic'],
  ['an own list', { listName: 'Picnic', customerName: 'Ann' }, 'Picnic'],
  ['a list without a name', { ...fromSam }, 'Shopping List'],
])('%s', (_, info, title) => {
  expect(getDisplayedListName(info as unknown as ListInfo, 3)).toBe(title);
});
