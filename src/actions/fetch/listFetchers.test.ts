import { expect, test } from 'vitest';
import { onAddItemKeyword } from '~/actions/items/addItems';
import { onCreateList, onDeleteList } from '~/actions/lists/changeLists';
import { onSwitchList } from '~/actions/lists/switchList';
import { setCurrentListId } from '~/sdk/state/listActions';
import { text } from '../../../dev/services/http';
import { storeList } from '../../../dev/services/lists/lists';
import { ann } from '../../../dev/services/people';
import { ANNS_LIST } from '../../../dev/services/testClients';
import { openPage } from '../../../dev/testing/mainPage';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { onFetchAllItems } from './fetchAllItems';
import { listFetchers } from './listFetchers';

const v2 = { isListSdkV2Enabled: true };
const POLL_MS = 10_000;

function addList({ world, time }: TestApp, listId: string) {
  const at = { world, now: time.now, newId: () => listId };
  storeList(at, { listId, listName: listId, customerId: ann.customerId, isDefault: false });
}

const listIds = (app: TestApp) => [...app.state().list.allLists.keys()];

test.each([
  ['v1', {}],
  ['v2', v2],
])('opens the list into which the service has merged the current one, %s', async (_, flags) => {
  const app = await createTestApp({ flags });
  for (const listId of ['picnic', 'party']) addList(app, listId);
  await app.do(onFetchAllItems('Get_list_items'));
  await app.do(onSwitchList('picnic'));
  const { picnic: __, party = expect.fail(), ...others } = app.world.lists;
  app.world.lists = { ...others, party: { ...party, mergedListIds: ['picnic'] } };
  await app.do(listFetchers(app.state()).current('Foreground_poller_refresh'));
  expect(app.state().list.currentListId).toBe('party');
  expect(listIds(app)).toEqual([ANNS_LIST, 'party']);
});

async function openNewListOffline(listName: string) {
  const app = await createTestApp({ flags: v2, items: ['Milk'], isOpen: false });
  openPage(app);
  await app.time.pass(2_000);
  await app.connect(false);
  await app.do(onCreateList(listName, ann.customerId));
  await app.do(onSwitchList(listIds(app).at(-1) ?? ''));
  expect(app.rows()).toEqual([]);
  return app;
}

test('opens the default list if a new one is deleted offline, and keeps items added there', async () => {
  const app = await openNewListOffline('party');
  await app.do(onDeleteList(app.list()));
  await app.do(onAddItemKeyword('Tea', app.state().list.currentListId));
  expect(app.rows()).toEqual(['Milk', 'Tea']);
  await app.connect(true);
  await app.time.pass(POLL_MS);
  expect(app.rows()).toEqual(['Milk', 'Tea']);
});

test('opens the default list if another phone has taken the name of a new one, and finds that list', async () => {
  const app = await openNewListOffline('party');
  addList(app, 'party');
  await app.connect(true);
  expect(app.rows()).toEqual(['Milk']);
  await app.time.pass(POLL_MS);
  expect(listIds(app)).toEqual([ANNS_LIST, 'party']);
});

test('opens the default list if the stored id belongs to no list', async () => {
  const before = await createTestApp({ flags: v2, items: ['Milk'] });
  await before.do(setCurrentListId('offline-party'));
  const app = await createTestApp({ flags: v2, items: ['Milk'], storage: before.storage, isOpen: false });
  openPage(app);
  await app.time.pass(POLL_MS + 1_000);
  expect(app.rows()).toEqual(['Milk']);
});

test.each<[string, (app: TestApp) => unknown]>([
  ['offline', (app) => app.connect(false)],
  ['while one operation always fails', (app) => app.setConditions('v2/lists/fetch', { rejection: text('', 500) }, 100)],
  ['with bad reception', (app) => app.setConditions('v2/lists/fetch', { isRequestLost: true }, 2)],
])('finds a new list from another phone even if the app has started %s', async (_, disturb) => {
  const before = await createTestApp({ flags: v2 });
  await before.time.pass(1_000);
  const app = await createTestApp({ flags: v2, storage: before.storage, isOpen: false });
  addList(app, 'party');
  await disturb(app);
  openPage(app);
  await app.time.pass(5_000);
  expect(listIds(app)).toEqual([ANNS_LIST]);
  await app.connect(true);
  await app.time.pass(POLL_MS);
  expect(listIds(app)).toEqual([ANNS_LIST, 'party']);
});

test('repeats a failed read of all lists once for each poll, without a message', async () => {
  const app = await createTestApp({ flags: v2, isOpen: false });
  for (const route of ['v2/lists/fetch', 'getlistitems']) app.setConditions(route, { rejection: text('', 500) }, 100);
  openPage(app);
  await app.time.pass(5_000);
  const messages = app.banners.length;
  app.clearRequests();
  await app.time.pass(6 * POLL_MS);
  expect(app.sent('items/fetch')).toHaveLength(6);
  expect(app.sent(/lists\/fetch|getlistitems/)).toHaveLength(6);
  expect(app.banners).toHaveLength(messages);
});
