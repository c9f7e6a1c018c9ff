import { expect, test } from 'vitest';
import { getCustomTime } from '~/state/days';
import { finishedFtux } from '~/state/ftux';
import { loadRemoteSettingsComplete } from '~/state/remoteConfig';
import { createTestApp } from '../../../dev/testing/testApp';
import { decideFtux } from './decideFtux';

const lapsedSettings = { hasUsedBazro: 'true', hasLapsedBazro: 'true' };

type Case = {
  items?: string[];
  settings?: Record<string, string>;
  /** Days since the customer last had the tour. */
  days?: number;
  isFinished?: boolean;
  areImagesReady?: boolean;
  canReset?: boolean;
};

test.each<[string, Case, string | undefined, boolean]>([
  ['someone with an empty list sees the tour', {}, 'ftuxseg-new', false],
  ['someone with a list does not, and may later', { items: ['Milk'] }, undefined, false],
  [
    'someone known from elsewhere does not',
    { settings: { ...lapsedSettings, hasLapsedBazro: 'false' } },
    undefined,
    true,
  ],
  ['without its pictures nothing is decided', { settings: lapsedSettings, areImagesReady: false }, undefined, false],
  ['someone who was away sees it', { items: ['Milk'], settings: lapsedSettings }, 'ftuxseg-lapse', false],
  ['… 31 days after the last time', { settings: lapsedSettings, days: 31, isFinished: true }, 'ftuxseg-lapse', false],
  ['… but not 30 days after', { settings: lapsedSettings, days: 30, isFinished: true }, undefined, true],
  [
    '… and once only, when the day cannot be kept',
    { settings: lapsedSettings, isFinished: true, canReset: false },
    undefined,
    true,
  ],
])('%s', async (_, given, segment, isFinished) => {
  const { items, settings, days, areImagesReady = true, canReset = true } = given;
  const flags = { isFTUXV2Enabled: true, isFtuxV2EnabledForLapsedCustomers: true };
  const app = await createTestApp({ items, flags });
  if (settings) app.store.dispatch(loadRemoteSettingsComplete({ remoteSettings: settings }, true));
  if (given.isFinished) app.store.dispatch(finishedFtux());
  if (days) {
    const day = getCustomTime(-days, 0, 0, 0, 0, app.time.now);
    app.storage.texts.set('last_usage_time_stamp', JSON.stringify(day));
  }
  const situation = { areImagesReady, canReset, startTime: app.time.now, appMountTime: app.time.now };
  expect(await app.do(decideFtux(situation))).toBe(segment);
  expect(app.state().ftux.isFinishedFtux).toBe(isFinished);
});
