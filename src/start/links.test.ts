import { expect, test } from 'vitest';
import { setStoreForInStoreView } from '~/actions/stores/chooseStore';
import { selectedStoreSelector } from '~/selectors/stores/selectedStore';
import { text } from '../../dev/services/http';
import { sam } from '../../dev/services/people';
import { ANNS_LIST } from '../../dev/services/testClients';
import { changeCustomerSilently, openPage, signIn, signOut } from '../../dev/testing/mainPage';
import { createTestApp, type TestApp } from '../../dev/testing/testApp';

const milk = 'app://list?action=addListItem&itemValues=Milk&itemTypes=itemName&source=s';
const open = () => createTestApp({ isOpen: false, flags: { isAddToListCTAEnabled: true } });
const namesOn = ({ world }: TestApp, listId: string) =>
  Object.values(world.lists[listId]?.items ?? {}).map(({ name }) => name);

test('follows a deep link only once, for the customer who opened it', async () => {
  const app = await open();
  changeCustomerSilently(app);
  openPage(app, undefined, milk);
  await app.time.pass(5_000);
  signIn(app, 'ann');
  await app.time.pass(5_000);
  expect(namesOn(app, ANNS_LIST)).toEqual(['Milk']);

  for (const name of ['sam', 'ann'] as const) {
    signOut(app);
    signIn(app, name);
    await app.time.pass(5_000);
  }
  expect([namesOn(app, `${sam.customerId}-shopping-list`), namesOn(app, ANNS_LIST)]).toEqual([[], ['Milk']]);
});

test('a deep link opened without a network is not followed for the next customer', async () => {
  const app = await open();
  app.setConditions('getpreferences', { isRequestLost: true }, 2);
  openPage(app, undefined, milk);
  await app.time.pass(30_000);
  signOut(app);
  signIn(app, 'sam');
  await app.time.pass(5_000);
  expect(namesOn(app, `${sam.customerId}-shopping-list`)).toEqual([]);
});

test('records a failing deep link, and opens the page as usual', async () => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  app.setConditions('getplacesbyids', { rejection: text('DependencyFailure', 500) });
  const page = openPage(app, undefined, 'app://list?placeId=P1');
  await app.time.pass(5_000);
  expect([page.isReady(), app.rows()]).toEqual([true, ['Milk']]);
  expect(app.sent('logevents')).toContainEqual(
    expect.objectContaining({ eventName: 'deep_link_failed_with_valid_link_failure' }),
  );
});

test('a link to a store that loads slowly hides the list for 5 s at most, and then selects the store', async () => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  app.setConditions('getplacesbyids', { responseDelayMs: 15_000 });
  const page = openPage(app, undefined, 'app://list?placeId=place-10102');
  await app.time.pass(6_000);
  expect([page.isReady(), app.rows()]).toEqual([true, ['Milk']]);
  await app.time.pass(15_000);
  expect(selectedStoreSelector(app.store.getState())?.name).toBe('Orchard Hill');
});

test('a store that the customer chooses while a link is loading takes precedence', async () => {
  const app = await createTestApp({ isOpen: false });
  app.setConditions('getplacesbyids', { responseDelayMs: 15_000 });
  openPage(app, undefined, 'app://list?placeId=place-10102');
  await app.time.pass(6_000);
  const request = app.services.storeService.getStoreInfo(['place-10101']);
  await app.time.pass(1_000);
  const [store] = await request;
  if (!store) throw new Error('The store is missing');
  await app.do(setStoreForInStoreView(store));
  await app.time.pass(15_000);
  expect(selectedStoreSelector(app.store.getState())?.name).toBe('Harborside');
});
