import { expect, test } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { currentListIdSelector } from '~/sdk/state/list';
import { ingressIntentSelector, qvxMarketingIngressTypeSelector } from '~/state/uiState';
import { storeList } from '../../../dev/services/lists/lists';
import { ann } from '../../../dev/services/people';
import { places } from '../../../dev/services/places';
import { ANNS_LIST } from '../../../dev/services/testClients';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { handleDeeplink } from './handleDeeplink';

const flags = { isAddToListCTAEnabled: true, isAddToListScanFromRecipeEnabled: true };

/** Ann has a second list, which is open, and a third, which this device doesn't know yet. */
async function startAppWithLists() {
  const app = await createTestApp({ flags, items: ['Eggs'] });
  addList(app, 'party');
  await app.do(onFetchAllItems('Get_list_items'));
  await app.do(onSwitchList('party'));
  addList(app, 'new');
  app.clearRequests();
  return app;
}

function addList({ world, time }: TestApp, listId: string) {
  const at = { world, now: time.now, newId: () => `${listId}-id` };
  storeList(at, { listId, listName: listId, customerId: ann.customerId, isDefault: false });
}

const eventsOf = (app: TestApp) => app.sent('logevents').map((body): string => Object(body).eventName);
const namesOf = ({ world }: TestApp) => Object.values(world.lists[ANNS_LIST]?.items ?? {}).map(({ name }) => name);

test.each([
  ['one item', 'itemValues=Milk&itemTypes=itemName', ['Milk'], undefined],
  ['two items', 'itemValues=Milk&itemValues=Rice&itemTypes=itemName&itemTypes=itemName', ['Milk', 'Rice'], undefined],
  ['an unknown type', 'itemValues=Milk&itemValues=B1&itemTypes=itemName&itemTypes=csin', ['Milk'], 'Add_item_failure'],
  ['two values with one type', 'itemValues=Milk&itemValues=Rice&itemTypes=itemName', [], 'Add_item_failure'],
])('adds the items of a link to the default list, and opens it: %s', async (_, query, added, event) => {
  const app = await startAppWithLists();
  const result = await app.do(handleDeeplink(`app://list?action=addListItem&${query}&source=s`));
  expect(result).toEqual({ shouldFetchListItems: true });
  expect(namesOf(app)).toEqual(['Eggs', ...added]);
  expect(currentListIdSelector(app.state())).toBe(ANNS_LIST);
  expect(eventsOf(app).find((name) => name === 'Add_item_failure')).toBe(event);
});

test("a recipe's QR code adds its items and re-fetches the list", async () => {
  const app = await startAppWithLists();
  const query = 'action=addListItemFromRecipe&itemValues=Milk&itemTypes=itemName&source=Scan_recipe&placeId=P1';
  expect(await app.do(handleDeeplink(`app://list?${query}`))).toEqual({ shouldFetchListItems: false });
  expect(app.rows()).toEqual(['Eggs', 'Milk']);
  expect(app.counted('Ingress_from_qr_code')).toBe(1);
});

test.each([
  [ANNS_LIST, ANNS_LIST, 'Deep_link_custom_list_async'],
  ['new', 'new', 'Deep_link_custom_list_sync'],
  ['gone', 'party', undefined],
])('a link to the list "%s" opens %s after a single fetch', async (listId, opened, event) => {
  const app = await startAppWithLists();
  const url = `app://list?listId=${listId}&ingressIntent=SHOW_ADD_ITEM_VIEW`;
  expect(await app.do(handleDeeplink(url))).toEqual({ shouldFetchListItems: false });
  await app.time.pass(5_000);
  expect(currentListIdSelector(app.state())).toBe(opened);
  expect(app.requests.filter(({ path }) => path.endsWith('getlistitems'))).toHaveLength(1);
  expect(eventsOf(app).find((name) => name.startsWith('Deep_link'))).toBe(event);
  expect(ingressIntentSelector(app.state())).toBe('SHOW_ADD_ITEM_VIEW');
});

test('a link selects its store, and changes nothing if the store is unknown', async () => {
  const app = await startAppWithLists();
  const [{ id, name } = { id: '', name: '' }] = places;
  expect(await app.do(handleDeeplink(`app://list?placeId=${id}`))).toEqual({ shouldFetchListItems: false });
  expect(app.state().store.ingresses.at(-1)).toMatchObject({ type: 'DeepLink', store: { name } });
  expect(await app.do(handleDeeplink('app://list?placeId=nowhere'))).toEqual({ shouldFetchListItems: true });
});

test.each([
  ['marketing', 'GENERAL'],
  ['marketing-DP', 'DP'],
  ['marketing-XY', undefined],
  ['marketingGW', undefined],
])('a link with the source "%s" requests the sharing sheet for %s', async (source, ingress) => {
  const app = await createTestApp({ isOpen: false });
  await app.do(handleDeeplink(`app://list?action=share-action&source=${source}`));
  expect(qvxMarketingIngressTypeSelector(app.state())).toBe(ingress);
});

test('ignores links to disabled features', async () => {
  const app = await createTestApp({ items: ['Eggs'] });
  const items = 'itemValues=Milk&itemTypes=itemName&source=s';
  for (const query of [
    `action=addListItem&${items}`,
    `action=addListItemFromRecipe&${items}&placeId=P1`,
    'shareid=S1',
    '',
  ]) {
    expect(await app.do(handleDeeplink(`app://list?${query}`))).toEqual({ shouldFetchListItems: true });
  }
  expect(app.requests.filter(({ path }) => !/log|publish/.test(path))).toEqual([]);
});
