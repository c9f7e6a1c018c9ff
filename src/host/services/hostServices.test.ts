import { beforeEach, expect, test } from 'vitest';
import { provideNativeModules } from '~/platform/native.web';
import { createTestApp } from '../testApp';
import { createHostServices } from './hostServices';

let app: ReturnType<typeof createTestApp>;
beforeEach(() => {
  app = createTestApp();
  provideNativeModules(app.modules);
});

test.each([
  ['Beta', 'Alpha'],
  ['Gamma', 'Gamma'],
])('the stage "%s" is told as "%s"', async (native, told) => {
  app.modules.Environment.getDeploymentStageAsync = async () => native;
  expect(await createHostServices().environmentServiceImpl.getDeploymentStageAsync()).toBe(told);
});

test.each([
  ['1.0', '4.2.0'],
  ['77', '77'],
])('the package version "%s" is told as "%s"', async (native, told) => {
  app.modules.Environment.getPackageVersionAsync = async () => native;
  expect(await createHostServices().environmentServiceImpl.getPackageVersionAsync()).toBe(told);
});

test('what the app does not tell has a value all the same', async () => {
  const { appInfoServiceImpl, authServiceImpl } = createHostServices();
  expect(await appInfoServiceImpl.getApplicationInstallIdAsync()).toBe('GvmMobile');
  expect(await authServiceImpl.getUserInfoAsync()).toEqual({
    ...{ directedId: '', email: '', fullName: '', givenName: '' },
    ...{ isRecognized: false, isBusiness: false, isKibbo: false, isSolvo: false },
  });
});

test('a prompt for sign-in is only counted, with marketplace and version', async () => {
  expect(await createHostServices().authServiceImpl.promptSignInAsync()).toBe(true);
  expect(app.recorded).toEqual([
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
  expect(app.recorded).toEqual([
    { channel: 'GvmMobileApp', strings: {}, counters: {}, timers: { Load: 12 } },
    {
      ...{ channel: 'pages', usageInfo: {}, isAnonymous: true },
      dataPoints: [{ name: 'key', value: 'a', type: '3', sample: 1 }],
    },
  ]);
});
