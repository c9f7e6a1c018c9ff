import { expect, test, vi } from 'vitest';
import { onAddItemKeyword } from '~/actions/items/addItems';
import { onCompleteOrRestore } from '~/actions/items/changeItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { isUserSignedIn } from '~/actions/signIn/signIn';
import { ListStatus } from '~/sdk/model/enumerations';
import { readStore } from '~/sdk/model/readStore';
import { setCurrentListId } from '~/sdk/state/listActions';
import { getDisplayedListName } from '~/selectors/listNames';
import { userSignedOut } from '~/state/auth';
import { setStoreForInStoreViewSuccess } from '~/state/stores/storeChoice';
import { json, text } from '../../../dev/services/http';
import { addItem } from '../../../dev/services/lists/items';
import { storeList } from '../../../dev/services/lists/lists';
import { ann, sam } from '../../../dev/services/people';
import { ANNS_LIST } from '../../../dev/services/testClients';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { onFetchAllItems, onFetchAllItemsOverridePoller } from './fetchAllItems';
import { onFetchItemsByListIdV2, onFetchListItemsV2 } from './fetchListItems';
import { onStartPollingEvents, onStopPollingEvents } from './poller';

const v2 = { isListSdkV2Enabled: true };
const READ = /getlistitems|items\/fetch/;
const PROBLEM = 'There was a problem with your request. Please try again later.';
const reads = (app: TestApp) => app.requests.filter(({ path }) => READ.test(path)).length;

test.each([
  ['v1', {}],
  ['v2', v2],
])('polls every ten seconds while online, %s', async (_, flags) => {
  const app = await createTestApp({ flags });
  const countOver = async (milliseconds: number) => {
    app.clearRequests();
    await app.time.pass(milliseconds);
    return reads(app);
  };
  // Starting it again must not add a second poller.
  for (let shown = 0; shown < 3; shown++) app.store.dispatch(onStartPollingEvents());
  expect(await countOver(9_900)).toBe(0);
  expect(await countOver(200)).toBe(1);
  expect(await countOver(30_000)).toBe(3);

  await app.connect(false);
  expect(app.state().subscriptions.itemPoller).toBeUndefined();
  app.store.dispatch(onStartPollingEvents());
  expect(await countOver(60_000)).toBe(0);
  await app.connect(true);
  expect(await countOver(30_000)).toBe(3);

  app.store.dispatch(onStopPollingEvents());
  app.store.dispatch(onStopPollingEvents());
  expect(await countOver(60_000)).toBe(0);
});

test.each([
  ['v1', {}],
  ['v2', v2],
])('sends the selected store with each read, to get its aisles, %s', async (_, flags) => {
  const inStore = { isInStoreEnabled: true, isFastPathFeatureSupported: true };
  const app = await createTestApp({ flags: { ...flags, ...inStore } });
  app.store.dispatch(setStoreForInStoreViewSuccess(readStore(app.world.places['place-10101']) ?? expect.fail(), 1));
  app.store.dispatch(onStartPollingEvents());
  await app.time.pass(10_500);
  const contexts = app.requests
    .filter(({ path }) => READ.test(path))
    .map(({ headers }) => headers['x-crvn-ns-context']);
  expect(contexts.map((context = '{}') => JSON.parse(context))).toEqual([
    {
      storeInformation: expect.objectContaining({ storeId: '10101' }),
      lorunAppId: 'lorun-1',
      eTagContext: { lists: [] },
    },
  ]);
});

test('does not repeat a dropped read of all lists once another one has succeeded', async () => {
  const app = await createTestApp({ isOpen: false });
  await app.do(isUserSignedIn());
  app.clearRequests();
  for (let count = 0; count < 2; count++) app.store.dispatch(onFetchAllItems('Get_list_items')).catch(expect.fail);
  await app.time.pass(2_000);
  expect(reads(app)).toBe(1);
});

test('skips polling while a forced fetch is pending', async () => {
  const app = await createTestApp();
  app.store.dispatch(onStartPollingEvents());
  await app.time.pass(9_000);
  app.setConditions('getlistitems', { requestDelayMs: 3_000 });
  const fetching = app.store.dispatch(onFetchAllItemsOverridePoller());
  await app.time.pass(4_000);
  expect(await fetching).toEqual({ status: ListStatus.Success });
  expect(reads(app)).toBe(1);
  await app.time.pass(10_000);
  expect(reads(app)).toBe(2);
});

test.each([
  ['v1 shows no message', {}, 'getlistitems', text('UnknownFailure', 500), 0],
  [
    'v2 shows a message each time',
    v2,
    'items/fetch',
    json({ errorType: 'InternalServerException', errorMessage: 'no' }, 500),
    2,
  ],
])('after a failed poll, %s', async (_, flags, route, rejection, banners) => {
  const app = await createTestApp({ flags });
  app.store.dispatch(onStartPollingEvents());
  app.setConditions(route, { rejection }, 2);
  await app.time.pass(31_000);
  expect(app.banners).toEqual(Array(banners).fill(PROBLEM));
});

test.each([
  ['success', () => {}, { status: ListStatus.Success }, []],
  ['signed out', (app) => app.store.dispatch(userSignedOut()), { status: ListStatus.ActionSkipped }, []],
  ['offline', (app) => app.connect(false), { status: ListStatus.Offline, error: new Error('NetworkFailure') }, []],
  [
    'no response',
    (app) => app.setConditions('getlistitems', { isRequestLost: true }, 2),
    { status: ListStatus.Offline, error: new Error('NetworkFailure') },
    [],
  ],
  [
    'rejected',
    (app) => app.setConditions('getlistitems', { rejection: text('DependencyFailure', 500) }),
    { status: ListStatus.Failure, error: new Error('UnknownFailure') },
    [PROBLEM],
  ],
] satisfies [string, (app: TestApp) => unknown, object, string[]][])(
  'a forced fetch resolves to its outcome: %s',
  async (_, prepare, outcome, banners) => {
    const app = await createTestApp();
    await prepare(app);
    const callback = vi.fn();
    expect(await app.do(onFetchAllItemsOverridePoller(true, callback))).toEqual(outcome);
    expect(callback).toHaveBeenCalledExactlyOnceWith(outcome);
    expect(app.banners).toEqual(banners);
    expect(app.state().network.pendingItemReqCount).toBe(0);
  },
);

