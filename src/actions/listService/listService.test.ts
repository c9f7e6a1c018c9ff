import { expect, test, vi } from 'vitest';
import { featureStore } from '~/core/features/current';
import type { IStore } from '~/sdk/model/stores';
import { setStoreForInStoreViewSuccess } from '~/state/stores/storeChoice';
import { ann } from '../../../dev/services/people';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { DataStore, LogLevel } from './listService';
import { constructQueryString } from './restService';

const store: IStore = {
  id: 'place-1',
  name: 'Corner store',
  brandId: 'GVM',
  address: { streetAddress: '', city: '', stateCode: 'WI', countryCode: 'US' },
  geolocation: null,
  distance: null,
  openingHours: [],
  closingHours: [],
  capabilities: [],
  subscribedForGeofencing: false,
  sourceData: { id: 'S1', idType: 'CLM', source: 'CorvaneLocalMarkets' },
};

const last = (app: TestApp) => {
  const request = app.requests.at(-1);
  if (!request) throw new Error('No request was sent');
  return request;
};
const tokenRequests = (app: TestApp) =>
  app.calls('AUTH').filter(({ operation }) => operation === 'getAccessTokenAsync');

test('sends events without an access token, other requests with token, experiments and metadata', async () => {
  const app = await createTestApp();
  const { listService } = app.services;
  const previousCount = tokenRequests(app).length;
  await app.do(() => listService.logEvents({ eventName: 'Tap' }));
  expect(last(app).headers).toMatchObject({ 'x-crv-access-token': 'unauthenticated', 'x-crv-trivexs': '' });
  expect(tokenRequests(app)).toHaveLength(previousCount);

  expect(await app.do(() => listService.getPreferences(['NEW_MENU', 'OTHER']))).toEqual({
    trivexTreatments: { NEW_MENU: 'C', OTHER: 'C' },
  });
  const { headers, path } = last(app);
  expect(path).toBe('/norrashoppinglists/api/getpreferences');
  expect(headers).toMatchObject({
    'x-crv-access-token': 'token-of-ann',
    'x-crv-trivexs': 'NEW_MENU,OTHER',
    'x-crv-marketplace': 'US',
  });
  expect(JSON.parse(headers['x-crvn-ns-metadata'] ?? '')).toMatchObject({ requestType: 'GVM', isTest: false });
});

test('names the selected store in each request of the in-store view', async () => {
  const flags = { isIntegratedListStoreSelectorInStoreEnabledSelector: true };
  const app = await createTestApp({ flags });
  Object.assign(featureStore(), { isFastPathFeatureSupported: () => true });
  vi.spyOn(app.services.lorunService, 'getLORUNApplicationId').mockResolvedValueOnce('');
  const contextOf = () => JSON.parse(last(app).headers['x-crvn-ns-context'] ?? 'null');

  await app.do(() => app.services.listService.fetchCorvaneLists());
  expect(contextOf()).toBeNull();
  app.store.dispatch(setStoreForInStoreViewSuccess(store, app.time.now));
  await app.do(() => app.services.listService.fetchCorvaneLists());
  expect(contextOf()).toMatchObject({ storeInformation: { storeId: 'S1', storeIdType: 'CLM' }, lorunAppId: '' });
  await app.do(() => app.services.listService.getRemoteSettings(['isJ4Eligible']));
  expect(contextOf()).toMatchObject({ lorunAppId: 'lorun-1' });
  expect(last(app).headers['x-crv-remote-settings']).toBe('{"remoteSettings":["isJ4Eligible"]}');
});

test('moves an item to a wish list', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  const { listService } = app.services;
  const [wishList] = (await app.do(() => listService.fetchCorvaneLists())) ?? [];
  expect(wishList).toMatchObject({ listName: 'Wish List' });
  const milk = app.item('Milk');
  const origin = { listId: milk.listId, dataStore: DataStore.NORRA_LIST };
  await app.do(() =>
    listService.moveListItem(milk, origin, { listId: wishList?.listId ?? '', dataStore: DataStore.WISH_LIST }),
  );
  expect(app.world.customers[ann.customerId]?.wishLists[0]?.items).toEqual(['Milk']);
});

test('sends the error and the whole state as diagnostics', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  await app.do(() => app.services.listService.logDebugData('Error', 5, LogLevel.Error, new TypeError('Oops')));
  expect(last(app).query).toEqual({ eventName: 'Error', logLevel: 'Error' });
  expect(last(app).body).toMatchObject({
    directedUserId: ann.directedId,
    eventTime: 5,
    isException: true,
    exceptionType: 'TypeError',
    rawData: expect.stringContaining('"Milk"'),
  });
});

test.each([
  [{}, ''],
  [{ logLevel: 'Debug', eventName: 'Load App' }, '/?eventName=Load%20App&logLevel=Debug'],
])('builds the query of %j as "%s"', (parameters, expected) => expect(constructQueryString(parameters)).toBe(expected));
