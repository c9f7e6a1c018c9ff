import { expect, test } from 'vitest';
import { add, complete } from '../../../dev/simulation/changes';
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
