import { describe, expect, test } from 'vitest';
import { sam } from '../people';
import { ANNS_LIST, createTestClients, itemNamed } from '../testClients';

const keyword = (itemName: string, more = {}) => ({ itemType: 'KEYWORD', itemName, ...more });
const errorBody = (errorType: string) => ({ errorType, errorMessage: expect.any(String) });

describe('items', () => {
  test('a batch returns the created and the rejected items', () => {
    const { ann } = createTestClients();
    const items = [
      keyword('Tea', {
        itemAttributesToCreate: [
          { type: 'quantity', value: 2 },
          { type: 'speakerId', speakerId: sam.personId, speakerIdType: 'ImpetusId' },
        ],
        itemAttributesToAggregate: [{ type: 'categorization' }, { type: 'speakerInfo', marketplaceId: 'M' }],
      }),
      keyword('x'.repeat(257)),
    ];
    const { status, body } = ann(`POST v2/lists/${ANNS_LIST}/items`, { items });
    expect(status).toBe(200);
    expect(body).toMatchObject({
      itemInfoList: [
        {
          itemName: 'Tea',
          itemStatus: 'ACTIVE',
          version: 1,
          quantity: 2,
          speakerId: { speakerId: sam.personId, speakerIdType: 'ImpetusId' },
          aggregatedAttributes: {
            categorization: expect.stringContaining('"categoryValue":"Beverages"'),
            speakerInfo: expect.stringContaining('"formattedName":"Sam"'),
          },
        },
      ],
      failures: [{ itemName: 'x'.repeat(257), itemType: 'KEYWORD', reason: expect.any(String) }],
    });
  });

  test('sets and removes single attributes, and rejects outdated versions', () => {
    const { ann, world } = createTestClients();
    const unknownPerson = { type: 'speakerId', speakerId: '', speakerIdType: 'ImpetusId' };
    ann('POST v2/lists/SHOP/items', {
      items: [keyword('Milk', { itemAttributesToCreate: [{ type: 'note', value: 'Oat' }, unknownPerson] })],
    });
    const item = `v2/lists/${ANNS_LIST}/items/${itemNamed(world, 'Milk').itemId}`;
    const changes = {
      itemAttributesToUpdate: [{ type: 'itemStatus', value: 'COMPLETE' }],
      itemAttributesToRemove: ['note'],
    };
    const changed = ann(`PUT ${item}?version=1`, changes);
    expect(changed.body).toMatchObject({ itemInfo: { itemName: 'Milk', itemStatus: 'COMPLETE', version: 2 } });
    expect(changed.body).not.toHaveProperty('itemInfo.note');

    const outdated = { status: 400, body: errorBody('VersionMismatchException') };
    expect(ann(`PUT ${item}?version=1`, changes)).toEqual(outdated);
    expect(ann(`DELETE ${item}?version=1`)).toEqual(outdated);
    expect(ann(`DELETE ${item}?version=2`)).toEqual({ status: 200, body: '' });
    expect(ann(`DELETE ${item}?version=2`)).toEqual({ status: 404, body: errorBody('ItemNotFoundException') });
  });

  test('pages have no gaps, even if an item is deleted between two requests', () => {
    const { ann, world } = createTestClients();
    ann('POST v2/lists/SHOP/items', { items: ['A', 'B', 'C', 'D', 'E'].map((name) => keyword(name)) });
    const page = (nextToken?: string) => {
      const { body } = ann('POST v2/lists/SHOP/items/fetch?limit=2', { nextToken });
      return body as { itemInfoList: { itemName: string }[]; nextToken?: string };
    };
    const names = ({ itemInfoList }: ReturnType<typeof page>) => itemInfoList.map(({ itemName }) => itemName).join('');

    const first = page();
    ann(`DELETE v2/lists/SHOP/items/${itemNamed(world, 'B').itemId}?version=1`);
    const second = page(first.nextToken);
    const third = page(second.nextToken);
    expect([first, second, third].map(names)).toEqual(['AB', 'CD', 'E']);
    expect(third).not.toHaveProperty('nextToken');
  });

  test('returns only the requested attributes', () => {
    const { ann } = createTestClients();
    const itemAttributesToCreate = [
      { type: 'quantity', value: 2 },
      { type: 'note', value: 'Oat' },
    ];
    ann('POST v2/lists/SHOP/items', { items: [keyword('Milk', { itemAttributesToCreate })] });
    const { body } = ann('POST v2/lists/SHOP/items/fetch', { itemAttributesToProject: ['note'] });
    expect(body).toMatchObject({ itemInfoList: [{ itemName: 'Milk', note: 'Oat' }] });
    expect(body).not.toHaveProperty('itemInfoList.0.quantity');
  });
});

