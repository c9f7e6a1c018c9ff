import { type Action, combineReducers } from 'redux';
import { expect, test } from 'vitest';
import type { IStore } from '~/sdk/model/stores';
import { rootReducers } from '~/sdk/state/rootState';
import { text } from '../../../../dev/services/http';
import { ann } from '../../../../dev/services/people';
import { createTestPhone, type TestPhone } from '../../../../dev/testing/testPhone';
import { StoreActionType } from './storeActions';

/** Records the actions that the app's stores slice receives. */
function recordStoreActions(phone: TestPhone) {
  const actions: (Action & { storeList?: readonly IStore[] })[] = [];
  const reduce = combineReducers(rootReducers);
  phone.store.replaceReducer((state, action) => {
    if (Object.hasOwn(StoreActionType, action.type)) actions.push(action);
    return reduce(state, action as never);
  });
  return actions;
}
const typesOf = (actions: readonly Action[]) => actions.map(({ type }) => type);

const search = (phone: TestPhone, postalCode?: string) =>
  phone.do(() => phone.listSdk.getListOfStoresAsync(false, null, [], postalCode));
const idsOf = (result: unknown) => (result as { places: IStore[] }).places.map(({ id }) => id);

test('finds stores by postal code, or else near the default address', async () => {
  const phone = await createTestPhone();
  const actions = recordStoreActions(phone);
  expect(idsOf(await search(phone, '53562'))[0]).toBe('place-10103');
  expect(typesOf(actions)).toEqual(['FETCH_STORES_LIST_START', 'FETCH_STORES_LIST_SUCCESS']);
  actions.length = 0;
  expect(idsOf(await search(phone))).toContain('place-10101');
  expect(typesOf(actions)).toEqual(['FETCH_STORES_LIST_START', 'SET_CUSTOMER_LOCATION', 'FETCH_STORES_LIST_SUCCESS']);
});

test('ends the loading state of a failed search, and never starts it offline', async () => {
  const phone = await createTestPhone();
  const actions = recordStoreActions(phone);
  phone.conditions.push({ isRequestLost: true }, { isRequestLost: true });
  expect(await search(phone, '53562')).toEqual(new Error('NetworkFailure'));
  expect(typesOf(actions)).toEqual(['FETCH_STORES_LIST_START', 'FETCH_STORES_LIST_FAILURE']);
  await phone.goOffline();
  actions.length = 0;
  expect(await search(phone, '53562')).toBeUndefined();
  await phone.goOnline();
  expect(actions).toEqual([]);
});

test('saves a new postal code, and returns a message if it has no stores', async () => {
  const phone = await createTestPhone();
  const actions = recordStoreActions(phone);
  const { changePostalCodeAsync, resetPostalCodeAsync } = phone.listSdk;
  const result = await phone.do(() => changePostalCodeAsync(false, '99999', [], 'No stores in 99999'));
  expect(result).toEqual(new Error('No stores in 99999'));
  expect(actions).toMatchObject([
    { type: 'FETCH_STORES_LIST_START' },
    { type: 'SET_POSTAL_CODE', postalCode: '99999' },
    { type: 'FETCH_STORES_LIST_FAILURE', errorAllowRetry: false },
  ]);
  await phone.do(() => resetPostalCodeAsync(false, []));
  expect(typesOf(actions)).toContain('UNSET_POSTAL_CODE');
});

test('sends an offline subscription later, and ends the waiting state of a rejected one', async () => {
  const phone = await createTestPhone();
  const customer = phone.services.world.customers[ann.customerId];
  const found = await search(phone, '53562');
  const [store] = (found as { places: IStore[] }).places;
  if (!store) throw new Error('No store was found');

  await phone.goOffline();
  expect(await phone.do(() => phone.listSdk.subscribeToStoreAsync(store, [store], true))).toEqual({
    status: 'Success',
  });
  await phone.restart();
  const actions = recordStoreActions(phone);
  await phone.goOnline();
  expect(customer?.subscribedPlaceIds).toEqual([store.id]);
  expect(actions).toMatchObject([
    { type: 'SUBSCRIBE_TO_STORE_SUCCESS', storeCount: 1, subscribedStoreCount: 1, storeList: [{ id: store.id }] },
  ]);

  actions.length = 0;
  phone.conditions.push({ rejection: text('DependencyFailure', 500) });
  const rejected = await phone.do(() => phone.listSdk.unsubscribeFromStoreAsync(store, [store], true));
  expect(rejected).toEqual(new Error('UnknownFailure'));
  expect(typesOf(actions)).toEqual(['UNSUBSCRIBE_FROM_STORE_START', 'UNSUBSCRIBE_FROM_STORE_FAILURE']);
});
