import { type Action, combineReducers } from 'redux';
import { expect, test } from 'vitest';
import type { IStore } from '~/sdk/model/stores';
import { rootReducers } from '~/sdk/state/rootState';
import { text } from '../../../../dev/services/http';
import { ann } from '../../../../dev/services/people';
import { createTestPhone, type TestPhone } from '../../../../dev/testing/testPhone';
import { StoreActionType } from './storeActions';

/** What the application's stores slice is told. */
function recordStoreActions(phone: TestPhone) {
  const told: (Action & { storeList?: readonly IStore[] })[] = [];
  const reduce = combineReducers(rootReducers);
  phone.store.replaceReducer((state, action) => {
    if (Object.hasOwn(StoreActionType, action.type)) told.push(action);
    return reduce(state, action as never);
  });
  return told;
}
const typesOf = (actions: readonly Action[]) => actions.map(({ type }) => type);

const search = (phone: TestPhone, postalCode?: string) =>
  phone.do(() => phone.listSdk.getListOfStoresAsync(false, null, [], postalCode));
const idsOf = (answer: unknown) => (answer as { places: IStore[] }).places.map(({ id }) => id);

test('stores are found by postal code, else around the default address', async () => {
  const phone = await createTestPhone();
  const told = recordStoreActions(phone);
  expect(idsOf(await search(phone, '53562'))[0]).toBe('place-10103');
  expect(typesOf(told)).toEqual(['FETCH_STORES_LIST_START', 'FETCH_STORES_LIST_SUCCESS']);
  told.length = 0;
  expect(idsOf(await search(phone))).toContain('place-10101');
  expect(typesOf(told)).toEqual(['FETCH_STORES_LIST_START', 'SET_CUSTOMER_LOCATION', 'FETCH_STORES_LIST_SUCCESS']);
});

test('nobody waits for stores that will not come', async () => {
  const phone = await createTestPhone();
  const told = recordStoreActions(phone);
  phone.conditions.push({ isRequestLost: true }, { isRequestLost: true });
  expect(await search(phone, '53562')).toEqual(new Error('NetworkFailure'));
  expect(typesOf(told)).toEqual(['FETCH_STORES_LIST_START', 'FETCH_STORES_LIST_FAILURE']);
  await phone.goOffline();
  told.length = 0;
  expect(await search(phone, '53562')).toBeUndefined();
  await phone.goOnline();
  expect(told).toEqual([]);
});

test('a new postal code is kept, with a word to the customer where no store is', async () => {
  const phone = await createTestPhone();
  const told = recordStoreActions(phone);
  const { changePostalCodeAsync, resetPostalCodeAsync } = phone.listSdk;
  const answer = await phone.do(() => changePostalCodeAsync(false, '99999', [], 'No stores in 99999'));
  expect(answer).toEqual(new Error('No stores in 99999'));
  expect(told).toMatchObject([
    { type: 'FETCH_STORES_LIST_START' },
    { type: 'SET_POSTAL_CODE', postalCode: '99999' },
    { type: 'FETCH_STORES_LIST_FAILURE', errorAllowRetry: false },
  ]);
  await phone.do(() => resetPostalCodeAsync(false, []));
  expect(typesOf(told)).toContain('UNSET_POSTAL_CODE');
});

test('a subscription made offline is sent later; a refused one ends the waiting', async () => {
  const phone = await createTestPhone();
  const customer = phone.services.world.customers[ann.customerId];
  const answer = await search(phone, '53562');
  const [store] = (answer as { places: IStore[] }).places;
  if (!store) throw new Error('No store was found');

  await phone.goOffline();
  expect(await phone.do(() => phone.listSdk.subscribeToStoreAsync(store, [store], true))).toEqual({
    status: 'Success',
  });
  await phone.restart();
  const told = recordStoreActions(phone);
  await phone.goOnline();
  expect(customer?.subscribedPlaceIds).toEqual([store.id]);
  expect(told).toMatchObject([
    { type: 'SUBSCRIBE_TO_STORE_SUCCESS', storeCount: 1, subscribedStoreCount: 1, storeList: [{ id: store.id }] },
  ]);

  told.length = 0;
  phone.conditions.push({ rejection: text('DependencyFailure', 500) });
  const refused = await phone.do(() => phone.listSdk.unsubscribeFromStoreAsync(store, [store], true));
  expect(refused).toEqual(new Error('UnknownFailure'));
  expect(typesOf(told)).toEqual(['UNSUBSCRIBE_FROM_STORE_START', 'UNSUBSCRIBE_FROM_STORE_FAILURE']);
});
