import { describe, expect, test } from 'vitest';
import { ann, sam } from '../../../dev/services/people';
import { ANNS_LIST } from '../../../dev/services/testClients';
import { createSdkDevice } from '../../../dev/testing/sdkDevice';
import type { Fetch } from '../http/fetch';
import { createTempNewListItem } from '../model/temporaryRecords';
import { HOSTS } from './hosts';

const respondingWith = (body: unknown): { fetch: Fetch } => ({
  fetch: async () => new Response(JSON.stringify(body), { headers: { 'Content-Type': 'application/json' } }),
});

describe('the v1 API', () => {
  test('adds, updates, reads and deletes an item', async () => {
    const { tools } = createSdkDevice();
    const counter = tools.kova.start('op');
    const service = await tools.services.v1();

    const milk = await service.addListItem('Milk', ANNS_LIST, counter, []);
    expect(milk).toMatchObject({ value: 'Milk', listId: ANNS_LIST, mergedListId: ANNS_LIST, completed: false });
    const changed = await service.updateListItem({ ...milk, completed: true, note: 'fresh' }, counter);
    expect(changed).toMatchObject({ id: milk.id, completed: true, note: 'fresh' });
    const list = await service.getListItemsById(ANNS_LIST, counter, undefined, { isSharedList: false });
    expect(list.listItems).toContainEqual(changed);
    await service.deleteListItem(changed, counter);
    const lists = await service.getListItems(counter);
    expect(lists.get(ANNS_LIST)?.listItems.some(({ id }) => id === milk.id)).toBe(false);
  });

  test('creates, renames and deletes a list', async () => {
    const { tools } = createSdkDevice();
    const counter = tools.kova.start('op');
    const service = await tools.services.v1();
    const info = { listId: 'offline1', listOfListIds: [], listName: 'Party', defaultList: false, listType: '' };
    const { listInfo } = await service.createList(
      { ...info, archivedList: false, customerId: '', version: 1 },
      counter,
    );
    expect(listInfo).toMatchObject({ listName: 'Party', listType: 'LIST' });
    const renamed = await service.updateList({ ...listInfo, listName: 'Feast' }, counter);
    expect(renamed.listInfo).toMatchObject({ listId: listInfo.listId, listName: 'Feast' });
    await service.deleteList(listInfo, counter);
    expect((await service.getListItems(counter)).has(listInfo.listId)).toBe(false);
  });

  test('skips an unreadable item, and rejects an unreadable response', async () => {
    const sound = { id: 'i1', value: 'Eggs' };
    const listItems = [{ value: 'no id' }, null, sound];
    const good = createSdkDevice(respondingWith({ L1: { listInfo: { listId: 'L1' }, listItems }, L2: 7 })).tools;
    const lists = await (await good.services.v1()).getListItems(good.kova.start('op'));
    expect([...lists.keys()]).toEqual(['L1']);
    expect(lists.get('L1')).toMatchObject({
      listMetadata: [],
      listItems: [{ ...sound, mergedListId: 'L1', version: 1 }],
    });

    // Read as an empty result, it would remove all lists from the screen.
    const portal = createSdkDevice(respondingWith({ login: 'https://hotel.example' })).tools;
    await expect((await portal.services.v1()).getListItems(portal.kova.start('op'))).rejects.toThrow('UnknownFailure');
  });

  test('an update sends only metadata entries that have an id', async () => {
    const { tools, sent } = createSdkDevice(respondingWith({ id: 'i1', listId: 'L1', value: 'Eggs' }));
    const numbered = { type: 'x', metadataId: 'm1' };
    const item = {
      ...createTempNewListItem(tools, 'Eggs', 'L1'),
      listItemMetadata: [numbered, { type: 'x' }] as never,
    };
    await (await tools.services.v1()).updateListItem(item, tools.kova.start('op'));
    expect(JSON.parse(sent[0]?.body ?? '')).toMatchObject({ value: 'Eggs', listItemMetadata: [numbered] });
    expect(item.listItemMetadata).toHaveLength(2);
  });
});

