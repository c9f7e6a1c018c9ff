import { expect, test } from 'vitest';
import { add, complete } from '../../../dev/simulation/changes';
import { createTestPhone } from '../../../dev/testing/testPhone';

const lost = { isRequestLost: true };

test('a request without an answer means offline; the device asks by itself until somebody answers', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  phone.conditions.push(lost, lost, lost, lost, lost, lost);
  const told = phone.do(complete('Milk'));
  await phone.time.pass(0);
  expect(await told).toEqual(new Error('NetworkFailure'));
  // The probes after 5 and 15 seconds were lost too; the one after 35 was answered, and the change went out.
  expect(phone.store.getState().network.isOnline).toBe(true);
  expect(phone.writes()).toEqual(['PUT updatelistitem']);
  expect(phone.rows()).toEqual(['(Milk)']);
});

test('a refusal is an answer: the device stays online', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  phone.conditions.push({ rejection: { status: 500, headers: {}, body: 'DependencyFailure' } });
  expect(await phone.do(complete('Milk'))).toEqual(new Error('UnknownFailure'));
  expect(phone.store.getState().network.isOnline).toBe(true);
  expect(phone.rows()).toEqual(['Milk']);
});

test('told twice that it is offline, the state changes once', async () => {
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
