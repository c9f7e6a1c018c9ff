import { expect, test } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onCompleteOrRestore } from '~/actions/items/changeItems';
import { add, complete } from '../../../dev/simulation/changes';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { createTestPhone } from '../../../dev/testing/testPhone';

const lost = { isRequestLost: true };

test('goes offline after a request without a response, and sends probes until one arrives', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  phone.conditions.push(lost, lost, lost, lost, lost, lost);
  const result = phone.do(complete('Milk'));
  await phone.time.pass(0);
  expect(await result).toEqual(new Error('NetworkFailure'));
  // The probes after 5 and 15 seconds were lost, too. The one after 35 got a response, and the change was sent.
  expect(phone.store.getState().network.isOnline).toBe(true);
  expect(phone.writes()).toEqual(['PUT updatelistitem']);
  expect(phone.rows()).toEqual(['(Milk)']);
});

test('stays online after a rejection', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  phone.conditions.push({ rejection: { status: 500, headers: {}, body: 'DependencyFailure' } });
  expect(await phone.do(complete('Milk'))).toEqual(new Error('UnknownFailure'));
  expect(phone.store.getState().network.isOnline).toBe(true);
  expect(phone.rows()).toEqual(['Milk']);
});

test('changes the state once if offline is reported twice', async () => {
  const phone = await createTestPhone();
  const times = new Set<number>();
  phone.store.subscribe(() => times.add(phone.store.getState().network.networkStateChangeTime));
  await phone.goOffline();
  await phone.goOffline();
  expect(times.size).toBe(1);
  await phone.do(add('Eggs'));
  await phone.goOnline();
  expect(phone.writes()).toEqual(['POST addlistitem']);
});

test('with bad reception, is online again five seconds after each failure', async () => {
  const app = await createTestApp();
  for (let failure = 0; failure < 5; failure++) {
    app.setConditions('getlistitems', lost, 2);
    await app.do(onFetchAllItems('Get_list_items'));
    expect(app.state().network.isOnline).toBe(false);
    await app.time.pass(5_000);
    expect(app.state().network.isOnline).toBe(true);
  }
});

const minute = (app: TestApp) => app.time.pass(60_000);
const reconnect = async (app: TestApp) => {
  await app.connect(false);
  await app.connect(true);
};
const leaveAndReturn = async (app: TestApp) => {
  await app.turnTo('background');
  await app.turnTo('active');
};

test.each([
  ['until the pause after the last failure is over', minute],
  ['until the device reports a connection', reconnect],
  ['until the customer returns to the app', leaveAndReturn],
  ['until a sync is forced', (app: TestApp) => app.do(onFetchAllItems('Pull_to_refresh', true))],
])('waits longer and longer with a change that keeps failing, %s', async (_, endPause) => {
  const app = await createTestApp({ items: ['Milk'] });
  app.setConditions('updatelistitem', lost, 12);
  app.store.dispatch(onCompleteOrRestore(app.item('Milk'), 0, () => undefined, 'Check_item')).catch(() => undefined);
  await app.time.pass(60_000);
  // Other requests succeed in the meantime.
  await app.do(onFetchAllItems('Get_list_items'));
  expect(app.writes()).toEqual([]);
  await endPause(app);
  expect(app.writes()).toEqual(['PUT updatelistitem']);
  expect(app.requests.length).toBeLessThan(100);
});

test('still waits a minute between tries after the customer has returned to the app several times', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  let tries = 0;
  app.setConditions(({ path }) => path.includes('updatelistitem') && ++tries > 0, lost, 1_000);
  app.store.dispatch(onCompleteOrRestore(app.item('Milk'), 0)).catch(() => undefined);
  for (let count = 0; count < 10; count++) {
    await minute(app);
    await leaveAndReturn(app);
  }
  tries = 0;
  await app.time.pass(10 * 60_000);
  // Each try sends the request twice.
  expect(tries).toBeLessThanOrEqual(20);
});
