import { act, fireEvent, screen } from '@testing-library/react';
import { Image } from 'react-native';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { onSkipFtux } from '~/actions/tour/ftux';
import { DAY } from '~/platform/time';
import { onAppLoad } from '~/start/appLifecycle';
import { getCustomTime } from '~/state/days';
import { loadRemoteSettingsComplete } from '~/state/remoteConfig';
import { updateQVXMarketingState } from '~/state/uiState';
import { showScreen } from '../../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';

const flags = { isFTUXV2Enabled: true };
const tour = () => screen.queryByText('Build. Share. Shop.');

beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }));

function mockImagePrefetch(when: Promise<boolean>) {
  const prefetch = vi.spyOn(Image, 'prefetch').mockReturnValue(when);
  onTestFinished(() => prefetch.mockRestore());
  return prefetch;
}

async function openApp(app: TestApp) {
  await app.do(onAppLoad());
  const { pass, leave } = showScreen(app);
  const wait = async (milliseconds: number) => {
    await pass(milliseconds);
    await act(() => vi.advanceTimersByTimeAsync(milliseconds));
    await pass(100);
  };
  return { wait, leave };
}

test('shows the tour to a new customer once, also across restarts', async () => {
  mockImagePrefetch(Promise.resolve(true));
  const app = await createTestApp({ flags });
  const { wait, leave } = await openApp(app);
  await wait(1900);
  expect(tour()).toBeNull();
  await wait(200);
  expect(tour()).not.toBeNull();
  fireEvent.click(screen.getByTestId('dismiss_button'));
  await wait(3000);
  expect(tour()).toBeNull();
  expect(app.storage.texts.get('last_usage_time_stamp')).toBe(String(getCustomTime(0, 0, 0, 0, 0, app.time.now)));
  leave();

  const next = await createTestApp({ flags, storage: app.storage });
  const { wait: waitAgain } = await openApp(next);
  await waitAgain(3000);
  expect(tour()).toBeNull();
});

const closeSheet = () => fireEvent.click(screen.getByTestId('bottom_sheet_cancel_button'));
test.each<[string, () => void, () => void]>([
  ['a sheet is open', () => fireEvent.click(screen.getByTestId('bottom_sheet_trigger')), closeSheet],
  [
    'the customer types a new item',
    () => fireEvent.click(screen.getByTestId('add_item')),
    () => fireEvent.blur(screen.getByTestId('edit_add_item')),
  ],
])('the tour waits while %s', async (_, begin, end) => {
  mockImagePrefetch(Promise.resolve(true));
  const plain = { isListItemCardDesignEnabled: false, isAddItemButtonRedesignEnabled: false };
  const app = await createTestApp({ flags: { ...flags, ...plain } });
  const { wait } = await openApp(app);
  await wait(100);
  begin();
  await wait(5000);
  expect(tour()).toBeNull();
  end();
  await wait(1000);
  await wait(2100);
  expect(tour()).not.toBeNull();
});

test('a marketing link opens no sheet over the tour', async () => {
  mockImagePrefetch(Promise.resolve(true));
  const app = await createTestApp({ flags: { ...flags, isQVXMarketingEnabledSelector: true } });
  app.store.dispatch(updateQVXMarketingState('GW'));
  const { wait } = await openApp(app);
  await wait(2100);
  expect(tour()).not.toBeNull();
  expect(screen.queryByTestId('bottom_sheet_cancel_button')).toBeNull();
});

test('shows the tour only once its images are loaded', async () => {
  let finishPrefetch = () => {};
  mockImagePrefetch(
    new Promise((resolve) => {
      finishPrefetch = () => resolve(true);
    }),
  );
  const app = await createTestApp({ flags });
  const { wait } = await openApp(app);
  await wait(10_000);
  expect(tour()).toBeNull();
  finishPrefetch();
  await wait(2100);
  expect(tour()).not.toBeNull();
});

test.each([
  ['all customers', flags],
  ['returning customers only', {}],
])('a returning customer sees a tour for %s, even if the service reports the absence late', async (_, otherFlags) => {
  mockImagePrefetch(Promise.resolve(true));
  const targeted = { ...otherFlags, isFtuxV2EnabledForLapsedCustomers: true };
  const last = await createTestApp({ flags: targeted, items: ['Milk'] });
  const settings = { hasUsedBazro: 'true', hasLapsedBazro: 'false' };
  await last.do(loadRemoteSettingsComplete({ remoteSettings: settings }, true));
  await last.do(onSkipFtux(false));

  const app = await createTestApp({ flags: targeted, storage: last.storage });
  await app.time.pass(40 * DAY);
  const { wait } = await openApp(app);
  await wait(3000);
  expect(tour()).toBeNull();
  await app.do(loadRemoteSettingsComplete({ remoteSettings: { ...settings, hasLapsedBazro: 'true' } }, true));
  await wait(2100);
  expect(tour()).not.toBeNull();
});

test('loads no images while the tour is off, and decides once, not after each sheet', async () => {
  const prefetch = mockImagePrefetch(Promise.resolve(true));
  const app = await createTestApp();
  const { wait } = await openApp(app);
  await wait(3000);
  fireEvent.click(screen.getByTestId('bottom_sheet_trigger'));
  await wait(1000);
  fireEvent.click(screen.getByTestId('bottom_sheet_cancel_button'));
  await wait(5000);
  expect([tour(), prefetch.mock.calls]).toEqual([null, []]);
  const decisions = app.sent('publishamplitude').filter((event) => JSON.stringify(event).includes('Show_ftux'));
  expect(decisions).toHaveLength(1);
});