test('creates, renames, clears and deletes lists, and rejects an outdated version', () => {
  const { ann, world } = createTestClients();
  const created = ann('POST v2/lists', { listName: 'Pharmacy' }).body as { listId: string };
  expect(created).toMatchObject({
    listName: 'Pharmacy',
    id: [created.listId],
    listType: 'LIST',
    listStatus: 'ACTIVE',
    version: 1,
  });
  const list = `v2/lists/${created.listId}`;

  const rename = { listAttributesToUpdate: [{ type: 'listName', value: 'Chemist' }] };
  expect(ann(`PUT ${list}?version=1`, rename).body).toMatchObject({ listName: 'Chemist', version: 2 });
  expect(ann(`DELETE ${list}?version=1`)).toEqual({ status: 400, body: errorBody('VersionMismatchException') });

  ann(`POST ${list}/items`, { items: [keyword('Plasters')] });
  expect(ann(`DELETE ${list}/clear`).body).toMatchObject({ listClearingJob: { listId: created.listId } });
  expect(itemNamed(world, 'Plasters')).toMatchObject({ completed: true, version: 2 });

  expect(ann(`DELETE ${list}?version=2`)).toEqual({ status: 200, body: '' });
  const { body } = ann('POST v2/lists/fetch', { listAttributesToAggregate: [{ type: 'listCategories' }] });
  expect(body).toMatchObject({
    listInfoList: [{ listId: ANNS_LIST, listType: 'SHOP', aggregatedAttributes: { totalActiveItemsCount: '0' } }],
  });
});

test.each([
  ['an unknown list', 'DELETE v2/lists/nowhere?version=1', undefined, 404, 'ListNotFoundException'],
  ['an unknown item', 'DELETE v2/lists/SHOP/items/none?version=1', undefined, 404, 'ItemNotFoundException'],
  ["another customer's list", 'POST v2/lists/A1SAM-shopping-list/items/fetch', {}, 403, 'AuthorizationException'],
  [
    'a list name that is already used',
    'POST v2/lists',
    { listName: 'Norra Shopping List' },
    400,
    'DuplicateListNameException',
  ],
  ['a body that is not JSON', 'POST v2/lists', '{', 400, 'InvalidInputException'],
  ['a write without a version', 'DELETE v2/lists/SHOP', undefined, 400, 'InvalidInputException'],
  ['an unknown kind of item', 'POST v2/lists/SHOP/items', { items: [{}] }, 400, 'InvalidInputException'],
])('rejects %s', (_, route, body, status, errorType) => {
  expect(createTestClients().ann(route, body)).toEqual({ status, body: errorBody(errorType) });
});

test('rejects an item of another list, and an expired token', () => {
  const { ann, world } = createTestClients('standard');
  const { itemId } = itemNamed(world, 'Plasters');
  const mismatch = { status: 400, body: errorBody('ListIdMismatchException') };
  expect(ann(`DELETE v2/lists/SHOP/items/${itemId}?version=1`)).toEqual(mismatch);
  const expired = ann('POST v2/lists/fetch', {}, { 'x-crv-access-token': 'old' });
  expect(expired).toEqual({ status: 401, body: errorBody('AuthenticationException') });
});
