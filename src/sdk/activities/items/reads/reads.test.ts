import { expect, test } from 'vitest';
import { json } from '../../../../../dev/services/http';
import { addItem } from '../../../../../dev/services/lists/items';
import { ann } from '../../../../../dev/services/people';
import { add } from '../../../../../dev/simulation/changes';
import { createTestPhone, type TestPhone } from '../../../../../dev/testing/testPhone';

const annsList = ({ services }: TestPhone) => {
  const list = Object.values(services.world.lists).find(({ customerId }) => customerId === ann.customerId);
  if (!list) throw new Error('Ann has no list');
  return list;
};
const pagesRead = (phone: TestPhone) => phone.requests.filter(({ path }) => path.endsWith('/fetch')).length;
const readAll = (phone: TestPhone) =>
  phone.do(() => phone.listSdk.getAllListItemsByIdV2(annsList(phone).listId, 'Get_list_items', true));

test('reads all pages of a long list in order', async () => {
  const phone = await createTestPhone({ service: 'v2' });
  const names = Array.from({ length: 250 }, (_, index) => `Item ${index}`);
  const service = { ...phone.services.dependencies, now: phone.time.now };
  for (const name of names) addItem(service, annsList(phone), { name, itemType: 'KEYWORD' });
  await readAll(phone);
  expect(pagesRead(phone)).toBe(3);
  expect(phone.rows()).toEqual(names);
  expect(phone.list().nextToken).toBeUndefined();
});

test('stops reading if the service returns the same token twice', async () => {
  const phone = await createTestPhone({ service: 'v2' });
  const listInfo = {
    listId: annsList(phone).listId,
    listName: 'Groceries',
    listType: 'SHOP',
    customerId: 'c',
    version: 1,
  };
  const page = { rejection: json({ listInfo, itemInfoList: [], nextToken: 'again' }) };
  phone.conditions.push(page, page, page, page);
  await readAll(phone);
  expect(pagesRead(phone)).toBe(2);
});

test('reads a further page only if it starts where the cached ones end', async () => {
  const phone = await createTestPhone({ service: 'v2', items: ['Milk', 'Eggs', 'Tea'] });
  // Drop the cached list: reading its first page again would not change `nextToken`.
  phone.store.dispatch({ type: 'RESET_STORE' });
  const { getPaginatedListItemsByIdV2: read } = phone.listSdk;
  const pageOf = (body: { nextToken?: string | undefined }) =>
    phone.do(() => read(annsList(phone).listId, 'Get_list_items', true, null, null, null, null, body, { limit: 2 }));
  await pageOf({});
  const { nextToken } = phone.list();
  phone.requests.length = 0;
  expect(await pageOf({ nextToken: 'elsewhere' })).toBeUndefined();
  expect(pagesRead(phone)).toBe(0);
  await pageOf({ nextToken });
  expect(phone.rows()).toEqual(['Milk', 'Eggs', 'Tea']);
});

test('ignores a read of all lists that a change has overtaken', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  phone.conditions.push({ responseDelayMs: 5_000 });
  const reading = phone.listSdk.getAllListItemsAsync('Get_list_items').catch((error: unknown) => error);
  await phone.time.pass(1_000);
  await phone.do(add('Tea'));
  expect(await reading).toEqual(new Error('Activity_Ignored'));
  expect(phone.rows()).toEqual(['Milk', 'Tea']);
});
