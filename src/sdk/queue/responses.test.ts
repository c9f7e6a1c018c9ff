import { expect, test, vi } from 'vitest';
import { MetadataType } from '~/sdk/model/metadata';
import { resetStore } from '~/sdk/state/listActions';
import { json, text as plain, type ServiceRequest } from '../../../dev/services/http';
import { changeItem, type ItemChanges, removeItem } from '../../../dev/services/lists/items';
import { ann, sam } from '../../../dev/services/people';
import { ANNS_LIST } from '../../../dev/services/testClients';
import { add, complete, edit, remove, rename, setQuantity } from '../../../dev/simulation/changes';
import { fillAnnsList } from '../../../dev/simulation/rows';
import { createTestPhone, listWrites, type TestPhone } from '../../../dev/testing/testPhone';
import { GetListItemsActivity } from '../activities/items/reads/getListItems';

const rejection = (status: number, body: string) => ({ rejection: plain(body, status) });
const rejectionV2 = (errorType: string) => ({ rejection: json({ errorType, errorMessage: 'old' }, 400) });

test.each([
  ['v2', rejectionV2('AuthenticationException'), 'AuthenticationException: old'],
  ['v1', rejection(401, 'AuthenticationFailure'), 'AuthenticationFailure'],
  ['v1', rejection(500, 'DependencyFailure'), 'UnknownFailure'],
] as const)('%s: rolls back a rejected change and reports it to the caller', async (service, conditions, text) => {
  const phone = await createTestPhone({ service, items: ['Milk', 'Bread'] });
  phone.conditions.push(conditions);
  expect(await phone.do(complete('Milk'))).toEqual(new Error(text));
  expect(phone.rows()).toEqual(['Bread', 'Milk']);
  expect(phone.store.getState().activityQueue.queue).toEqual([]);
});

test.each([
  ['addition', add('Eggs')],
  ['new name', rename('Milk', 'Oat milk')],
  ['deletion', remove('Milk')],
])('v1 and v2: rolls back a rejected %s', async (_, change) => {
  for (const service of ['v1', 'v2'] as const) {
    const phone = await createTestPhone({ service, items: ['Milk'] });
    phone.conditions.push(rejection(400, 'Not allowed'));
    expect(await phone.do(change), service).toBeInstanceOf(Error);
    expect(phone.rows(), service).toEqual(['Milk']);
  }
});

/** Another device changes the item or, without `changes`, deletes it. */
function changeElsewhere({ services }: TestPhone, name: string, changes?: ItemChanges) {
  const list = services.world.lists[ANNS_LIST] ?? expect.fail();
  const item = Object.values(list.items).find((stored) => stored.name === name) ?? expect.fail();
  if (changes) changeItem({ now: services.time.now }, list, item, changes);
  else removeItem(list, item);
}

test.each([
  ['completion', { completed: true }, { quantity: 3 }],
  ['name', { value: 'Oat milk' }, { completed: true }],
  ['quantity', { quantity: 2 }, { note: 'fresh' }],
])("merges a new %s with another device's change to the same item", async (_, changes, othersChanges) => {
  const phone = await createTestPhone({ service: 'v2', items: ['Milk'] });
  changeElsewhere(phone, 'Milk', othersChanges);
  const merged = { ...changes, ...othersChanges };
  expect(await phone.do(edit('Milk', changes))).toMatchObject(merged);
  expect(phone.list().listItems).toMatchObject([merged]);
});

test('rolls back a change if the service rejects every version of its item', async () => {
  const phone = await createTestPhone({ service: 'v2', items: ['Milk'] });
  phone.conditions.push(...Array.from({ length: 10 }, () => [rejectionV2('VersionMismatchException'), {}]).flat());
  expect(await phone.do(complete('Milk'))).toEqual(new Error('VersionMismatchException: old'));
  expect(phone.writes()).toHaveLength(10);
  expect(phone.rows()).toEqual(['Milk']);
});

