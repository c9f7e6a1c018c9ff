import { expect, test, vi } from 'vitest';
import { resetStore } from '~/sdk/state/listActions';
import { json, text as plain } from '../../../../dev/services/http';
import { ann, sam } from '../../../../dev/services/people';
import { add, complete, edit, remove, rename } from '../../../../dev/simulation/changes';
import { createTestPhone } from '../../../../dev/testing/testPhone';
import { GetListItemsActivity } from '../items/reads/getListItems';

const rejection = (status: number, body: string) => ({ rejection: plain(body, status) });
const refusalV2 = (errorType: string) => ({ rejection: json({ errorType, errorMessage: 'old' }, 400) });

test.each([
  ['v2', refusalV2('VersionMismatchException'), 'VersionMismatchException: old'],
  ['v2', refusalV2('AuthenticationException'), 'AuthenticationException: old'],
  ['v1', rejection(401, 'AuthenticationFailure'), 'AuthenticationFailure'],
  ['v1', rejection(500, 'DependencyFailure'), 'UnknownFailure'],
] as const)('%s: a change refused to its caller is undone', async (service, conditions, text) => {
  const phone = await createTestPhone({ service, items: ['Milk', 'Bread'] });
  phone.conditions.push(conditions);
  expect(await phone.do(complete('Milk'))).toEqual(new Error(text));
  expect(phone.rows()).toEqual(['Bread', 'Milk']);
  expect(phone.store.getState().activityQueue.queue).toEqual([]);
});

test('a change with a change on top is undone alone', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  phone.conditions.push(rejection(500, 'DependencyFailure'));
  await phone.do(async (it) => {
    const renamed = rename('Milk', 'Oat milk')(it).catch((error) => error);
    const ticked = complete('Oat milk')(it);
    return [await renamed, await ticked];
  });
  expect(phone.rows()).toEqual(['(Milk)']);
});

test('a second change waits for the first, and goes out with its id', async () => {
  const phone = await createTestPhone();
  await phone.do((it) => Promise.all([add('Eggs')(it), complete('Eggs')(it), rename('Eggs', 'Brown eggs')(it)]));
  expect(phone.writes()).toEqual(['POST addlistitem', 'PUT updatelistitem', 'PUT updatelistitem']);
  expect(phone.rows()).toEqual(['(Brown eggs)']);
});

