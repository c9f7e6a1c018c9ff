import { act, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { appLoad, appStateChange } from '~/state/appState';
import { Text } from '~/ui/kit/text/Text';
import { addItem } from '../../../../dev/services/lists/items';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../../../dev/testing/testApp';
import { readChromeInsets } from './chromeInsets';

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] }));

const advanceTime = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

/** Puts something on Ann's list from another device, and lets this one hear of it. */
async function addFromOtherDevice(app: TestApp, name: string) {
  const list = app.world.lists[app.list().listInfo.listId];
  if (!list) throw new Error('The service does not know the list');
  addItem({ now: app.time.now, newId: () => name }, list, { name, itemType: 'KEYWORD' });
  await act(() => app.do(onFetchAllItems('Get_list_items')));
}

test('the customer is told for six seconds of what others add', async () => {
  const app = await createTestApp({ items: ['Milk'], flags: { isUVZRemoteUpdateReminderEnabledSelector: true } });
  vi.setSystemTime(app.time.now);
  showScreen(app);
  const message = () => screen.queryByText('New items were added to your list');

  await addFromOtherDevice(app, 'Eggs');
  expect(message()).not.toBeNull();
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
  ['the way to another store, in the store', { instore: 'true' }, { J4_STORE_SELECTOR: { getStoreData: store } }],
  ['the pages of the market, elsewhere', {}, { CLM_SUBNAV: true }],
])('a host with local markets shows above the list: %s', async (_, query, modules) => {
  const [[type, answers]] = Object.entries(modules) as [[string, object | true]];
  const operation = type === 'CLM_SUBNAV' ? 'getClmSubNavRenderer' : 'getJ4StoreSelectorIngress';
  const module = { ...(answers === true ? {} : answers), [operation]: <Text>From the host</Text> };
  const flags = { isJ4InstoreModeLaunched: true, isIntegratedListEnabledSelector: true };
  const app = await createTestApp({ items: ['Milk'], flags, host: { modules: { [type]: module } } });
  app.store.dispatch(openedForLocalMarket(query));
  showScreen(app);
  await advanceTime(0);
  screen.getByText('From the host');
});

test('a host that fails to name the store is asked a few times, with ever longer waits', async () => {
  const flags = { isJ4InstoreModeLaunched: true };
  const app = await createTestApp({ items: ['Milk'], flags, host: { modules: { J4_STORE_SELECTOR: true } } });
  app.store.dispatch(openedForLocalMarket({ instore: 'true' }));
  showScreen(app);
  const asked = () => app.calls('J4_STORE_SELECTOR').length;
  await advanceTime(1_000);
  expect(asked()).toBe(1);
  await advanceTime(12_000);
  expect(asked()).toBe(3);
  await advanceTime(3_600_000);
  expect(asked()).toBe(4);
});

const resolvingTo = (value: unknown) => async () => value;
const rejecting = async () => Promise.reject(new Error('no'));

test.each([
  ['as told', { getBottomPadding: resolvingTo(34), getTopPadding: resolvingTo(12) }, {}, [12, 34]],
  ['less where the bar is high', { bottomPadding: resolvingTo(50) }, {}, [0, 30]],
  ['for a local market on a long phone', { getBottomPadding: resolvingTo(34) }, { isClmIngress: true }, [0, 74]],
  ['… and on a short one', { getBottomPadding: resolvingTo(34) }, { isClmIngress: true, windowHeight: 750 }, [0, 40]],
  ['nothing without a number', { getBottomPadding: resolvingTo('?'), getTopPadding: rejecting }, {}, [0, 0]],
  ['nothing without the module', undefined, { isClmIngress: true }, [0, 0]],
])('the page keeps clear of the bars of the app around it: %s', async (_, chromeInfo, overrides, expected) => {
  const insets = await readChromeInsets({ chromeInfo, windowHeight: 844, isClmIngress: false, ...overrides });
  expect([insets.paddingTop, insets.paddingBottom]).toEqual(expected);
});