test.each(['v1', 'v2'] as const)('%s: deletes an item that another device has already deleted', async (service) => {
  const phone = await createTestPhone({ service, items: ['Milk', 'Bread'] });
  changeElsewhere(phone, 'Milk');
  expect(await phone.do(remove('Milk'))).toMatchObject({ value: 'Milk' });
  expect(phone.rows()).toEqual(['Bread']);
});

test('keeps a later change to the same item when rolling back a rejected one', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  phone.conditions.push(rejection(500, 'DependencyFailure'));
  await phone.do(async (it) => {
    const renamed = rename('Milk', 'Oat milk')(it).catch((error) => error);
    const completed = complete('Oat milk')(it);
    return [await renamed, await completed];
  });
  expect(phone.rows()).toEqual(['(Milk)']);
});

test('holds back a second change until the first has returned the id of the item', async () => {
  const phone = await createTestPhone();
  await phone.do((it) => Promise.all([add('Eggs')(it), complete('Eggs')(it), rename('Eggs', 'Brown eggs')(it)]));
  expect(phone.writes()).toEqual(['POST addlistitem', 'PUT updatelistitem', 'PUT updatelistitem']);
  expect(phone.rows()).toEqual(['(Brown eggs)']);
});

test('deletes a new item that the screen still passes with its temporary id', async () => {
  const phone = await createTestPhone({ online: false });
  await phone.do(add('Milk'));
  const milk = phone.item('Milk');
  await phone.goOnline();
  await phone.do((it) => remove('Milk')({ ...it, item: () => milk }));
  expect(phone.rows()).toEqual([]);
  await phone.read();
  expect(phone.rows()).toEqual([]);
});

test('queues 200 quick edits of an item in reasonable time while the first has no response', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  phone.conditions.push({ responseDelayMs: 8_000 });
  for (let quantity = 1; quantity <= 200; quantity++) {
    void setQuantity('Milk', quantity)(phone);
    await phone.time.pass(20);
  }
  await phone.time.pass(60_000);
  expect(phone.item('Milk').quantity).toBe(200);
}, 20_000);

test.each(['v1', 'v2'] as const)('%s: creates an item only once if the response is lost', async (service) => {
  const phone = await createTestPhone({ service });
  phone.conditions.push({ isResponseLost: true });
  await phone.do(add('Eggs'));
  await phone.read();
  expect(phone.writes()).toHaveLength(1);
  expect(phone.rows()).toEqual(['Eggs']);

  phone.conditions.push({ isRequestLost: true });
  await phone.do(add('Salt'));
  expect(phone.writes()).toHaveLength(2);
  expect(phone.rows()).toEqual(['Eggs', 'Salt']);
});

test('reads the categories of new items before it sends the changes that waited', async () => {
  const phone = await createTestPhone({ service: 'v2', items: ['Bread'], online: false });
  await phone.do(complete('Bread'));
  fillAnnsList(phone.services, ['Milk']);
  await phone.goOnline();
  expect(phone.item('Milk').listItemMetadata).toMatchObject([{ type: MetadataType.ITEM_CATEGORY_METADATA }]);
});

test('looks up a change that was in flight during a kill before sending it again', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  phone.conditions.push({ requestDelayMs: 20, responseDelayMs: 5_000 });
  void add('Eggs')(phone);
  await phone.time.pass(1_000);
  await phone.restart();
  await phone.goOnline();
  expect(phone.rows()).toEqual(['Milk', 'Eggs']);
  expect(phone.writes()).toEqual(['POST addlistitem']);
});

test('recognizes each item of a batch that was in flight during a kill', async () => {
  const phone = await createTestPhone({ service: 'v2', items: ['Milk'] });
  // The batch must not be the first change that is looked up.
  void complete('Milk')(phone);
  void add('Eggs', 'Salt')(phone);
  void rename('Eggs', 'Brown eggs')(phone);
  void rename('Salt', 'Sea salt')(phone);
  await phone.time.pass(30);
  await phone.restart();
  await phone.goOnline();
  await phone.read();
  expect(phone.rows().sort()).toEqual(['(Milk)', 'Brown eggs', 'Sea salt']);
  expect(phone.failures).toEqual([]);
});

