import { expect, test, vi } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { listFetchers } from '~/actions/fetch/listFetchers';
import { onStartPollingEvents } from '~/actions/fetch/poller';
import { onCompleteOrRestore, onEditListItem } from '~/actions/items/changeItems';
import { featureStore } from '~/core/features/current';
import { isProductRecommendationsMetadata } from '~/sdk/model/metadata';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';
import { setStoreForInStoreViewSuccess } from '~/state/stores/storeChoice';
import { json } from '../../../dev/services/http';
import { capitol } from '../../../dev/services/places';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { tryAutoIngress } from './autoIngress';
import { setStoreForInStoreView, tryStoreForInStoreView, unsetStoreForInStoreView } from './chooseStore';
import { changePostalCode, fetchStoresList } from './findStores';
import { toggleSubscriptionFromStore } from './saveStores';
import { appScope, type StoreScope, tabScope } from './storeScope';

const scopes = [
  ['the app', appScope],
  ['a tab', tabScope(GVM_BRAND_ID)],
] as const;
const flags = { isInStoreEnabled: true, isFastPathFeatureSupported: true };
const host = { position: capitol, permissions: { location: true, notifications: true } };

const choiceOf = (app: TestApp, scope: StoreScope) => scope.choice(app.state()) ?? expect.fail('No choice');
const listOf = (app: TestApp, scope: StoreScope = appScope) => choiceOf(app, scope).storeList ?? [];
const idsOf = (app: TestApp, scope?: StoreScope) => listOf(app, scope).map(({ id }) => id.replace('place-', ''));

/** Starts an app and searches for stores. */
async function startAppWithStores(scope: StoreScope = appScope, items: readonly string[] = []) {
  const app = await createTestApp({ flags, host, items });
  await app.do(fetchStoresList(true, scope));
  const store = (id: string) => listOf(app, scope).find((listed) => listed.id === `place-${id}`) ?? expect.fail(id);
  const chosen = () => scope.selectedStore(app.state())?.id.replace('place-', '');
  return { app, store, chosen };
}

test.each(scopes)('%s lists the selected store first, then the nearest', async (_, scope) => {
  const { app, store } = await startAppWithStores(scope);
  const nearest = scope === appScope ? ['10101', '20101', '10102'] : ['10101', '10102', '10106'];
  expect(idsOf(app, scope).slice(0, 3)).toEqual(nearest);
  expect(listOf(app, scope).some(({ brandId }) => brandId === BRIZO_BRAND_ID)).toBe(scope === appScope);
  expect(listOf(app, scope)[0]?.distance?.distance).toBeCloseTo(0.4, 1);
  expect(choiceOf(app, scope).customerLocation?.postalCode).toBe('53703');

  // The store was removed from the saved ones since: its copy in the selection is out of date.
  const chosen = { ...store('10111'), subscribedForGeofencing: true };
  app.store.dispatch(scope.toScopedAction(setStoreForInStoreViewSuccess(chosen, 1)));
  await app.do(fetchStoresList(true, scope));
  expect(idsOf(app, scope).slice(0, 2)).toEqual(['10111', '10101']);
  expect(listOf(app, scope)[0]?.subscribedForGeofencing).toBe(false);
});

test.each(scopes)('%s keeps the result of the newest search, even if an older one ends later', async (_, scope) => {
  const { app } = await startAppWithStores(scope);
  app.setConditions('getallplaces', { responseDelayMs: 4_000 });
  void app.store.dispatch(changePostalCode('53593', true, scope));
  await app.time.pass(1_000);
  app.setConditions('getallplaces', { responseDelayMs: 8_000, isRequestLost: true });
  void app.store.dispatch(changePostalCode('53532', true, scope));
  await app.do(changePostalCode('53562', true, scope));
  await app.time.pass(60_000);
  expect(choiceOf(app, scope)).toMatchObject({ savedPostalCode: '53562', waitingForStoreList: false });
  expect(idsOf(app, scope)[0]).toBe('10103');
  expect(choiceOf(app, scope).fetchStoresError).toBeUndefined();
});

test.each(scopes)('%s explains to the customer why there are no stores', async (_, scope) => {
  const { app } = await startAppWithStores(scope);
  const before = idsOf(app, scope);
  const failure = () => [
    choiceOf(app, scope).fetchStoresError?.message,
    choiceOf(app, scope).fetchStoresErrorAllowRetry,
  ];
  await app.do(changePostalCode('99999', false, scope));
  expect(failure()).toEqual(['No stores available in 99999', false]);
  expect(choiceOf(app, scope).savedPostalCode).toBeUndefined();
  app.setConditions('getallplaces', { rejection: json({ errorType: 'InternalServerException' }, 500) }, 2);
  await app.do(fetchStoresList(false, scope));
  expect(failure()).toEqual(['Was not possible to get stores, please try refreshing or changing postal code.', true]);
  app.setConditions('getallplaces', { isRequestLost: true }, 9);
  await app.do(changePostalCode('53703', false, scope));
  expect(failure()).toEqual(['Poor connection, please try again.', true]);
  expect(idsOf(app, scope)).toEqual(before);
});