describe('the v2 API', () => {
  test('creates a list, and creates, updates, reads and deletes its item', async () => {
    const { tools } = createSdkDevice();
    const counter = tools.kova.start('op');
    const service = await tools.services.v2();

    const list = await service.createList({ listName: 'Party' }, counter);
    const request = { items: [{ itemType: 'KEYWORD', itemName: 'Crisps' } as const] };
    const { itemInfoList, failures } = await service.createListItemBatch(request, list.listId, counter);
    expect([itemInfoList, failures]).toMatchObject([[{ itemName: 'Crisps', itemStatus: 'ACTIVE' }], []]);
    const [item] = itemInfoList;
    if (!item) throw new Error('No item was created');
    const done = { itemAttributesToUpdate: [{ type: 'itemStatus', value: 'COMPLETE' } as const] };
    const changed = await service.updateListItem(done, list.listId, item.itemId, item.version, counter);
    expect(changed).toMatchObject({ itemStatus: 'COMPLETE', version: item.version + 1 });
    const stale = service.updateListItem(done, list.listId, item.itemId, item.version, counter);
    await expect(stale).rejects.toThrow('VersionMismatchException');
    expect((await service.getListItems(list.listId, counter)).itemInfoList).toMatchObject([{ itemId: item.itemId }]);
    await service.deleteListItem(list.listId, item.itemId, changed.version, counter);

    const { listInfoList = [] } = await service.getLists(counter);
    const found = listInfoList.find(({ listId }) => listId === list.listId);
    expect(found).toMatchObject({ listName: 'Party' });
  });

  test('a list update sends its version and only the changed fields', async () => {
    const { tools, sent } = createSdkDevice(respondingWith({ listId: 'L1' }));
    const info = { listId: 'L1', listName: 'Feast', version: 4 } as never;
    await (await tools.services.v2()).updateList(info, tools.kova.start('op'));
    expect(sent[0]?.url).toMatch(/\/api\/v2\/lists\/L1\?version=4$/);
    expect(JSON.parse(sent[0]?.body ?? '')).toEqual({ listAttributesToUpdate: [{ type: 'listName', value: 'Feast' }] });
  });
});

describe('every request', () => {
  test('describes the client, in ASCII only', async () => {
    const { tools, sent } = createSdkDevice(respondingWith({}));
    const context = { storeInformation: { storeId: '7', storeIdType: 'GVM' } };
    await (await tools.services.v1()).getLists(undefined, tools.kova.start('op'), context);
    const { headers = {}, body, url } = sent[0] ?? {};
    expect(url).toBe(`${HOSTS.US.production}/norrashoppinglists/api/getlists`);
    expect(body).toBeUndefined();
    expect(headers).toMatchObject({
      Accept: 'application/json',
      'Content-Type': 'application/json',
      'x-crv-trivexs': '',
      'x-crv-access-token': ann.accessToken,
      'x-crvn-ns-context': JSON.stringify(context),
    });
    const metadata = headers['x-crvn-ns-metadata'] ?? '';
    expect(metadata).toMatch(/^[ -~]*$/);
    expect(JSON.parse(metadata)).toEqual({
      requestType: 'GVM',
      applicationName: 'Gvm',
      applicationVersion: '7.1',
      zentryVersion: '4.2',
      rnVersion: '0.86',
      osName: 'android',
      osVersion: '15',
      appId: 'install-1',
      bundleVersion: '1.4.0',
      isBeta: false,
      localeInfo: { marketplaceId: 'US', localeId: 'en_US', marketplaceObfuscatedId: 'MKT1' },
      deviceInfo: { model: 'Café 5', manufacturer: 'Orbo' },
      stage: 'Prod',
      isTest: false,
    });
  });

  test('encodes ids, and rejects those that would change the path', async () => {
    const { tools, sent } = createSdkDevice(respondingWith({ listInfo: { listId: 'L' } }));
    const service = await tools.services.v1();
    await service.getListItemsById('../deletelist?x=1#', tools.kova.start('op'));
    expect(sent[0]?.url).toMatch(/\/api\/getlistitems\/\.\.%2Fdeletelist%3Fx%3D1%23$/);
    for (const id of ['..', '.', '']) {
      await expect(service.getListItemsById(id, tools.kova.start('op'))).rejects.toThrow('InputFailure');
    }
    expect(sent).toHaveLength(1);
  });

  test('for a shared list sends the share id instead of the access token', async () => {
    const { tools, sent } = createSdkDevice(respondingWith({ listInfo: { listId: 'L' } }));
    await (await tools.services.forSharing('share-1')).getListItemsById('L', tools.kova.start('op'));
    await (await tools.services.v1()).getListItemsById('L', tools.kova.start('op'));
    expect(sent.map(({ headers }) => [headers['x-crv-access-token'], headers['x-crv-shareid-token']])).toEqual([
      ['unauthenticated', 'share-1'],
      [ann.accessToken, undefined],
    ]);
  });

  test('fails if another customer has signed in since the client was created', async () => {
    const device = createSdkDevice();
    const { tools } = device;
    device.owner = ann.directedId;
    const annsClient = await tools.services.v1();
    device.signedIn = device.owner = sam.directedId;
    const late = annsClient.addListItem('Milk', ANNS_LIST, tools.kova.start('op'), []);
    await expect(late).rejects.toThrow('AuthenticationFailure');
    expect(device.sent).toEqual([]);
  });
});
