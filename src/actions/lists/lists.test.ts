import { expect, test } from 'vitest';
import { onFetchAllItems, onFetchAllItemsOverridePoller } from '~/actions/fetch/fetchAllItems';
import { onFetchListItemsV2 } from '~/actions/fetch/fetchListItems';
import type { AppThunk } from '~/actions/thunk';
import type { IFullList } from '~/sdk/model/lists';
import { corvaneListsSelector } from '~/state/corvaneList';
import { json, text } from '../../../dev/services/http';
import { addItem } from '../../../dev/services/lists/items';
import { storeList } from '../../../dev/services/lists/lists';
import { ann, sam } from '../../../dev/services/people';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { onClearList, onCreateList, onDeleteList, onUpdateList } from './changeLists';
import { onSwitchList } from './switchList';
import { onFetchCorvaneLists } from './wishLists';

const v2 = { isListSdkV2Enabled: true };

/** Ann's picnic, or one of Sam's that she has joined. */
function addPicnic(app: TestApp, owner = ann) {
  const at = { world: app.world, now: app.time.now, newId: () => 'picnic-id' };
  const list = storeList(at, { listId: 'picnic', listName: 'Picnic', customerId: owner.customerId, isDefault: false });
  addItem(at, list, { name: 'Cups', itemType: 'KEYWORD' });
  if (owner !== ann) list.collaboratorIds = [ann.customerId];
}

const renamed = (list: IFullList) => ({ ...list, listInfo: { ...list.listInfo, listName: 'Sunday' } });
const names = (app: TestApp) => [...app.state().list.allLists.values()].map(({ listInfo }) => listInfo.listName);

test.each([
  [
    'creates',
    () => onCreateList('Sunday', ann.customerId),
    ['Norra Shopping List', 'Picnic', 'Sunday'],
    'POST v2/lists',
  ],
  ['renames', (list) => onUpdateList(renamed(list), list), ['Norra Shopping List', 'Sunday'], 'PUT v2/lists/*'],
  ['clears', (list) => onClearList(list, ann.customerId), ['Norra Shopping List', 'Picnic'], 'DELETE v2/lists/*/clear'],
  ['deletes', (list) => onDeleteList(list), ['Norra Shopping List'], 'DELETE v2/lists/*'],
] satisfies [string, (list: IFullList) => AppThunk<unknown>, string[], string][])(
  '%s a list through the v2 API, and does nothing without it',
  async (_, change, after, write) => {
    for (const flags of [v2, {}]) {
      const app = await createTestApp({ flags });
      addPicnic(app);
      await app.do(flags === v2 ? onFetchListItemsV2('Get_list_items') : onFetchAllItems('Get_list_items'));
      const picnic = app.state().list.allLists.get('picnic');
      if (!picnic) throw new Error('Ann does not see her picnic');
      await app.do(change(picnic));
      expect(names(app)).toEqual(flags === v2 ? after : ['Norra Shopping List', 'Picnic']);
      expect(app.writes()).toEqual(flags === v2 ? [write] : []);
    }
  },
);

test.each([
  ["the customer's own list", ann, undefined],
  ["another customer's list", sam, 'COLLABORATOR'],
])("opening %s records the customer's role, and fetches nothing through the v1 API", async (_, owner, actorRole) => {
  const app = await createTestApp({ flags: { isPermanentSharingDeepLinkEnabledSelector: true } });
  addPicnic(app, owner);
  await app.do(onFetchAllItems('Get_list_items'));
  app.clearRequests();
  await app.do(onSwitchList('picnic'));
  expect(app.rows()).toEqual(['Cups']);
  expect(app.requests.map(({ path }) => path.split('/').at(-1))).toEqual(['logevents']);
  const [event] = app.sent('logevents');
  expect(event).toMatchObject({
    eventName: 'Switch_list_success',
    listId: 'picnic',
    ownerCustomerId: owner.customerId,
  });
  expect(event).toHaveProperty('actorRole', actorRole ?? '');
});

test('keeps a joined list after pull-to-refresh', async () => {
  const app = await createTestApp({ flags: { isPermanentSharingDeepLinkEnabledSelector: true } });
  addPicnic(app, sam);
  await app.do(onFetchAllItems('Get_list_items'));
  await app.do(onFetchAllItemsOverridePoller());
  expect(names(app)).toEqual(['Norra Shopping List', 'Picnic']);
});

test.each([
  ['is an error', text('DependencyFailure', 500), 'DependencyFailure'],
  ['contains no lists', json({}), 'Unknown_error'],
])('keeps the stored wish lists, without a message, if the response %s', async (_, rejection, failureEventReason) => {
  const app = await createTestApp();
  await app.do(onFetchCorvaneLists());
  app.setConditions('getlistinfos', { rejection });
  await app.do(onFetchCorvaneLists());
  expect(corvaneListsSelector(app.state())).toEqual([{ listId: 'Ann-wishes', listName: 'Wish List' }]);
  expect(app.sent('logevents')).toMatchObject([
    { eventName: 'Fetch_corvane_lists_success' },
    { eventName: 'Fetch_corvane_lists_failure', failureEventReason },
  ]);
  expect(app.banners).toEqual([]);
});
