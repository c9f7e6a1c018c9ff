import { beforeEach, expect, test } from 'vitest';
import type { AppModules } from '~/platform/appModules';
import { provideNativeModules } from '~/platform/native.web';
import { type CallLog, createCallLog } from '../../../dev/host/calls';
import { createNativeModules } from '../../../dev/host/nativeModules';
import { createHostServices } from './hostServices';

let app: AppModules;
let log: CallLog;
beforeEach(() => {
  log = createCallLog();
  app = createNativeModules(() => ({}), log);
  provideNativeModules(app);
});
const metrics = () => log.calls('MetricLogger').flatMap((call) => call.args);

test.each([
  ['Beta', 'Alpha'],
  ['Gamma', 'Gamma'],
])('the stage "%s" is told as "%s"', async (native, told) => {
  app.Environment.getDeploymentStageAsync = async () => native;
  expect(await createHostServices().environmentServiceImpl.getDeploymentStageAsync()).toBe(told);
});

test.each([
  ['1.0', '4.2.0'],
  ['77', '77'],
])('the package version "%s" is told as "%s"', async (native, told) => {
  app.Environment.getPackageVersionAsync = async () => native;
  expect(await createHostServices().environmentServiceImpl.getPackageVersionAsync()).toBe(told);
});

test('what the app does not tell has a value all the same', async () => {
  app.AppInfo.getApplicationInstallIdAsync = undefined;
  app.Auth.getUserInfoAsync = async () => ({});
  const { appInfoServiceImpl, authServiceImpl } = createHostServices();
  expect(await appInfoServiceImpl.getApplicationInstallIdAsync()).toBe('GvmMobile');
  expect(await authServiceImpl.getUserInfoAsync()).toEqual({
    ...{ directedId: '', email: '', fullName: '', givenName: '' },
    ...{ isRecognized: false, isBusiness: false, isKibbo: false, isSolvo: false },
  });
});

test('a prompt for sign-in is only counted, with marketplace and version', async () => {
  expect(await createHostServices().authServiceImpl.promptSignInAsync()).toBe(true);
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
  const { metricLoggerServiceImpl: logger } = createHostServices();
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