test('does not mistake an old item for a new one of the same name after a reset of the state', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  await phone.do(complete('Milk'));
  phone.conditions.push({ isRequestLost: true });
  await phone.do((it) => {
    const adding = add('Milk')(it);
    phone.store.dispatch(resetStore());
    return adding;
  });
  await phone.read();
  expect(phone.rows()).toEqual(['(Milk)', 'Milk']);
});

test('ignores a read that a change has overtaken', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  phone.conditions.push({ requestDelayMs: 20, responseDelayMs: 3_000 });
  const read = phone.execute(new GetListItemsActivity(phone.tools, 'Get_list_items'));
  const outcome = read.catch((error: unknown) => error);
  await phone.time.pass(500);
  await phone.do(add('Tea'));
  expect(await outcome).toEqual(new Error('Activity_Ignored'));
  expect(phone.rows()).toEqual(['Milk', 'Tea']);
});

test('an expired token holds back pending changes until a request succeeds', async () => {
  const phone = await createTestPhone({ online: false, items: ['Milk'] });
  await phone.do(complete('Milk'));
  phone.device.signedIn = undefined;
  await phone.goOnline();
  expect([phone.writes(), phone.rows(), phone.failures]).toEqual([[], ['(Milk)'], []]);
  phone.device.signedIn = ann;
  await phone.read();
  expect(phone.writes()).toEqual(['PUT updatelistitem']);
});

test.each<[string, (index: number) => object]>([
  ['its token is rejected', (index) => (index === 0 ? {} : rejection(401, 'AuthenticationFailure'))],
  ['its responses are unreadable', (index) => (index % 2 === 0 ? {} : rejection(200, 'Welcome'))],
])('pauses between the attempts of a change if %s while other requests succeed', async (_, getResponse) => {
  const phone = await createTestPhone({ online: false, items: ['Milk'] });
  await phone.do(complete('Milk'));
  phone.conditions.push(...Array.from({ length: 200 }, (_entry, index) => getResponse(index)));
  await phone.goOnline();
  await phone.time.pass(60_000);
  expect(phone.writes().length).toBeLessThan(10);
  phone.conditions.length = 0;
  await phone.time.pass(60_000);
  await phone.read();
  expect(phone.rows()).toEqual(['(Milk)']);
});

test.each([
  ['v1', 'is down', rejection(503, 'Service Unavailable')],
  ['v2', 'is down', rejection(503, 'Service Unavailable')],
  ['v1', 'is replaced by a sign-in page', rejection(200, '<!DOCTYPE html><title>Sign in</title>')],
  ['v2', 'is replaced by a sign-in page', rejection(200, '<!DOCTYPE html><title>Sign in</title>')],
] as const)('%s: keeps offline changes while the service %s', async (service, _, failure) => {
  const phone = await createTestPhone({ service, online: false, items: ['Milk', 'Bread'] });
  for (const change of [add('Eggs'), complete('Milk'), remove('Bread'), add('Salt')]) await phone.do(change);
  const down = Array.from({ length: 1_000 }, () => failure);
  phone.conditions.push(...down);
  await phone.goOnline();
  await phone.time.pass(10 * 60_000);
  expect(phone.rows().sort()).toEqual(['(Milk)', 'Eggs', 'Salt']);
  expect(down.length - phone.conditions.length).toBeLessThan(50);
  phone.conditions.length = 0;
  await phone.time.pass(60_000);
  await phone.read();
  expect(phone.rows().sort()).toEqual(['(Milk)', 'Eggs', 'Salt']);
  expect([phone.failures, phone.store.getState().activityQueue.queue]).toEqual([[], []]);
});