test('renews an expired access token without a message', async () => {
  const app = await createTestApp();
  app.setConditions('getlistitems', { rejection: text('AuthenticationFailure', 401) });
  await app.do(onFetchAllItems('Pull_to_refresh'));
  expect(app.banners).toEqual([]);
  expect(app.state().auth.signInStatus).toBe('SignedIn');
});

const addList = (app: TestApp, listId: string, customerId = ann.customerId) => {
  const at = { world: app.world, now: app.time.now, newId: () => `${listId}-id` };
  return storeList(at, { listId, listName: listId, customerId, isDefault: false });
};

test('reads the current list first, then the other stored lists', async () => {
  const app = await createTestApp({ flags: v2 });
  for (const listId of ['picnic', 'pharmacy']) addList(app, listId);
  await app.do(onFetchListItemsV2('Get_list_items'));
  app.clearRequests();
  await app.do(onFetchListItemsV2('Get_list_items'));
  const lists = app.requests.flatMap(({ path }) => /([^/]*)\/items\/fetch/.exec(path)?.[1] ?? []);
  expect(lists).toEqual(['A1ANN-shopping-list', 'picnic', 'pharmacy']);
});

test('keeps all pages of a long list after a start, also offline', async () => {
  const names = Array.from({ length: 60 }, (_, index) => `Item ${index}`);
  const app = await createTestApp({ flags: v2, items: names });
  await app.do(onFetchItemsByListIdV2('Foreground_poller_refresh', undefined, { getAll: true }));
  await app.do(onFetchListItemsV2('Get_list_items'));
  await app.connect(false);
  expect(app.rows()).toHaveLength(60);
});

test("shows the owner's name for a list that the customer has joined on another phone", async () => {
  const app = await createTestApp({ flags: { ...v2, isPermanentSharingDeepLinkEnabledSelector: true }, isOpen: false });
  addList(app, 'picnic', sam.customerId).collaboratorIds = [ann.customerId];
  await app.do(isUserSignedIn());
  await app.do(onFetchListItemsV2('Get_list_items'));
  const names = [...app.state().list.allLists.values()].map(({ listInfo }) => getDisplayedListName(listInfo));
  expect(names).toEqual(['Shopping List', "Sam's picnic"]);
});

test.each([
  ['v1', {}, true],
  ['v2', v2, true],
  ['v1, offline', {}, false],
  ['v2, offline', v2, false],
])('opens the default list if a customer adds to a list that is gone, %s', async (_, flags, isOnline) => {
  const app = await createTestApp({ flags });
  addList(app, 'picnic');
  await app.do(onFetchAllItems('Get_list_items'));
  await app.do(onSwitchList('picnic'));
  if (!isOnline) await app.connect(false);
  delete app.world.lists.picnic;
  for (const name of ['Milk', 'Eggs', 'Tea']) await app.do(onAddItemKeyword(name, 'picnic'));
  if (!isOnline) await app.connect(true);
  expect(app.banners).toEqual([PROBLEM, PROBLEM, PROBLEM]);
  // Only the first of them makes the app read all lists.
  expect(reads(app)).toBeLessThan(4);
  expect([...app.state().list.allLists.keys()]).toEqual([ANNS_LIST]);
  await app.do(onAddItemKeyword('Milk', app.state().list.currentListId));
  expect(app.rows()).toEqual(['Milk']);
});

test('a late response does not switch back to the previous list', async () => {
  const app = await createTestApp({ flags: v2 });
  for (const listId of ['picnic', 'pharmacy']) addList(app, listId);
  await app.do(onFetchListItemsV2('Get_list_items'));
  app.setConditions('picnic/items/fetch', { responseDelayMs: 3_000 });
  void app.store.dispatch(onSwitchList('picnic'));
  await app.time.pass(500);
  await app.do(onSwitchList('pharmacy'));
  await app.time.pass(5_000);
  expect(app.state().list.currentListId).toBe('pharmacy');
  expect(app.sent('logevents')).toContainEqual(
    expect.objectContaining({ eventName: 'Switch_list_success', listId: 'pharmacy', ownerCustomerId: ann.customerId }),
  );
});

test('sends no read if there is no current list', async () => {
  const app = await createTestApp({ flags: v2 });
  app.store.dispatch(setCurrentListId(''));
  await app.do(onFetchItemsByListIdV2('Get_list_items'));
  expect(reads(app)).toBe(0);
});

test("marks others' items as new, even if a change made offline is sent first", async () => {
  const app = await createTestApp({ items: ['Milk'] });
  await app.do(onFetchAllItems('Get_list_items'));
  await app.connect(false);
  await app.do(onCompleteOrRestore(app.item('Milk'), 0));
  const list = app.world.lists[ANNS_LIST] ?? expect.fail();
  addItem({ now: app.time.now, newId: () => 'eggs' }, list, { name: 'Eggs', itemType: 'KEYWORD' });
  await app.connect(true);
  await app.do(onFetchAllItems('Get_list_items'));
  expect([app.item('Eggs').updateSource, app.item('Milk').updateSource]).toEqual(['REMOTE', undefined]);
});
