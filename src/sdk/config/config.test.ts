import { expect, test, vi } from 'vitest';
import { createSdkDevice } from '../../../dev/testing/sdkDevice';
import { KOVARecorder } from './kovaRecorder';
import { SDKModuleInjectionManager } from './moduleInjection';

test('session data accumulates, even in concurrent calls, and given values take precedence', async () => {
  const { sessionData } = createSdkDevice().tools;
  await Promise.all([
    sessionData.addData({ screenWidth: 390, appName: 'Mine' }),
    sessionData.addData({ sessionId: 's1' }),
  ]);
  const data = await sessionData.addData({ directedId: 'crvn1.account.X' });
  expect(data).toMatchObject({ screenWidth: 390, sessionId: 's1', directedId: 'crvn1.account.X', appName: 'Gvm' });
  expect(data).toMatchObject({ osVersion: '15', deviceOS: 'android', marketplaceId: 'US', frameworkVersion: '4.2' });
});

test('session data keeps a customer who signs in while the host is slow', async () => {
  const { sessionData } = createSdkDevice().tools;
  const added = sessionData.addData({ directedId: 'crvn1.account.ANN' });
  sessionData.setCustomer('crvn1.account.SAM');
  expect(await added).toMatchObject({ appName: 'Gvm', directedId: 'crvn1.account.SAM' });
});

test('session data stays unchanged if the host fails', async () => {
  const { modules, sessionData } = createSdkDevice().tools;
  const before = await sessionData.addData({ sessionId: 's1' });
  const failing = { ...modules.getAppInfoService(), getFrameworkVersionAsync: () => Promise.reject(new Error('gone')) };
  modules.setAppInfoService(failing);
  await expect(sessionData.addData({ sessionId: 's2' })).rejects.toThrow('gone');
  expect(sessionData.getData()).toBe(before);
});

test('each call records one event, named after its outcome and timed from the start', () => {
  let now = 1000;
  const events: string[][] = [];
  const modules = new SDKModuleInjectionManager();
  modules.setEnvironmentService({ isMobileBetaBuild: () => true } as never);
  modules.setMetricLoggerModuleService({
    createMetricEvent() {
      const data: string[] = [];
      const add = (name: string, value: number) => {
        data.push(`${name} ${value}`);
        return event;
      };
      const event = { data, addCounter: add, addTimer: add };
      return event;
    },
    recordMetricEvent: ({ data }: { data: string[] }) => events.push(data),
  } as never);

  const recorder = new KOVARecorder({ clock: { now: () => now }, modules }, 'op', now);
  now += 250;
  recorder.record();
  recorder.recordStatus(true);
  recorder.recordStatus(false, 40);
  recorder.recordStatusWithSuffix(undefined, '_success', 7);
  expect(events).toEqual([
    ['op.mbp 1', 'op.Time.mbp 250'],
    ['op.Success.mbp 1', 'op.Time.mbp 250'],
    ['op.Failure.mbp 1', 'op.Time.mbp 40'],
    ['op_success.mbp 1', 'op.Time.mbp 7'],
  ]);
});

test('errors of the metric logger never reach the caller', async () => {
  const { modules, kova } = createSdkDevice().tools;
  const logger = modules.getMetricLoggerModuleService();
  const recordMetricEvent = vi.fn(() => Promise.reject(new Error('full')));
  modules.setMetricLoggerModuleService({ ...logger, recordMetricEvent });
  kova.start('op').record();
  modules.setMetricLoggerModuleService({ ...logger, createMetricEvent: () => JSON.parse('{') });
  expect(() => kova.start('op').record()).not.toThrow();
  expect(recordMetricEvent).toHaveBeenCalledOnce();
});
