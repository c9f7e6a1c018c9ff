import { expect, test } from 'vitest';
import { onStartPollingEvents } from '~/actions/fetch/poller';
import { featureStore } from '~/core/features/current';
import type { ErrorHandler } from '~/platform/interfaces';
import { fetchStoresListStart, setPostalCode } from '~/sdk/activities/places/storeActions';
import { startMetricSync } from '~/state/metric';
import { storedProfiles } from '~/state/profiles/profiles';
import { toTabAction } from '~/state/shopping/storeSelections';
import { GVM_BRAND_ID } from '~/state/stores/eligibility';
import { getIStoreFromJ4StoreSelectorData } from '~/state/stores/j4Store';
import { onAddItemViewStateUpdate, onLoadAddItemView } from '~/state/uiState';
import { type ServiceResponse, text } from '../../dev/services/http';
import { ann } from '../../dev/services/people';
import { createTestApp, type TestApp } from '../../dev/testing/testApp';
import { initGlobalException } from './globalException';
import { loadApp } from './loadApp';
import { onPageExit, setupApp } from './page';
import { onLoadConfig } from './remoteConfig';

const eventsOf = (app: TestApp) => app.sent('logevents').map((body): string => Object(body).eventName);

test('a poll without changes writes nothing; its time is stored when the app leaves the foreground', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  app.store.dispatch(onStartPollingEvents());
  await app.time.pass(2_000);
  const { calls } = app.storage;
  const { allLists } = app.state().list;
  await app.time.pass(60_000);
  expect(app.storage.calls).toBe(calls);
  expect(app.state().list.allLists).toBe(allLists);

  const { lastRefresh } = app.state().list;
  await app.turnTo('background');
  const next = await createTestApp({ storage: app.storage, isOpen: false });
  expect(next.state().list.lastRefresh).toBe(lastRefresh);
});

const A = 'EXPERIMENT_A';
const B = 'EXPERIMENT_B';

test.each<[string, object, object, object, ServiceResponse | undefined]>([
  ['come from the host if it knows all experiments', { a: A }, { getFeatureFlag: 'T1' }, { [A]: 'T1' }, undefined],
  ['are empty without experiments', {}, {}, {}, undefined],
  [
    'come from the service without a host module',
    { a: A, b: B },
    { FEATURE_ACCESS: false },
    { [A]: 'C', [B]: 'C' },
    undefined,
  ],
  ['come from the service if the host knows none', { a: A }, { getFeatureFlag: '' }, { [A]: 'C' }, undefined],
  ['come from the service after an odd result', { a: A }, { getFeatureFlag: { T: 1 } }, { [A]: 'C' }, undefined],
  ['are empty if the service fails, too', { a: A }, { getFeatureFlag: '' }, {}, text('DependencyFailure', 500)],
])('experiment treatments %s', async (_, experiments, results, treatments, rejection) => {
  const modules = 'FEATURE_ACCESS' in results ? { FEATURE_ACCESS: false } : { FEATURE_ACCESS: { ...results } };
  const app = await createTestApp({ host: { modules } });
  featureStore().getTrivexList = () => ({ ...experiments });
  if (rejection) app.setConditions('getpreferences', { rejection });
  await app.do(onLoadConfig());
  expect(app.state().remoteConfig.preferences.trivexTreatments).toEqual(treatments);
  expect(app.state().appState.configInitialized).toBe(true);
});

test('loads remote settings only for the first-use tour', async () => {
  const app = await createTestApp();
  await app.do(onLoadConfig());
  expect(app.sent('getremotesettings')).toEqual([]);
  featureStore().isFtuxV2EnabledForLapsedCustomers = () => true;
  await app.do(onLoadConfig());
  const requests = app.requests.filter(({ path }) => path.includes('getremotesettings'));
  expect(requests.map(({ headers }) => headers['x-crv-remote-settings'])).toEqual([
    '{"remoteSettings":["hasUsedBazro","hasLapsedBazro"]}',
  ]);
  expect(Object.keys(app.state().remoteConfig.remoteSettings)).toContain('hasUsedBazro');
});

test('a local market loads its store and the CSRF token for online shopping', async () => {
  const store = { name: 'Corner', store: { storeRegion: 'R1', brandId: 'B1' } };
  const app = await createTestApp({
    flags: { isOrderMyGroceryEnabledSelector: true },
    host: { modules: { J4_STORE_SELECTOR: { getStoreData: store } } },
  });
  await app.do(loadApp());
  expect(app.state().csrf.csrfTokens).toMatchObject([{ scope: 'korrin' }]);
  await app.do(setupApp('www.greyvale.example?clmBrandId=B1&instore=true'));
  expect(app.state().store.j4StoreSelectorData).toMatchObject(store);
  app.store.dispatch(onPageExit());
  expect(app.state().store.j4StoreSelectorData).toBeUndefined();
});