test.each([
  ['changed', complete('Milk'), { quantity: 3 }, ['(Milk)']],
  ['deleted', remove('Milk'), undefined, []],
] as const)('after an outage, sends a change again if another device has just %s its item', async (...given) => {
  const [, change, othersChanges, rows] = given;
  const phone = await createTestPhone({ online: false, service: 'v2', items: ['Milk'] });
  await phone.do(change);
  // Each attempt follows a look-up, which succeeds.
  const failures = Array.from({ length: 10 }, () => [{}, rejection(503, 'Service Unavailable')]).flat();
  phone.conditions.push(...failures, {});
  await phone.goOnline(0);
  while (phone.conditions.length > 0) await phone.time.pass(10);
  // The last look-up has reached the service, and the change is sent next.
  await phone.time.pass(30);
  changeElsewhere(phone, 'Milk', othersChanges);
  await phone.time.pass(60_000);
  expect([phone.rows(), phone.failures]).toEqual([rows, []]);
});

test('a change at which the service always fails holds up no caller, and later changes only for a while', async () => {
  const phone = await createTestPhone({ online: false, items: ['Milk'] });
  await phone.do(add('Eggs'));
  // Each attempt after the first one follows a look-up, which succeeds.
  const failures = Array.from({ length: 39 }, (_, index) =>
    index % 2 === 0 ? rejection(500, 'DependencyFailure') : {},
  );
  phone.conditions.push(...failures);
  await phone.goOnline();
  await phone.do(() => phone.listSdk.clearListAsync(phone.list(), ann.customerId, 'Clear_list'));
  expect([phone.rows(), phone.failures]).toEqual([['(Milk)', '(Eggs)'], []]);
  await phone.time.pass(20 * 60_000);
  await phone.read();
  expect([phone.rows(), phone.failures]).toEqual([['(Milk)'], ['UnknownFailure']]);
  expect(phone.store.getState().activityQueue.queue).toEqual([]);
});

test('an unexpected response after an outage overwrites no change of another device', async () => {
  const phone = await createTestPhone({ online: false, items: ['Milk'] });
  await phone.do(complete('Milk'));
  changeElsewhere(phone, 'Milk', { name: 'Oat milk' });
  const outage = Array.from({ length: 12 }, () => rejection(503, 'Service Unavailable'));
  phone.conditions.push(...outage, rejection(404, 'No such route'));
  await phone.goOnline();
  await phone.time.pass(15 * 60_000);
  await phone.read();
  expect(phone.rows()).toEqual(['(Oat milk)']);
});

/** Makes the service fail at each list change that contains `text`. Returns a function that ends the failures. */
function failAtWrites({ services }: TestPhone, text = ''): () => void {
  const respond = services.response.bind(services);
  const isFailing = (request: ServiceRequest) =>
    listWrites([request]).length > 0 && (JSON.stringify(request.body) ?? '').includes(text);
  services.response = (request) => (isFailing(request) ? plain('Busy', 503) : respond(request));
  return () => {
    services.response = respond;
  };
}

test('tries only a few of many offline changes while the service accepts none', async () => {
  const names = Array.from({ length: 20 }, (_, index) => `Item ${index}`);
  const phone = await createTestPhone({ online: false, items: names });
  for (const name of names) await phone.do(complete(name));
  const endFailures = failAtWrites(phone);
  await phone.goOnline();
  await phone.time.pass(10 * 60_000);
  expect(phone.writes().length).toBeLessThan(60);
  endFailures();
  await phone.time.pass(2 * 60_000);
  expect([phone.rows(), phone.failures]).toEqual([names.map((name) => `(${name})`), []]);
});

test.each([
  ['while the app stays open', 1, 10 * 60_000, 0],
  ['after a few short visits', 10, 4_000, 0],
  ['after many short visits', 150, 4_000, 3],
])('after an outage, items that the service can never add hold up no others %s', async (...given) => {
  const [, visits, duration, failures] = given;
  const phone = await createTestPhone({ online: false });
  for (const name of ['Odd 1', 'Odd 2', 'Odd 3', 'Milk', 'Eggs']) await phone.do(add(name));
  const endOutage = failAtWrites(phone);
  await phone.goOnline(3_000);
  endOutage();
  failAtWrites(phone, 'Odd');
  for (let visit = 0; visit < visits; visit++) {
    phone.dispatcher.endBackOff();
    await phone.time.pass(duration);
  }
  const { items } = phone.services.world.lists[ANNS_LIST] ?? expect.fail();
  expect(Object.values(items).map(({ name }) => name)).toEqual(['Milk', 'Eggs']);
  expect(phone.failures).toHaveLength(failures);
});

