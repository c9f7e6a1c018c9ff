import { expect, test } from 'vitest';
import { json, type ServiceResponse } from '../../../dev/services/http';
import { ANNS_LIST } from '../../../dev/services/testClients';
import { add, complete, remove, setQuantity } from '../../../dev/simulation/changes';
import { createTestPhone, type TestPhone } from '../../../dev/testing/testPhone';

const isRead = ({ path }: { path: string }) => /\/getlistitems|\/items\/fetch$/.test(path);
const countReads = ({ requests }: TestPhone) => requests.filter(isRead).length;

/** `onRead` is called for each read of a list's items, and returns the response. `respond` returns the usual one. */
function interceptReads({ services }: TestPhone, onRead: (respond: () => ServiceResponse) => ServiceResponse) {
  const respond = services.response.bind(services);
  services.response = (request) => (isRead(request) ? onRead(() => respond(request)) : respond(request));
}

test.each(['v1', 'v2'] as const)('%s: sends all changes of an item that came from a merged list', async (service) => {
  const phone = await createTestPhone({ service, items: ['Milk'] });
  const list = phone.services.world.lists[ANNS_LIST] ?? expect.fail();
  const [milk] = Object.values(list.items);
  if (!milk) return expect.fail();
  list.mergedListIds = ['FORMER'];
  list.items[milk.itemId] = { ...milk, listId: 'FORMER' };
  await phone.read();
  await phone.goOffline();
  await phone.do(setQuantity('Milk', 2));
  await phone.goOnline();
  await phone.do(setQuantity('Milk', 3));
  expect(phone.item('Milk').quantity).toBe(3);
  expect(list.items[milk.itemId]?.quantity).toBe(3);
  expect(countReads(phone)).toBeLessThan(5);
});

test.each(['v1', 'v2'] as const)('%s: sends a change if its list has been merged into another one', async (service) => {
  const phone = await createTestPhone({ service, items: ['Milk'], online: false });
  const { world } = phone.services;
  const { [ANNS_LIST]: list = expect.fail() } = world.lists;
  world.lists = { NEW: { ...list, listId: 'NEW', mergedListIds: [ANNS_LIST] } };
  await phone.do(complete('Milk'));
  await phone.goOnline();
  expect(countReads(phone)).toBe(1);
  await phone.read();
  expect([phone.rows(), phone.failures]).toEqual([['(Milk)'], []]);
});

/** Lets reads return new items only after 300 ms. */
function delayNewItems(phone: TestPhone) {
  const { time, services } = phone;
  const list = services.world.lists[ANNS_LIST] ?? expect.fail();
  interceptReads(phone, (respond) => {
    const { items } = list;
    list.items = Object.fromEntries(Object.entries(items).filter(([, { createdAt }]) => createdAt < time.now - 300));
    const response = respond();
    list.items = items;
    return response;
  });
}

test.each([
  ['v1', 'completes', complete('Milk'), ['(Milk)']],
  ['v2', 'completes', complete('Milk'), ['(Milk)']],
  ['v1', 'deletes', remove('Milk'), []],
  ['v2', 'deletes', remove('Milk'), []],
] as const)('%s: %s a new item that the look-up was too early to return', async (service, _, change, expected) => {
  const phone = await createTestPhone({ service, online: false });
  delayNewItems(phone);
  await phone.do(add('Milk'));
  const shownRows = new Set<string>();
  phone.store.subscribe(() => shownRows.add(phone.rows().join()));
  await phone.goOnline(0);
  await phone.do(change);
  expect(phone.rows()).toEqual(expected);
  expect([...shownRows]).toEqual(['Milk', expected.join()]);
  await phone.read();
  expect(phone.rows()).toEqual(expected);
});

test('completes a new item after a version conflict, although the look-up was too early to return it', async () => {
  const phone = await createTestPhone({ service: 'v2' });
  delayNewItems(phone);
  void add('Milk')(phone);
  await phone.time.pass(50);
  phone.conditions.push({ rejection: json({ errorType: 'VersionMismatchException' }, 400) });
  expect(await phone.do(complete('Milk'))).toMatchObject({ completed: true });
  expect(phone.rows()).toEqual(['(Milk)']);
});
