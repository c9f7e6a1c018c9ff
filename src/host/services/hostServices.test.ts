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
])('the stage "%s" is told as "%s"', async (native, told) => {
  app.Environment.getDeploymentStageAsync = async () => native;
  expect(await createServices().environmentServiceImpl.getDeploymentStageAsync()).toBe(told);
});

test.each([
  ['1.0', '4.2.0'],
  ['77', '77'],
])('the package version "%s" is told as "%s"', async (native, told) => {
  app.Environment.getPackageVersionAsync = async () => native;
  expect(await createServices().environmentServiceImpl.getPackageVersionAsync()).toBe(told);
});

test('what the app does not tell has a value all the same', async () => {
  app.AppInfo.getApplicationInstallIdAsync = undefined;
  app.Auth.getUserInfoAsync = async () => ({});
  const { appInfoServiceImpl, authServiceImpl } = createServices();
  expect(await appInfoServiceImpl.getApplicationInstallIdAsync()).toBe('GvmMobile');
  expect(await authServiceImpl.getUserInfoAsync()).toEqual({
    ...{ directedId: '', email: '', fullName: '', givenName: '' },
    ...{ isRecognized: false, isBusiness: false, isKibbo: false, isSolvo: false },
  });
});

test('a prompt for sign-in is only counted, with marketplace and version', async () => {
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

test('each metric reaches the app once', async () => {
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

test('of all pages, the app opens its store selector only', () => {
  const { appNavServiceImpl: nav } = createServices();
  nav.forward('ListPage', {});
  nav.navigateToUrl('https://www.corvane.example');
  expect(log.calls('StoreInfo')).toEqual([]);
  expect(metrics()).toMatchObject([{ counters: { Navigate_to_url: 1 } }]);
  nav.forward('StoreSelectionPage', {});
  expect(log.calls('StoreInfo')).toMatchObject([{ operation: 'launchStoreSelector' }]);
});

test.each<[string, string, unknown, string[], string[], string[]]>([
  ['a new item is added', 'AddItem', { name: 'Eggs' }, ['Milk', '(Rice)', 'Eggs'], ['SavingsTab'], []],
  ['letter case makes a new one', 'AddItem', { name: 'milk' }, ['Milk', '(Rice)', 'milk'], ['SavingsTab'], []],
  [
    'it can come from elsewhere',
    'AddProductItem',
    { name: 'Eggs', clickEventType: 'Coupon' },
    ['Milk', '(Rice)', 'Eggs'],
    ['Coupon'],
    [],
  ],
  ['a completed one comes back', 'AddItem', { name: 'Rice' }, ['Milk', 'Rice'], ['SavingsTab'], []],
  ['an open one stays', 'AddItem', { name: 'Milk' }, ['Milk', '(Rice)'], [], ['Add_item_error_duplicate']],
  ['nonsense costs itself', 'AddItem', 'Eggs', ['Milk', '(Rice)'], [], ['Add_item_error_other']],
])('from other pages of the app: %s', async (_, event, payload, rows, clickEventTypes, errors) => {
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
  const told = phone.sent('logevents').map((body) => Object(body).clickEventType);
  expect(told).toEqual(clickEventTypes);
  expect(metrics().flatMap((metric) => Object.keys(Object(metric).counters))).toEqual(errors);
});

test('an item that comes while there is no list, or while the onboarding covers it, is counted as lost', () => {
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