test('gives up a change that makes the service crash each time, and fail at the retry', async () => {
  const phone = await createTestPhone({ online: false, items: ['Milk'] });
  await phone.do(complete('Milk'));
  // The HTTP client itself retries after a broken connection.
  const attempt = [{}, { isRequestLost: true }, rejection(502, 'Bad Gateway')];
  phone.conditions.push(...Array.from({ length: 60 }, () => attempt).flat());
  await phone.goOnline();
  await phone.time.pass(20 * 60_000);
  expect([phone.rows(), phone.failures]).toEqual([['Milk'], ['UnknownFailure']]);
});

test('a paused change of one list does not drop the removal of a share link to another', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  await phone.do(() => phone.listSdk.createListV2Async('Party', ann.customerId, 'Create_list'));
  const party = [...phone.store.getState().list.allLists.values()].at(-1) ?? expect.fail();
  await phone.goOffline();
  await phone.do(complete('Milk'));
  phone.conditions.push({}, rejection(503, 'Service Unavailable'));
  await phone.goOnline(1_000);
  const renamed = { ...party, listInfo: { ...party.listInfo, listName: 'Picnic' } };
  void phone.listSdk.updateListV2Async(renamed, party, 'Update_list');
  await phone.do(() => phone.listSdk.deleteShareLinkAsync(party, 'Share_link_deactivate'));
  expect(phone.writes()).toContain('PUT updatelistmetadata');
});

test('an expired token does not undo a creation with a later change on top', async () => {
  const phone = await createTestPhone();
  phone.conditions.push({ responseDelayMs: 3_000, ...rejection(401, 'AuthenticationFailure') });
  const adding = add('Eggs')(phone);
  await phone.time.pass(100);
  await phone.goOffline();
  await phone.do(complete('Eggs'));
  await phone.goOnline();
  expect(await adding).toMatchObject({ value: 'Eggs' });
  await phone.read();
  expect(phone.rows()).toEqual(['(Eggs)']);
  expect(phone.failures).toEqual([]);
});

test('a failing host, as on a locked phone, holds back pending changes', async () => {
  const phone = await createTestPhone({ online: false, items: ['Milk'] });
  await phone.do(complete('Milk'));
  const { modules } = phone.tools;
  const auth = modules.getAuthService();
  modules.setAuthService({ ...auth, getAccessTokenAsync: () => Promise.reject(new Error('Keychain locked')) });
  await phone.goOnline();
  expect(await phone.read()).toEqual(new Error('UnknownFailure'));
  expect([phone.writes(), phone.rows(), phone.failures]).toEqual([[], ['(Milk)'], []]);
  modules.setAuthService(auth);
  await phone.read();
  expect(phone.writes()).toEqual(['PUT updatelistitem']);
});

test('drops pending changes when another customer signs in', async () => {
  const phone = await createTestPhone({ online: false, items: ['Milk'] });
  await phone.do(add('Secret'));
  phone.device.signedIn = sam;
  await phone.goOnline();
  await phone.read();
  expect([phone.writes(), phone.rows()]).toEqual([[], []]);
  await phone.restart();
  expect(phone.store.getState().activityQueue).toMatchObject({ queue: [], directedId: sam.directedId });
});

test.each([
  ['that failed to be recorded', 1_000],
  ['that are still being recorded', 0],
])('drops events %s when the customer changes', async (_, wait) => {
  const phone = await createTestPhone({ items: ['Milk'] });
  void complete('Milk')(phone);
  await phone.time.pass(30);
  // The service has received the change, and the network fails before the event is sent.
  phone.device.isConnected = false;
  await phone.time.pass(10 + wait);
  phone.device.signedIn = sam;
  phone.listSdk.changeCustomer(sam.directedId);
  await phone.time.pass(60_000);
  await phone.restart();
  expect(phone.store.getState().activityQueue).toMatchObject({ queue: [], directedId: sam.directedId });
});

