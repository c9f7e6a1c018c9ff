import { expect, test } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onStartPollingEvents } from '~/actions/fetch/poller';
import { startAppSession } from '~/state/appState';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { onConnectionFailure, onConnectionSuccess, onInitNetworkListener } from './network';

type Event = { eventName: string };
const events = (app: TestApp, name: string) =>
  (app.sent('logevents') as Event[]).filter(({ eventName }) => eventName === name);

/** According to the list SDK, and to the state. */
const onlineStates = ({ services, state }: TestApp) => [services.listApi.isOnline(), state().network.isOnline];

const MINUTE = 60_000;

test.each<[string, (app: TestApp) => unknown, (app: TestApp) => unknown]>([
  ['the device loses and regains its network', (app) => app.connect(false), (app) => app.connect(true)],
  [
    'a read gets no response, until the list SDK probes the service',
    (app) => {
      app.setConditions('', { isRequestLost: true }, 2);
      return app.do(onFetchAllItems('Get_list_items'));
    },
    () => undefined,
  ],
  [
    'loading the configuration fails, then succeeds',
    (app) => app.store.dispatch(onConnectionFailure()),
    (app) => app.store.dispatch(onConnectionSuccess()),
  ],
])('updates SDK and state, and reacts once to each change: %s', async (_, loseNetwork, findNetwork) => {
  const app = await createTestApp({ items: ['Milk'] });
  app.store.dispatch(onStartPollingEvents());
  app.actions.length = 0;

  await loseNetwork(app);
  expect(onlineStates(app)).toEqual([false, false]);
  expect(app.state().subscriptions.itemPoller).toBeUndefined();
  const start = app.state().metric.offlineStartTime;
  expect(start).toBeGreaterThan(0);

  await findNetwork(app);
  await app.time.pass(MINUTE);
  expect(onlineStates(app)).toEqual([true, true]);
  expect(app.state().subscriptions.itemPoller).toBeDefined();
  expect(events(app, 'End_offline_session')).toMatchObject([{ eventStartTime: start, isOnline: false }]);
  for (const change of ['DEVICE_GOES_OFFLINE', 'DEVICE_GOES_ONLINE', 'START_OFFLINE_SESSION', 'END_OFFLINE_SESSION']) {
    expect(app.actions.filter((type) => type === change)).toHaveLength(1);
  }
});

test.each<[string, (app: TestApp) => unknown, string]>([
  ['the device', (app) => app.connect(false), 'timeOffline'],
  ['a failed request', (app) => app.store.dispatch(onConnectionFailure()), 'timeOnline'],
])('the first change, reported by %s, counts the time from the start of the session', async (_, loseNetwork, field) => {
  const app = await createTestApp();
  app.store.dispatch(startAppSession('session', app.time.now));
  await app.time.pass(5 * MINUTE);
  await loseNetwork(app);
  await app.connect(true);
  await app.time.pass(MINUTE);
  const wentOffline = app.sent('publishamplitude').filter((body) => Object(body).event_type === 'Device_went_offline');
  expect(wentOffline).toMatchObject([{ event_properties: { [field]: 5 * MINUTE } }]);
});

test('records the time offline, and keeps one network listener after a second set-up', async () => {
  const app = await createTestApp();
  await app.do(onInitNetworkListener());
  await app.connect(false);
  await app.time.pass(5 * MINUTE - 1_000);
  await app.connect(true);
  await app.time.pass(1_000);
  expect(events(app, 'End_offline_session')).toMatchObject([{ delay: 5 * MINUTE, isOnline: false }]);
  expect(app.actions.filter((type) => type === 'DEVICE_CONNECTION_CHANGE')).toHaveLength(2);
});