test.each(scopes)(
  '%s accepts a postal code only if its area has stores, even if all of them are saved',
  async (_, scope) => {
    const { app, store } = await startAppWithStores(scope);
    await app.do(toggleSubscriptionFromStore(store('10101')));
    await app.do(changePostalCode('99999', true, scope));
    expect(choiceOf(app, scope).fetchStoresError?.message).toBe('No stores available in 99999');
    expect(choiceOf(app, scope).savedPostalCode).toBeUndefined();

    for (const id of Object.keys(app.world.places)) if (id !== 'place-10101') delete app.world.places[id];
    await app.do(changePostalCode('53704', true, scope));
    expect(choiceOf(app, scope).savedPostalCode).toBe('53704');
  },
);

test.each(scopes)('%s has no stores outside the United States, and sends no request', async (_, scope) => {
  const app = await createTestApp({ flags, host: { ...host, marketplace: 'UK' } });
  await app.do(fetchStoresList(true, scope));
  expect(listOf(app, scope)).toEqual([]);
  await app.do(changePostalCode('53703', true, scope));
  expect(choiceOf(app, scope).fetchStoresError?.message).toBe('No stores available in 53703');
  expect(app.sent('getallplaces')).toEqual([]);
});

test.each(scopes)('%s finds stores near the default address without a location module', async (_, scope) => {
  const app = await createTestApp({ flags });
  await app.do(fetchStoresList(false, scope));
  expect(idsOf(app, scope)).toContain('10101');
});

test('a permission check that fails ends the search of a tab, but not that of the app', async () => {
  const app = await createTestApp({ flags, host });
  vi.spyOn(app.services.locationService, 'checkLocationPermission').mockRejectedValue(new Error('No permissions'));
  for (const [, scope] of scopes) await app.do(fetchStoresList(false, scope));
  const hasFailed = scopes.map(([, scope]) => choiceOf(app, scope).fetchStoresError !== undefined);
  expect(hasFailed).toEqual([false, true]);
});

test.each(scopes)('%s selects a store while the list is being read and changed', async (_, scope) => {
  const { app, store, chosen } = await startAppWithStores(scope, ['Milk', 'Eggs']);
  app.store.dispatch(onStartPollingEvents());
  app.setConditions('getlistitems', { responseDelayMs: 5_000 });
  await app.time.pass(10_100);
  const callback = vi.fn();
  const choosing = app.do(setStoreForInStoreView(store('10102'), 'Manual', callback, scope));
  await app.do(onCompleteOrRestore(app.item('Milk'), 0));
  await choosing;
  expect(callback).toHaveBeenCalledExactlyOnceWith(undefined);
  expect(chosen()).toBe('10102');
  expect(app.rows()).toEqual(['(Milk)', 'Eggs']);
  expect(app.banners).toEqual([]);
  const contexts = app.requests.flatMap(({ path, headers }) =>
    path.includes('getlistitems') ? (headers['x-crvn-ns-context'] ?? []) : [],
  );
  expect(contexts.at(-1)).toContain('"storeId":"10102"');
});

test('keeps aisles although the v2 API does not return them', async () => {
  const app = await createTestApp({ flags: { ...flags, isListSdkV2Enabled: true }, host, items: ['Milk'] });
  await app.do(fetchStoresList(true));
  await app.do(setStoreForInStoreView(listOf(app)[0] ?? expect.fail()));
  const hasAisle = () => app.item('Milk').listItemMetadata?.some(isProductRecommendationsMetadata);
  expect(hasAisle()).toBe(true);
  app.store.dispatch(onStartPollingEvents());
  await app.time.pass(25_000);
  expect(hasAisle()).toBe(true);
});

/** Reads the item's aisles from its products at the store. */
const aislesOf = (app: TestApp, name: string) =>
  JSON.stringify(app.item(name).listItemMetadata?.filter(isProductRecommendationsMetadata)).match(/AISLE \d+/g) ?? [];

test.each([
  ['v1', false],
  ['v2', true],
])('an item keeps its aisle when it is completed, and gets another one after a new name, %s', async (_, isV2) => {
  const { app, store } = await startAppWithStores(appScope, ['Milk', 'Olive oil']);
  vi.spyOn(featureStore(), 'isListSdkV2Enabled').mockReturnValue(isV2);
  await app.do(setStoreForInStoreView(store('10101')));
  const aisles = aislesOf(app, 'Milk');
  expect(aisles).toContain('AISLE 11');
  for (let tap = 0; tap < 2; tap++) await app.do(onCompleteOrRestore(app.item('Milk'), 0));
  expect(aislesOf(app, 'Milk')).toEqual(aisles);
  await app.do(onFetchAllItems('Get_list_items'));
  expect(aislesOf(app, 'Milk')).toEqual(aisles);

  await app.do(onEditListItem(app.item('Milk'), 'Cereal', 0));
  expect(aislesOf(app, 'Cereal')).toEqual([]);
  await app.do(onFetchAllItems('Get_list_items'));
  expect(aislesOf(app, 'Cereal')).toContain('AISLE 7');

  // Renamed and back again: the service sees no change since the last read, but the products are missing here.
  for (const name of ['Milk', 'Cereal'])
    await app.do(onEditListItem(app.list().listItems.at(-1) ?? expect.fail(), name, 0));
  await app.do(onFetchAllItems('Get_list_items'));
  expect(aislesOf(app, 'Cereal')).toContain('AISLE 7');
});