test.each(['v1', 'v2'] as const)('%s: a creation whose answer was lost is not made twice', async (service) => {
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

test('killed while a change is on its way, the phone looks before it sends again', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  phone.conditions.push({ requestDelayMs: 20, responseDelayMs: 5_000 });
  void add('Eggs')(phone);
  await phone.time.pass(1_000);
  await phone.restart();
  await phone.goOnline();
  expect(phone.rows()).toEqual(['Milk', 'Eggs']);
  expect(phone.writes()).toEqual(['POST addlistitem']);
});

test('killed while a batch is on its way, the phone knows each of its items again', async () => {
  const phone = await createTestPhone({ service: 'v2', items: ['Milk'] });
  // What is looked up first is not the batch.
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

test('when the state was thrown away meanwhile, an old item is not taken for the new one of its name', async () => {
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

test('an old answer does not cover a new change', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  phone.conditions.push({ requestDelayMs: 20, responseDelayMs: 3_000 });
  const read = phone.execute(new GetListItemsActivity(phone.tools, 'Get_list_items'));
  const outcome = read.catch((error: unknown) => error);
  await phone.time.pass(500);
  await phone.do(add('Tea'));
  expect(await outcome).toEqual(new Error('Activity_Ignored'));
  expect(phone.rows()).toEqual(['Milk', 'Tea']);
});

test('with an expired token the changes wait until some request succeeds', async () => {
  const phone = await createTestPhone({ online: false, items: ['Milk'] });
  await phone.do(complete('Milk'));
  phone.device.signedIn = undefined;
  await phone.goOnline();
  expect([phone.writes(), phone.rows(), phone.failures]).toEqual([[], ['(Milk)'], []]);
  phone.device.signedIn = ann;
  await phone.read();
  expect(phone.writes()).toEqual(['PUT updatelistitem']);
});

test('an expired token takes nothing away that was built on a change and is kept', async () => {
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

test('with a host that fails, as while the phone is locked, they wait too', async () => {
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

test('another customer finds nothing of the first, and sends nothing of theirs', async () => {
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
  ['whose recording has failed', 1_000],
  ['that are still being recorded', 0],
])('events of one customer %s are not sent for another', async (_, wait) => {
  const phone = await createTestPhone({ items: ['Milk'] });
  void complete('Milk')(phone);
  await phone.time.pass(30);
  // The service has the change, and the network goes before the event does.
  phone.device.isConnected = false;
  await phone.time.pass(10 + wait);
  phone.device.signedIn = sam;
  phone.listSdk.changeCustomer(sam.directedId);
  await phone.time.pass(60_000);
  await phone.restart();
  expect(phone.store.getState().activityQueue).toMatchObject({ queue: [], directedId: sam.directedId });
});

test('what was refused in a replay is reported, with all that was built on it', async () => {
  const phone = await createTestPhone({ online: false, service: 'v2', items: ['Milk'] });
  await phone.do(add('Eggs'));
  await phone.do(complete('Eggs'));
  await phone.do(rename('Milk', 'Oat milk'));
  phone.conditions.push(refusalV2('InvalidInputException'));
  await phone.goOnline();
  expect(phone.failures).toEqual(['InvalidInputException: old', 'InvalidInputException: old']);
  expect(phone.rows()).toEqual(['Oat milk']);
});

test('of a batch, only the items that the service refuses are taken back', async () => {
  const phone = await createTestPhone({ service: 'v2' });
  const answer = await phone.do(add('Eggs', ' ', 'Salt'));
  expect(phone.rows()).toEqual(['Eggs', 'Salt']);
  expect(answer).toMatchObject([[{ value: 'Eggs' }, { value: 'Salt' }], [{ listItem: { value: ' ' } }]]);
});

test('of a batch sent again item by item, the caller hears which was refused, not which has no answer yet', async () => {
  const phone = await createTestPhone({ service: 'v2' });
  phone.conditions.push({ isRequestLost: true }, {}, { isRequestLost: true }, refusalV2('InvalidInputException'));
  expect(await phone.do(add('Eggs', 'Salt'))).toMatchObject([[], [{ listItem: { value: 'Salt' } }]]);
  expect(phone.rows()).toEqual(['Eggs']);
});

test('the change of an item that others have deleted brings no row back', async () => {
  const phone = await createTestPhone({ online: false, items: ['Milk', 'Bread'] });
  await phone.do(edit('Milk', { quantity: 2 }));
  await phone.do(remove('Bread'));
  for (const list of Object.values(phone.services.world.lists)) list.items = {};
  await phone.goOnline();
  expect([phone.rows(), phone.writes(), phone.failures]).toEqual([[], [], ['ItemNotFoundException']]);
});

test('while storage refuses, nothing leaves; a full phone still syncs after half a minute', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  phone.storage.isFull = true;
  const told = complete('Milk')(phone);
  await phone.time.pass(25_000);
  expect([phone.rows(), phone.writes()]).toEqual([['(Milk)'], []]);
  await phone.time.pass(10_000);
  expect(phone.writes()).toEqual(['PUT updatelistitem']);
  await told;
});

test('an item added without a network, which the service then does not take, is reported', async () => {
  const phone = await createTestPhone({ online: false, service: 'v2' });
  await phone.do(add('Eggs', ' '));
  await phone.goOnline();
  expect(phone.rows()).toEqual(['Eggs']);
  expect(phone.failures).toHaveLength(1);
});

test('while the service refuses a list, its changes wait for a look, and nobody waits for them', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  await phone.goOffline();
  await phone.goOnline();
  phone.conditions.push(...Array.from({ length: 4 }, () => rejection(500, 'DependencyFailure')));
  const told = complete('Milk')(phone);
  await phone.time.pass(1_000);
  expect(await told).toMatchObject({ completed: true });
  await phone.time.pass(60_000);
  expect([phone.rows(), phone.writes()]).toEqual([['(Milk)'], []]);
  await phone.time.pass(60_000);
  expect([phone.rows(), phone.writes(), phone.failures]).toEqual([['(Milk)'], ['PUT updatelistitem'], []]);
});

test.each(['ListNotFoundException', 'AuthorizationException'])(
  'a list that the customer can no longer reach gives its changes back at once: %s',
  async (type) => {
    const phone = await createTestPhone({ online: false, service: 'v2', items: ['Milk'] });
    await phone.do(complete('Milk'));
    phone.conditions.push(refusalV2(type), refusalV2(type));
    await phone.goOnline();
    expect([phone.rows(), phone.failures]).toEqual([['Milk'], [`${type}: old`]]);
  },
);

test.each([
  ['a refused change', 'v1', complete('Milk'), rejection(500, 'DependencyFailure'), ['Edit_item_failure Milk']],
  ['a creation', 'v1', add('Eggs'), {}, ['Add_item_success Eggs']],
  ['a creation refused in part', 'v2', add('Eggs', ' '), {}, ['Add_item_success Eggs', 'Add_item_failure  ']],
] as const)('%s is told as it ended, also when its event waits over a restart: %s', async (...given) => {
  const [, service, change, conditions, events] = given;
  const phone = await createTestPhone({ service, items: ['Milk'] });
  phone.device.hasSinks = false;
  phone.conditions.push(conditions);
  await phone.do(change);
  await phone.restart();
  phone.device.hasSinks = true;
  await phone.goOnline();
  const told = phone.requests.filter(({ path }) => path.endsWith('logevents')).map(({ body }) => Object(body));
  expect(told.map(({ eventName, item }) => `${eventName} ${item.value}`)).toEqual(events);
  expect(told.every(({ item }) => item.value === ' ' || !item.id.startsWith('offline'))).toBe(true);
});

test('a screen or a report that fails does not stop the queue', async () => {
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
  phone.conditions.push({}, rejection(500, 'DependencyFailure'));
  await phone.goOnline();
  expect(phone.writes()).toHaveLength(2);
  expect(phone.rows()).toEqual(['Milk', '(Bread)']);
  expect(phone.store.getState().activityQueue.queue).toEqual([]);
  reported.mockRestore();
});

test('a turn that fails is followed by others', async () => {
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