test('reports a change that is rejected in a replay, and each change on top of it', async () => {
  const phone = await createTestPhone({ online: false, service: 'v2', items: ['Milk'] });
  await phone.do(add('Eggs'));
  await phone.do(complete('Eggs'));
  await phone.do(rename('Milk', 'Oat milk'));
  phone.conditions.push(rejectionV2('InvalidInputException'));
  await phone.goOnline();
  expect(phone.failures).toEqual(['InvalidInputException: old', 'InvalidInputException: old']);
  expect(phone.rows()).toEqual(['Oat milk']);
});

test('removes only the rejected items of a batch', async () => {
  const phone = await createTestPhone({ service: 'v2' });
  const result = await phone.do(add('Eggs', ' ', 'Salt'));
  expect(phone.rows()).toEqual(['Eggs', 'Salt']);
  expect(result).toMatchObject([[{ value: 'Eggs' }, { value: 'Salt' }], [{ listItem: { value: ' ' } }]]);
});

test('after a batch is retried item by item, its caller gets only the rejected items', async () => {
  const phone = await createTestPhone({ service: 'v2' });
  phone.conditions.push({ isRequestLost: true }, {}, { isRequestLost: true }, rejectionV2('InvalidInputException'));
  expect(await phone.do(add('Eggs', 'Salt'))).toMatchObject([[], [{ listItem: { value: 'Salt' } }]]);
  expect(phone.rows()).toEqual(['Eggs']);
});

test('a change does not restore an item that another device has deleted', async () => {
  const phone = await createTestPhone({ online: false, items: ['Milk', 'Bread'] });
  await phone.do(edit('Milk', { quantity: 2 }));
  await phone.do(remove('Bread'));
  for (const list of Object.values(phone.services.world.lists)) list.items = {};
  await phone.goOnline();
  expect([phone.rows(), phone.writes(), phone.failures]).toEqual([[], [], ['ItemNotFoundException']]);
});

test('sends nothing while storage fails, but syncs all the same after half a minute', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  phone.storage.isFull = true;
  const result = complete('Milk')(phone);
  await phone.time.pass(25_000);
  expect([phone.rows(), phone.writes()]).toEqual([['(Milk)'], []]);
  await phone.time.pass(10_000);
  expect(phone.writes()).toEqual(['PUT updatelistitem']);
  await result;
});

test('tries to store at a steady rate, however long storage has been full', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  const attempts = vi.spyOn(phone.storage, 'isFull', 'get').mockReturnValue(true);
  const countAttempts = async () => {
    attempts.mockClear();
    await phone.time.pass(10_000);
    return attempts.mock.calls.length;
  };
  await phone.do(complete('Milk'));
  const before = await countAttempts();
  for (let count = 0; count < 5; count++) await phone.read();
  expect(await countAttempts()).toBeLessThan(2 * before);
});

test('reports an item that was added offline and then rejected', async () => {
  const phone = await createTestPhone({ online: false, service: 'v2' });
  await phone.do(add('Eggs', ' '));
  await phone.goOnline();
  expect(phone.rows()).toEqual(['Eggs']);
  expect(phone.failures).toHaveLength(1);
});

test('settles callers at once while their changes wait for a failing look-up', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  await phone.goOffline();
  await phone.goOnline();
  phone.conditions.push(...Array.from({ length: 4 }, () => rejection(500, 'DependencyFailure')));
  const result = complete('Milk')(phone);
  await phone.time.pass(1_000);
  expect(await result).toMatchObject({ completed: true });
  await phone.time.pass(60_000);
  expect([phone.rows(), phone.writes()]).toEqual([['(Milk)'], []]);
  // The next look-up would follow in 15 seconds.
  void phone.listSdk.forceSyncOfflineActivity();
  await phone.time.pass(1_000);
  expect([phone.rows(), phone.writes(), phone.failures]).toEqual([['(Milk)'], ['PUT updatelistitem'], []]);
});

