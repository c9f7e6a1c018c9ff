import { expect, test } from 'vitest';
import type { ServiceRequest } from '../../../dev/services/http';
import { ANNS_LIST } from '../../../dev/services/testClients';
import { isSink } from '../../../dev/simulation/services';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { onFetchAllItems } from '../fetch/fetchAllItems';
import { onCompleteOrRestore } from '../items/changeItems';
import { onSyncMetricQueue } from './metricQueue';

type Event = { eventName: string; metricUUID: string };
const isTestEvent = (name: string) => /^E\d/.test(name);
/** The test's own events, as Quarn received them. */
const quarn = (app: TestApp) => (app.sent('logevents') as Event[]).filter(({ eventName }) => isTestEvent(eventName));
const quarnEventNames = (app: TestApp) => quarn(app).map(({ eventName }) => eventName);
const pendingEvents = (app: TestApp) =>
  app.state().metric.metricQueue.filter(({ eventName }) => isTestEvent(eventName));
const isAbout = (name: string) => (request: ServiceRequest) => JSON.stringify(request.body ?? '').includes(`"${name}"`);

const rejection = { status: 500, headers: {}, body: 'DependencyFailure' };

async function startAppWithPendingEvents(...names: string[]) {
  const app = await createTestApp();
  await app.connect(false);
  for (const name of names) app.services.metrics.startQuarnOnly(name).recordEvent();
  return app;
}

test('counts an event at once, queues it while offline, and tries a rejected one three times', async () => {
  const app = await startAppWithPendingEvents('E1', 'E2', 'E3');
  expect(app.counted('E1.Success')).toBe(1);
  expect(pendingEvents(app)).toHaveLength(3);

  app.setConditions(isAbout('E2'), { rejection }, 3);
  await app.connect(true);
  expect(quarnEventNames(app)).toEqual(['E1', 'E2', 'E3', 'E2', 'E2']);
  expect(app.counted('E2_TARVIN_FAILURE')).toBe(1);
  expect(pendingEvents(app)).toEqual([]);
});

test('tries an event without a response once in each replay, and runs one replay at a time', async () => {
  const app = await startAppWithPendingEvents('E1', 'E2');
  // Twice, because the HTTP client retries once.
  app.setConditions(isAbout('E1'), { isResponseLost: true }, 2);
  const connected = app.connect(true);
  await Promise.all([connected, app.store.dispatch(onSyncMetricQueue())]);
  expect(quarnEventNames(app)).toEqual(['E1', 'E1', 'E2']);
  expect(pendingEvents(app)).toMatchObject([{ eventName: 'E1', numOfRetry: 0 }]);

  await app.do(onSyncMetricQueue());
  expect(quarnEventNames(app)).toEqual(['E1', 'E1', 'E2', 'E1']);
  expect(pendingEvents(app)).toEqual([]);
});

test('sends queued events after a restart, with the same id', async () => {
  const killed = await startAppWithPendingEvents('E1');
  const [event] = pendingEvents(killed);
  await killed.time.pass(1_000);
  const app = await createTestApp({ storage: killed.storage, isOpen: false });
  await app.do(onSyncMetricQueue());
  expect(quarn(app)).toMatchObject([{ eventName: 'E1', metricUUID: event?.metricId }]);
});

test('does not resend an event to a sink that has accepted it', async () => {
  const app = await createTestApp();
  app.setConditions('publishamplitude', { rejection });
  app.services.metrics.startLogQuarn('E1').recordDuplicate('It is there already');
  await app.time.pass(1_000);
  await app.do(onSyncMetricQueue());
  expect(quarn(app)).toMatchObject([{ eventName: 'E1_success', failureEventReason: 'It is there already' }]);
  expect(app.requests.filter(isAbout('E1')).filter(({ path }) => path.endsWith('publishamplitude'))).toHaveLength(2);
});

test('slow sinks get two requests at a time, and delay no change or read', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  await app.connect(false);
  app.store.dispatch(onCompleteOrRestore(app.item('Milk'), 0));
  for (const name of ['E1', 'E2', 'E3']) {
    app.services.metrics.startLogQuarn(name).recordEvent();
    app.services.listApi
      .startSDKMetricEvent(name, 2)
      .recordEvent()
      .catch(() => undefined);
  }
  app.clearRequests();
  app.setConditions(isSink, { responseDelayMs: 9_000 }, 1_000);
  await app.connect(true);
  void app.store.dispatch(onFetchAllItems('Get_list_items', true));
  await app.time.pass(1_000);
  const [events, others] = [app.requests.filter(isSink), app.requests.filter((request) => !isSink(request))];
  expect(events).toHaveLength(2);
  // The list is read first: it may have changed in the meantime.
  expect(others.map(({ path }) => path.split('/').at(-1))).toEqual([ANNS_LIST, 'updatelistitem', 'getlistitems']);
});
