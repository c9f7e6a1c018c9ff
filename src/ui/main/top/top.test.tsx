import { act, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { appLoad, appStateChange } from '~/state/appState';
import { Text } from '~/ui/kit/text/Text';
import { addItem } from '../../../../dev/services/lists/items';
import { recordAnnouncements } from '../../../../dev/testing/announcements';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../../../dev/testing/testApp';
import { readChromeInsets } from './chromeInsets';

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] }));

const advanceTime = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

/** Adds an item to Ann's list from another device, and refreshes this one. */
async function addFromOtherDevice(app: TestApp, name: string) {
  const list = app.world.lists[app.list().listInfo.listId];
  if (!list) throw new Error('The service does not know the list');
  addItem({ now: app.time.now, newId: () => name }, list, { name, itemType: 'KEYWORD' });
  await act(() => app.do(onFetchAllItems('Get_list_items')));
}

test('shows for six seconds that others have added items', async () => {
  const app = await createTestApp({ items: ['Milk'], flags: { isUVZRemoteUpdateReminderEnabledSelector: true } });
  vi.setSystemTime(app.time.now);
  const announcements = recordAnnouncements();
  showScreen(app);
  const message = () => screen.queryByText('New items were added to your list');

  await addFromOtherDevice(app, 'Eggs');
  expect(message()).not.toBeNull();
  expect(announcements).toEqual([message()?.textContent]);
  await advanceTime(2_000);
  await act(async () => void app.store.dispatch(appStateChange('background')));
  expect(message()).toBeNull();
  expect(app.item('Eggs').updateSource).not.toBe('REMOTE');

  await act(async () => void app.store.dispatch(appStateChange('active')));
  await addFromOtherDevice(app, 'Rice');
  await advanceTime(5_999);
  expect(message()).not.toBeNull();
  await advanceTime(1);
  expect(message()).toBeNull();
  expect(app.sent('logevents')).toContainEqual(
    expect.objectContaining({ eventName: 'New_remote_list_items_received' }),
  );
});

const openedForLocalMarket = (query: Record<string, string>) =>
  appLoad(() => {}, 'active', { url: '', query: new Map(Object.entries({ clmBrandId: 'market', ...query })) });
const store = { name: 'Corner shop', store: { storeRegion: 'north', brandId: 'market' } };

test.each([
  ['a store selector in the store', { instore: 'true' }, { J4_STORE_SELECTOR: { getStoreData: store } }],
  ["the market's navigation elsewhere", {}, { CLM_SUBNAV: true }],
])('a host with local markets adds a bar above the list: %s', async (_, query, modules) => {
  const [[type, operations]] = Object.entries(modules) as [[string, object | true]];
  const operation = type === 'CLM_SUBNAV' ? 'getClmSubNavRenderer' : 'getJ4StoreSelectorIngress';
  const module = { ...(operations === true ? {} : operations), [operation]: <Text>From the host</Text> };
  const flags = { isJ4InstoreModeLaunched: true, isIntegratedListEnabledSelector: true };
  const app = await createTestApp({ items: ['Milk'], flags, host: { modules: { [type]: module } } });
  app.store.dispatch(openedForLocalMarket(query));
  showScreen(app);
  await advanceTime(0);
  screen.getByText('From the host');
});

test('asks a failing host for the store a few times, with growing delays', async () => {
  const flags = { isJ4InstoreModeLaunched: true };
  const app = await createTestApp({ items: ['Milk'], flags, host: { modules: { J4_STORE_SELECTOR: true } } });
  app.store.dispatch(openedForLocalMarket({ instore: 'true' }));
  showScreen(app);
  const attempts = () => app.calls('J4_STORE_SELECTOR').length;
  await advanceTime(1_000);
  expect(attempts()).toBe(1);
  await advanceTime(12_000);
  expect(attempts()).toBe(3);
  await advanceTime(3_600_000);
  expect(attempts()).toBe(4);
});

const resolvingTo = (value: unknown) => async () => value;
const rejecting = async () => Promise.reject(new Error('no'));

test.each([
  ['as reported', { getBottomPadding: resolvingTo(34), getTopPadding: resolvingTo(12) }, {}, [12, 34]],
  ['less for a high bar', { bottomPadding: resolvingTo(50) }, {}, [0, 30]],
  ['for a local market on a tall phone', { getBottomPadding: resolvingTo(34) }, { isClmIngress: true }, [0, 74]],
  [
    'for a local market on a short phone',
    { getBottomPadding: resolvingTo(34) },
    { isClmIngress: true, windowHeight: 750 },
    [0, 40],
  ],
  ['none without a number', { getBottomPadding: resolvingTo('?'), getTopPadding: rejecting }, {}, [0, 0]],
  ['none without the module', undefined, { isClmIngress: true }, [0, 0]],
])("the page keeps clear of the host app's bars: %s", async (_, chromeInfo, overrides, expected) => {
  const insets = await readChromeInsets({ chromeInfo, windowHeight: 844, isClmIngress: false, ...overrides });
  expect([insets.paddingTop, insets.paddingBottom]).toEqual(expected);
});
