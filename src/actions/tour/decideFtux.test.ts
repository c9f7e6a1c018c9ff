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
  /** Days since the tour last ended. */
  days?: number;
  isFinished?: boolean;
  areImagesReady?: boolean;
  canReset?: boolean;
};

test.each<[string, Case, string | undefined, boolean]>([
  ['shows the tour for an empty list', {}, 'ftuxseg-new', false],
  ['shows no tour for a list with items, but may do so later', { items: ['Milk'] }, undefined, false],
  [
    'shows no tour to customers who have used the lists elsewhere',
    { settings: { ...lapsedSettings, hasLapsedBazro: 'false' } },
    undefined,
    true,
  ],
  [
    'decides nothing before the images have loaded',
    { settings: lapsedSettings, areImagesReady: false },
    undefined,
    false,
  ],
  ['shows the tour to lapsed customers', { items: ['Milk'], settings: lapsedSettings }, 'ftuxseg-lapse', false],
  [
    'shows the tour to lapsed customers again after 31 days',
    { settings: lapsedSettings, days: 31, isFinished: true },
    'ftuxseg-lapse',
    false,
  ],
  [
    'shows the tour to lapsed customers only once within 30 days',
    { settings: lapsedSettings, days: 30, isFinished: true },
    undefined,
    true,
  ],
  [
    'shows the tour to lapsed customers only once if its date cannot be stored',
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