test.each([
  ['v1', false],
  ['v2', true],
])('a store has its aisles again after it was deselected and selected again, %s', async (_, isV2) => {
  const { app, store } = await startAppWithStores(appScope, ['Milk']);
  vi.spyOn(featureStore(), 'isListSdkV2Enabled').mockReturnValue(isV2);
  await app.do(setStoreForInStoreView(store('10101')));
  await app.do(unsetStoreForInStoreView());
  await app.do(listFetchers(app.state()).current('Get_list_items'));
  expect(aislesOf(app, 'Milk')).toEqual([]);
  await app.do(setStoreForInStoreView(store('10101')));
  expect(aislesOf(app, 'Milk')).toContain('AISLE 11');
});

test.each(scopes)('%s keeps the previous store if another one cannot be loaded', async (_, scope) => {
  const { app, store, chosen } = await startAppWithStores(scope);
  await app.do(setStoreForInStoreView(store('10101'), 'Manual', undefined, scope));
  app.setConditions('getlistitems', { rejection: json({}, 500) });
  const callback = vi.fn();
  await app.do(setStoreForInStoreView(store('10102'), 'Manual', callback, scope));
  const problem = new Error('Unable to load in-store view, please try later.');
  expect(callback).toHaveBeenCalledExactlyOnceWith(problem);
  const ended = { inStoreRequestMetadataOverride: undefined, storeIdsWaitingForSelection: [] };
  expect(choiceOf(app, scope)).toMatchObject({ ...ended, setStoreError: problem });
  expect(chosen()).toBe('10101');

  // An attempt without a commit leaves nothing behind.
  expect(await app.do(tryStoreForInStoreView(store('10102'), 'Manual', scope))).toBeUndefined();
  expect(choiceOf(app, scope)).toMatchObject(ended);
  expect(chosen()).toBe('10101');
});

test('ends the selection of a store if the host fails to provide request headers', async () => {
  const { app, store, chosen } = await startAppWithStores();
  vi.spyOn(app.services.lorunService, 'getLORUNApplicationId').mockRejectedValue(new Error('No regions'));
  await app.do(setStoreForInStoreView(store('10101')));
  expect(app.state().store.storeIdsWaitingForSelection).toEqual([]);
  expect(chosen()).toBeUndefined();
});

test('removes a saved store, even while it is selected', async () => {
  const { app, store } = await startAppWithStores();
  await app.do(setStoreForInStoreView(store('10101')));
  await app.do(toggleSubscriptionFromStore(store('10101')));
  expect(store('10101').subscribedForGeofencing).toBe(true);
  await app.do(fetchStoresList(true));
  app.clearRequests();
  await app.do(toggleSubscriptionFromStore(store('10101')));
  expect(app.sent('unsubscribePlaceForGeofenceNotification/place-10101')).toEqual([{}]);
  expect(store('10101').subscribedForGeofencing).toBe(false);
});

test('a rejected save ends, and leaves the store unsaved', async () => {
  const { app, store } = await startAppWithStores();
  app.setConditions('subscribePlaceForGeofenceNotification', { rejection: json({}, 500) });
  await app.do(toggleSubscriptionFromStore(store('10101')));
  expect([app.state().store.storeIdsWaitingForSubscription, store('10101').subscribedForGeofencing]).toEqual([
    [],
    false,
  ]);
});

test.each([
  ['the nearest store with aisles', capitol, undefined, '10101'],
  ['the store of a link if no store is near', { latitude: 40, longitude: -80 }, 'place-10105', '10105'],
  ['the manually chosen store if there is neither', { latitude: 40, longitude: -80 }, undefined, '10102'],
])('selects automatically %s', async (_, position, linked, expected) => {
  const { app, store, chosen } = await startAppWithStores();
  Object.assign(featureStore(), { isTreskGeolocationAutoIngressEnabledSelector: () => true });
  await app.do(setStoreForInStoreView(store('10102')));
  await app.do(setStoreForInStoreView(store('10103'), 'Geolocation'));
  // Within the range of the store at the Capitol.
  app.settings.position = position === capitol ? (store('10101').geolocation ?? undefined) : position;
  await app.do(tryAutoIngress(linked));
  expect(chosen()).toBe(expected);
});
