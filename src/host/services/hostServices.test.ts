import { beforeEach, expect, onTestFinished, test } from 'vitest';
import { onCompleteOrRestore } from '~/actions/items/changeItems';
import { appEvents } from '~/platform/appEvents';
import type { AppModules } from '~/platform/appModules';
import { provideNativeModules } from '~/platform/native.web';
import type { ListSdkFacade } from '~/start/listSdkFacade';
import { type CallLog, createCallLog } from '../../../dev/host/callLog';
import { createNativeModules } from '../../../dev/host/nativeModules';
import { SimulatedStorage } from '../../../dev/simulation/storage';
import { VirtualTime } from '../../../dev/simulation/virtualTime';
import { createTestApp } from '../../../dev/testing/testApp';
import { createShell } from '../shell';
import { createHostServices } from './hostServices';

let app: AppModules;
let log: CallLog;
beforeEach(() => {
  log = createCallLog();
  app = createNativeModules(() => ({}), log);
  provideNativeModules(app);
});
const storage = new SimulatedStorage(new VirtualTime()).open().storage;
const createServices = (ListSdk = {} as ListSdkFacade) =>
  createHostServices({ ListSdk, MainPage: () => null }, storage, storage);
const metrics = () => log.calls('MetricLogger').flatMap((call) => call.args);

test.each([
  ['Beta', 'Alpha'],
  ['Gamma', 'Gamma'],
])('maps the stage "%s" to "%s"', async (native, expected) => {
  app.Environment.getDeploymentStageAsync = async () => native;
  expect(await createServices().environmentServiceImpl.getDeploymentStageAsync()).toBe(expected);
});

test.each([
  ['1.0', '4.2.0'],
  ['77', '77'],
])('maps the package version "%s" to "%s"', async (native, expected) => {
  app.Environment.getPackageVersionAsync = async () => native;
  expect(await createServices().environmentServiceImpl.getPackageVersionAsync()).toBe(expected);
});

test('fills in values that the app leaves out', async () => {
  app.AppInfo.getApplicationInstallIdAsync = undefined;
  app.Auth.getUserInfoAsync = async () => ({});
  const { appInfoServiceImpl, authServiceImpl } = createServices();
  expect(await appInfoServiceImpl.getApplicationInstallIdAsync()).toBe('GvmMobile');
  expect(await authServiceImpl.getUserInfoAsync()).toEqual({
    ...{ directedId: '', email: '', fullName: '', givenName: '' },
    ...{ isRecognized: false, isBusiness: false, isKibbo: false, isSolvo: false },
  });
});

test('only counts a sign-in prompt, with marketplace and version', async () => {
  expect(await createServices().authServiceImpl.promptSignInAsync()).toBe(true);
  expect(metrics()).toEqual([
    {
      channel: 'GvmMobileApp',
      strings: { MarketplaceID: 'US', 'GvmMobile:version': '4.2.0' },
      counters: { Prompt_sign_in: 1 },
      timers: {},
    },
  ]);
});

test('sends each metric to the app once', async () => {
  const { metricLoggerServiceImpl: logger } = createServices();
  await logger.recordMetricEvent(logger.createMetricEvent().addTimer('Load', 12));
  const pageHit = logger.createClickstreamMetricEvent('pages').setAnonymous(true);
  pageHit.addDataPoint({ name: 'key', value: 'a', type: logger.DataPointTypeCK, sample: 1 }).record();
  await logger.recordClickstreamMetricEvent(pageHit);
  expect(metrics()).toEqual([
    { channel: 'GvmMobileApp', strings: {}, counters: {}, timers: { Load: 12 } },
    {
      ...{ channel: 'pages', usageInfo: {}, isAnonymous: true },
      dataPoints: [{ name: 'key', value: 'a', type: '3', sample: 1 }],
    },
  ]);
});

test('opens the store selector, and no other page', () => {
  const { appNavServiceImpl: nav } = createServices();
  nav.forward('ListPage', {});
  nav.navigateToUrl('https://www.corvane.example');
  expect(log.calls('StoreInfo')).toEqual([]);
  expect(metrics()).toMatchObject([{ counters: { Navigate_to_url: 1 } }]);
  nav.forward('StoreSelectionPage', {});
  expect(log.calls('StoreInfo')).toMatchObject([{ operation: 'launchStoreSelector' }]);
});

test.each<[string, string, unknown, string[], string[], string[]]>([
  ['adds a new item', 'AddItem', { name: 'Eggs' }, ['Milk', '(Rice)', 'Eggs'], ['SavingsTab'], []],
  [
    'adds an item that differs only in case',
    'AddItem',
    { name: 'milk' },
    ['Milk', '(Rice)', 'milk'],
    ['SavingsTab'],
    [],
  ],
  [
    'adds a product with its own click type',
    'AddProductItem',
    { name: 'Eggs', clickEventType: 'Coupon' },
    ['Milk', '(Rice)', 'Eggs'],
    ['Coupon'],
    [],
  ],
  ['restores a completed item', 'AddItem', { name: 'Rice' }, ['Milk', 'Rice'], ['SavingsTab'], []],
  [
    'counts an open item as a duplicate',
    'AddItem',
    { name: 'Milk' },
    ['Milk', '(Rice)'],
    [],
    ['Add_item_error_duplicate'],
  ],
  ['ignores an invalid payload', 'AddItem', 'Eggs', ['Milk', '(Rice)'], [], ['Add_item_error_other']],
])('on an event of another page of the app, %s', async (_, event, payload, rows, clickEventTypes, errors) => {
  const phone = await createTestApp({ items: ['Milk', 'Rice'] });
  await phone.do(onCompleteOrRestore(phone.item('Rice'), 1));
  phone.clearRequests();
  const { listService } = createServices(phone.core.ListSdk);
  onTestFinished(listService.stop);
  // Each new main page starts it once more.
  for (const _page of [1, 2, 3]) listService.start();
  appEvents.emit(event, payload);
  await phone.time.pass(2_000);
  expect(phone.rows()).toEqual(rows);
  const sentClickTypes = phone.sent('logevents').map((body) => Object(body).clickEventType);
  expect(sentClickTypes).toEqual(clickEventTypes);
  expect(metrics().flatMap((metric) => Object.keys(Object(metric).counters))).toEqual(errors);
});

test('counts an item as lost if there is no list, or while the onboarding shows', () => {
  const lists = { getCurrentListId: () => 'gone', getList: () => undefined } as unknown as ListSdkFacade;
  const services = createServices(lists);
  services.listService.start();
  onTestFinished(services.listService.stop);
  appEvents.emit('AddItem', { name: 'Eggs' });
  createShell(services, { isNavigateIn: true });
  appEvents.emit('AddItem', { name: 'Eggs' });
  expect(metrics().flatMap((metric) => Object.keys(Object(metric).counters))).toEqual([
    'Add_item_error_no_list',
    'Add_item_error_other',
    'Add_item_error_NSLCoreNotLoaded',
  ]);
});