test('records each change to background and foreground once, even if the page was set up twice', async () => {
  const app = await createTestApp();
  app.store.dispatch(setupApp());
  app.store.dispatch(setupApp('app://list?ref_=push'));
  expect(app.state().appState.refTag).toBe('push');
  for (const status of ['inactive', 'background', 'active'] as const) await app.turnTo(status);
  const recorded = () => eventsOf(app).filter((name) => name.startsWith('Go_'));
  expect(recorded()).toEqual(['Go_to_background', 'Go_back_to_foreground']);
  app.store.dispatch(onPageExit());
  await app.turnTo('background');
  expect(recorded()).toHaveLength(2);
});

test('sends the state for debugging only after the list had time to render', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  const eventTime = app.services.clock.now();
  app.store.dispatch(setupApp());
  await app.time.pass(1_000);
  expect(app.sent('logdebugdata')).toEqual([]);
  await app.time.pass(2_000);
  expect(app.sent('logdebugdata')).toMatchObject([{ eventName: 'Load App', eventTime }]);
});

test('a restart restores stored choices, but no running tasks', async () => {
  const before = await createTestApp();
  const { dispatch } = before.store;
  dispatch(onLoadAddItemView());
  dispatch(onAddItemViewStateUpdate('Half a wor'));
  dispatch(setPostalCode('53703'));
  dispatch(toTabAction(GVM_BRAND_ID, setPostalCode('53704')));
  dispatch(toTabAction(GVM_BRAND_ID, fetchStoresListStart()));
  dispatch(startMetricSync());
  await before.connect(false);
  await before.time.pass(2_000);

  const { storage } = before;
  storage.texts.set('tooltipInfo', '{"data":[');
  const app = await createTestApp({ storage, isOpen: false });
  const { uiState, store, onlineShoppingRoot, sync, network, auth } = app.state();
  expect(uiState).toMatchObject({ isAddItemViewShown: true, addItemViewState: { currentText: '' } });
  expect(store.savedPostalCode).toBe('53703');
  expect(onlineShoppingRoot.storeSelections[GVM_BRAND_ID]?.inStoreState).toMatchObject({
    savedPostalCode: '53704',
    waitingForStoreList: false,
  });
  expect([sync.isSyncingMetrics, network.isOnline, auth.signInStatus]).toEqual([false, true, 'Unknown']);
  expect(auth.directedId).toBe(ann.directedId);
});

test('selects a store once the list has loaded for it', async () => {
  const app = await createTestApp();
  const { ListSdk } = app.core;
  const place = { city: 'Madison', postalCode: '53703', countryCode: 'US' };
  const store = getIStoreFromJ4StoreSelectorData({
    name: 'Corner',
    ...place,
    store: { storeRegion: 'R1', brandId: 'B1' },
  });
  const chosen = () => app.state().store.ingresses.map(({ type, store: { name } }) => [type, name]);

  app.setConditions('getlistitems', { rejection: text('DependencyFailure', 500) });
  ListSdk.setCurrentStore(store);
  await app.time.pass(1_000);
  expect(chosen()).toEqual([]);
  expect(app.state().store.setStoreError?.message).toBe('Unable to load in-store view, please try later.');

  ListSdk.setCurrentStore(store);
  await app.time.pass(1_000);
  expect(chosen()).toEqual([['Manual', 'Corner']]);
  ListSdk.setCurrentStore();
  expect(chosen()).toEqual([]);
});

test.each([
  ['kept for a week', 604_800_000, { availableCohorts: ['new'] }],
  ['dropped after a week', 604_800_001, {}],
])('stored profile cohorts are %s', (_, age, expected) => {
  let now = 1_000;
  const { write, read } = storedProfiles({ now: () => now });
  const written = write?.({ cohortsForTooltip: { availableCohorts: ['new'] } }) ?? {};
  now += age;
  const { cohortsForTooltip } = read?.(write?.(written) ?? {}, { version: 0, savedAt: 0 }) ?? {};
  expect(cohortsForTooltip).toEqual(expect.objectContaining(expected));
  expect(Object.keys(Object(cohortsForTooltip)).includes('availableCohorts')).toBe('availableCohorts' in expected);
});

test('passes uncaught errors to the previous handler, also offline', async () => {
  const app = await createTestApp();
  const received: unknown[] = [];
  let handler: ErrorHandler = (...error) => received.push(error);
  initGlobalException({ getHandler: () => handler, setHandler: (next) => (handler = next) }, app.services);
  const error = new TypeError(`No list\n${'x'.repeat(400)}`);
  handler(error, true);
  await app.time.pass(1_000);
  expect(app.sent('logdebugdata')).toMatchObject([{ eventName: 'Error', exceptionType: 'TypeError' }]);
  expect(app.counted(`Global_exception.Fatal_No_list_${'x'.repeat(269)}`)).toBe(1);

  await app.connect(false);
  handler('no error at all', false);
  await app.time.pass(30_000);
  expect(received).toEqual([
    [error, true],
    ['no error at all', false],
  ]);
});
