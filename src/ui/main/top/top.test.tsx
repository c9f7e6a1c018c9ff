import { act, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { appLoad, appStateChange } from '~/state/appState';
import { Text } from '~/uikit/Text';
import { addItem } from '../../../../dev/services/lists/items';
import { anApp, type TestApp } from '../../../../dev/simulation/anApp';
import { showScreen } from '../../../../dev/simulation/onScreen';
import { readChromeInsets } from './chromeInsets';

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] }));

const later = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

/** Puts something on Ann's list from another device, and lets this one hear of it. */
async function addElsewhere(app: TestApp, name: string) {
  const list = app.world.lists[app.list().listInfo.listId];
  if (!list) throw new Error('The service does not know the list');
  addItem({ now: app.time.now, newId: () => name }, list, { name, itemType: 'KEYWORD' });
  await act(() => app.do(onFetchAllItems('Get_list_items')));
}

test('the customer is told for six seconds of what others add', async () => {
  const app = await anApp({ items: ['Milk'], flags: { isUVZRemoteUpdateReminderEnabledSelector: true } });
  vi.setSystemTime(app.time.now);
  showScreen(app);
  const message = () => screen.queryByText('New items were added to your list');

  await addElsewhere(app, 'Eggs');
  expect(message()).not.toBeNull();
  await later(2_000);
  await act(async () => void app.store.dispatch(appStateChange('background')));
  expect(message()).toBeNull();
  expect(app.item('Eggs').updateSource).not.toBe('REMOTE');

  await act(async () => void app.store.dispatch(appStateChange('active')));
  await addElsewhere(app, 'Rice');
  await later(5_999);
  expect(message()).not.toBeNull();
  await later(1);
  expect(message()).toBeNull();
  expect(app.sent('logevents')).toContainEqual(
    expect.objectContaining({ eventName: 'New_remote_list_items_received' }),
  );
});

const atLocalMarket = (query: Record<string, string>) =>
  appLoad(() => {}, 'active', { url: '', query: new Map(Object.entries({ clmBrandId: 'market', ...query })) });
const store = { name: 'Corner shop', store: { storeRegion: 'north', brandId: 'market' } };

test.each([
  ['the way to another store, in the store', { instore: 'true' }, { J4_STORE_SELECTOR: { getStoreData: store } }],
  ['the pages of the market, elsewhere', {}, { CLM_SUBNAV: true }],
])('a host with local markets shows above the list: %s', async (_, query, modules) => {
  const [[type, answers]] = Object.entries(modules) as [[string, object | true]];
  const operation = type === 'CLM_SUBNAV' ? 'getClmSubNavRenderer' : 'getJ4StoreSelectorIngress';
  const drawn = { ...(answers === true ? {} : answers), [operation]: <Text>From the host</Text> };
  const flags = { isJ4InstoreModeLaunched: true, isIntegratedListEnabledSelector: true };
  const app = await anApp({ items: ['Milk'], flags, host: { modules: { [type]: drawn } } });
  app.store.dispatch(atLocalMarket(query));
  showScreen(app);
  await later(0);
  screen.getByText('From the host');
});

test('a host that fails to name the store is asked a few times, with ever longer waits', async () => {
  const flags = { isJ4InstoreModeLaunched: true };
  const app = await anApp({ items: ['Milk'], flags, host: { modules: { J4_STORE_SELECTOR: true } } });
  app.store.dispatch(atLocalMarket({ instore: 'true' }));
  showScreen(app);
  const asked = () => app.calls('J4_STORE_SELECTOR').length;
  await later(1_000);
  expect(asked()).toBe(1);
  await later(12_000);
  expect(asked()).toBe(3);
  await later(3_600_000);
  expect(asked()).toBe(4);
});

const answering = (value: unknown) => async () => value;
const failing = async () => Promise.reject(new Error('no'));

test.each([
  ['as told', { getBottomPadding: answering(34), getTopPadding: answering(12) }, {}, [12, 34]],
  ['less where the bar is high', { bottomPadding: answering(50) }, {}, [0, 30]],
  ['for a local market on a long phone', { getBottomPadding: answering(34) }, { isClmIngress: true }, [0, 74]],
  ['… and on a short one', { getBottomPadding: answering(34) }, { isClmIngress: true, windowHeight: 750 }, [0, 40]],
  ['nothing without a number', { getBottomPadding: answering('?'), getTopPadding: failing }, {}, [0, 0]],
  ['nothing without the module', undefined, { isClmIngress: true }, [0, 0]],
])('the page keeps clear of the bars of the app around it: %s', async (_, chromeInfo, facts, expected) => {
  const insets = await readChromeInsets({ chromeInfo, windowHeight: 844, isClmIngress: false, ...facts });
  expect([insets.paddingTop, insets.paddingBottom]).toEqual(expected);
});