test.each(['ListNotFoundException', 'AuthorizationException'])(
  'rolls back changes at once if their list is no longer accessible: %s',
  async (type) => {
    const phone = await createTestPhone({ online: false, service: 'v2', items: ['Milk'] });
    await phone.do(complete('Milk'));
    phone.conditions.push(rejectionV2(type), rejectionV2(type));
    await phone.goOnline();
    expect([phone.rows(), phone.failures]).toEqual([['Milk'], [`${type}: old`]]);
  },
);

test.each([
  ['a rejected change', 'v1', complete('Milk'), rejection(500, 'DependencyFailure'), ['Edit_item_failure Milk']],
  ['a creation', 'v1', add('Eggs'), {}, ['Add_item_success Eggs']],
  ['a partly rejected creation', 'v2', add('Eggs', ' '), {}, ['Add_item_success Eggs', 'Add_item_failure  ']],
] as const)('records the outcome of %s, even if its event is only sent after a restart: %s', async (...given) => {
  const [, service, change, conditions, events] = given;
  const phone = await createTestPhone({ service, items: ['Milk'] });
  phone.device.hasSinks = false;
  phone.conditions.push(conditions);
  await phone.do(change);
  await phone.restart();
  phone.device.hasSinks = true;
  await phone.goOnline();
  const recorded = phone.requests.filter(({ path }) => path.endsWith('logevents')).map(({ body }) => Object(body));
  expect(recorded.map(({ eventName, item }) => `${eventName} ${item.value}`)).toEqual(events);
  expect(recorded.every(({ item }) => item.value === ' ' || !item.id.startsWith('offline'))).toBe(true);
});

test.each([
  ['', true],
  [', even before it has noticed', false],
])('keeps unsent events if the app opens without a network%s', async (_, isKnown) => {
  const phone = await createTestPhone({ items: ['Milk'] });
  phone.device.hasSinks = false;
  await phone.do(complete('Milk'));
  await phone.restart();
  phone.device.isConnected = false;
  if (isKnown) await phone.goOffline();
  await phone.do(() => phone.listSdk.forceSyncOfflineActivity());
  await phone.restart();
  phone.device.hasSinks = true;
  await phone.goOnline();
  const recorded = phone.requests.filter(({ path }) => path.endsWith('logevents')).map(({ body }) => Object(body));
  expect(recorded.map(({ eventName }) => eventName)).toEqual(['Edit_item_success']);
});

test('an error in a store subscriber or in `onReplayFailure` does not stop the queue', async () => {
  const reported = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const phone = await createTestPhone({ online: false, items: ['Milk', 'Bread'] });
  phone.store.subscribe(() => {
    throw new Error('No such row');
  });
  await phone.do(complete('Milk'));
  await phone.do(complete('Bread'));
  await phone.restart();
  expect(phone.rows()).toEqual(['(Milk)', '(Bread)']);

  phone.store.subscribe(() => {
    throw new Error('No such row');
  });
  vi.spyOn(phone.failures, 'push').mockImplementation(() => {
    throw new Error('No screen');
  });
  phone.conditions.push({}, rejection(400, 'Not allowed'));
  await phone.goOnline();
  expect(phone.writes()).toHaveLength(2);
  expect(phone.rows()).toEqual(['Milk', '(Bread)']);
  expect(phone.store.getState().activityQueue.queue).toEqual([]);
  reported.mockRestore();
});

test('the queue goes on after an error while it chooses what to send', async () => {
  const reported = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const phone = await createTestPhone({ items: ['Milk', 'Bread'] });
  vi.spyOn(phone.tools, 'isOnline').mockImplementationOnce(() => {
    throw new Error('No network module');
  });
  await phone.do((it) => Promise.race([complete('Milk')(it), phone.time.pass(1_000)]));
  await phone.do(complete('Bread'));
  expect(reported).toHaveBeenCalledOnce();
  expect(phone.writes()).toHaveLength(2);
  reported.mockRestore();
});
