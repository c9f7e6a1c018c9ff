import { describe, expect, test } from 'vitest';
import { MetadataType } from '~/sdk/model/metadata';
import { ANNS_LIST, createTestClients, itemNamed } from '../testClients';

describe('items', () => {
  test('a new item gets an id, version 1 and its category', () => {
    const { ann } = createTestClients();
    expect(ann(`POST addlistitem/${ANNS_LIST}`, { value: 'Whole milk', listItemMetadata: [] })).toMatchObject({
      status: 200,
      body: {
        id: expect.any(String),
        listId: ANNS_LIST,
        value: 'Whole milk',
        completed: false,
        version: 1,
        categoryValue: 'Dairy',
        listItemMetadata: [{ type: MetadataType.ITEM_CATEGORY_METADATA, categoryValue: 'Dairy' }],
      },
    });
  });

  test('the last write wins: an update changes only the sent fields, and ignores the version', () => {
    const { ann, world, clock } = createTestClients();
    const note = { type: MetadataType.ITEM_IMPETUS_METADATA, metadataId: 'm1', identifier: 'p1' };
    const person = { type: MetadataType.ITEM_PERSON_INFO_V2_METADATA, personIdentifier: 'p1', formattedName: 'Ann' };
    ann(`POST addlistitem/${ANNS_LIST}`, { value: 'Milk', listItemMetadata: [note, person] });
    const { itemId: id } = itemNamed(world, 'Milk');

    clock.time += 1000;
    ann('PUT updatelistitem', { id, listId: ANNS_LIST, completed: true, quantity: 2, version: 1 });
    const { body } = ann('PUT updatelistitem', {
      id,
      listId: ANNS_LIST,
      value: 'Apples',
      listItemMetadata: [],
      version: 1,
    });

    expect(body).toMatchObject({ value: 'Apples', completed: true, quantity: 2, version: 3, categoryValue: 'Produce' });
    expect(body).toMatchObject({ createdDateTime: clock.time - 1000, updatedDateTime: clock.time });
    // Clients send back only entries with an id: a missing one was removed, but entries without an id stay.
    expect(itemNamed(world, 'Apples').metadata).toEqual([person]);
  });

  test('deletes an item, and rejects a second deletion', () => {
    const { ann, world } = createTestClients();
    ann(`POST addlistitem/${ANNS_LIST}`, { value: 'Milk' });
    const item = { id: itemNamed(world, 'Milk').itemId, listId: ANNS_LIST };
    expect(ann('DELETE deletelistitem', item)).toEqual({ status: 200, body: 'OK' });
    expect(ann('DELETE deletelistitem', item)).toEqual({ status: 400, body: 'InputFailure' });
    expect(ann(`GET getlistitems/${ANNS_LIST}`)).toMatchObject({ body: { listItems: [] } });
  });
});

test('creates, renames, archives and deletes lists', () => {
  const { ann } = createTestClients();
  const { body } = ann('POST createlist', { listId: 'offline1', listName: 'Pharmacy', version: 1 });
  expect(body).toMatchObject({ listInfo: { listName: 'Pharmacy', defaultList: false, listType: 'LIST', version: 1 } });
  const [, listId = ''] = Object.keys(ann('GET getlistitems').body as object);

  const renamed = ann('PUT updatelist', { listId, listName: 'Chemist', archivedList: true, version: 1 });
  expect(renamed.body).toMatchObject({ listInfo: { listId, listName: 'Chemist', archivedList: true, version: 2 } });
  ann('DELETE deletelist', { listId });
  expect(Object.keys(ann('GET getlistitems').body as object)).toEqual([ANNS_LIST]);
});

test.each([
  ['an unknown list', 'POST addlistitem/nowhere', { value: 'Milk' }],
  ['an inherited property in place of a list id', 'POST addlistitem/constructor', { value: 'Milk' }],
  ['an unknown item', 'PUT updatelistitem', { id: 'none', listId: ANNS_LIST, value: 'Milk' }],
  ['an item without a name', `POST addlistitem/${ANNS_LIST}`, { value: '' }],
  ['a body that is not JSON', `POST addlistitem/${ANNS_LIST}`, '{"value'],
  ['no body', 'PUT updatelistitem', undefined],
  ['a list name that is already used', 'POST createlist', { listName: 'Norra Shopping List' }],
  ["another customer's list", 'POST addlistitem/A1SAM-shopping-list', { value: 'Milk' }],
  ['an unknown operation', 'GET everything', undefined],
  ['a path with invalid percent-encoding', 'POST addlistitem/%E0%A4%A', { value: 'Milk' }],
])('rejects %s', (_, route, body) => {
  expect(createTestClients().ann(route, body)).toEqual({ status: 400, body: 'InputFailure' });
});

test.each([
  ['rejects a request without a token', '', 'GET getlistitems', 401],
  ['rejects an expired token', 'old', 'GET getlistitems', 401],
  ['rejects `getlistitems` from a signed-out customer', 'unauthenticated', 'GET getlistitems', 401],
  ['rejects `publishamplitude` from a signed-out customer', 'unauthenticated', 'POST publishamplitude', 401],
  ['accepts `logevents` from a signed-out customer', 'unauthenticated', 'POST logevents', 202],
])('%s', (_, token, route, status) => {
  const { ann } = createTestClients();
  expect(ann(route, {}, { 'x-crv-access-token': token }).status).toBe(status);
});
