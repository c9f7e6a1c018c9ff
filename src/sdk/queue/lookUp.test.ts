import { expect, test } from 'vitest';
import { ANNS_LIST } from '../../../dev/services/testClients';
import { rename, setQuantity } from '../../../dev/simulation/changes';
import { createTestPhone, type TestPhone } from '../../../dev/testing/testPhone';

const isRead = ({ path }: { path: string }) => /\/getlistitems|\/items\/fetch$/.test(path);
const countReads = ({ requests }: TestPhone) => requests.filter(isRead).length;

/** Changes the bodies of responses to reads of a list's items. */
function changeResponses({ services }: TestPhone, change: (body: Record<string, unknown>) => unknown) {
  const respond = services.response.bind(services);
  services.response = (request) => {
    const response = respond(request);
    return isRead(request) ? { ...response, body: change(Object(response.body)) } : response;
  };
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

test('pauses after a look-up that returns another list, and sends the change in the end', async () => {
  const phone = await createTestPhone({ service: 'v2', items: ['Milk'], online: false });
  changeResponses(phone, ({ listInfo, ...body }) => ({ ...body, listInfo: { ...Object(listInfo), listId: 'OTHER' } }));
  await phone.do(rename('Milk', 'Oat milk'));
  await phone.goOnline();
  expect(countReads(phone)).toBeLessThan(10);
  await phone.time.pass(20 * 60_000);
  expect(phone.rows()).toEqual(['Oat milk']);
  expect(phone.writes()).toEqual(['PUT v2/lists/*/items/*']);
});
