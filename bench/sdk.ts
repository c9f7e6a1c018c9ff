/** Measures the list SDK's queue, state and storage, as ratios to the minimal work in baseline.ts. */
import type { KeyValueStorage, Timers } from '~/platform/interfaces';
import type { AbstractActivity } from '~/sdk/activities/activity';
import { createActivityUtility } from '~/sdk/activities/activityUtility';
import { activityClasses } from '~/sdk/activities/registerActivities';
import type { ListItem } from '~/sdk/model/lists';
import { ann } from '../dev/services/people';
import { ANNS_LIST } from '../dev/services/testClients';
import { type Phone, startPhone } from '../dev/simulation/phone';
import { changeRows, sendSequentially } from './baseline';
import { createMockService, createMockStorage } from './mocks';

const ROUNDS = 5;

const timers: Timers = {
  // Node's shortest timeout is 1 ms, so run callbacks without a delay as immediates.
  set: (callback, milliseconds) => (milliseconds > 0 ? setTimeout(callback, milliseconds) : setImmediate(callback)),
  clear: (handle) => clearTimeout(handle as number),
};

const bytes = (count: number) => crypto.getRandomValues(new Uint8Array(count));

function start(storage: KeyValueStorage, fetch: ReturnType<typeof createMockService>['fetch']): Promise<Phone> {
  return startPhone({ storage, fetch, timers, clock: { now: Date.now }, randomBytes: bytes, getSignedIn: () => ann });
}

/** Creates a phone that has read its list and then lost the network. */
async function createOfflinePhone(itemCount: number) {
  const service = createMockService(itemCount);
  const mockStorage = createMockStorage();
  let isConnected = true;
  const fetch: typeof service.fetch = (url, options) =>
    isConnected ? service.fetch(url, options) : Promise.reject(new TypeError('Network request failed'));
  const phone = await start(mockStorage.storage, fetch);
  await phone.listSdk.getAllListItemsAsync('Get_list_items');
  isConnected = false;
  phone.switchNetwork(false);
  await new Promise((resolve) => setTimeout(resolve, 20));
  service.requests.length = 0;
  const rows = () => phone.store.getState().list.allLists.get(ANNS_LIST)?.listItems ?? [];
  const connect = () => {
    isConnected = true;
  };
  return { phone, rows, service, mockStorage, fetch, connect };
}

const serializeActivity = ({ tools }: Phone, activity: AbstractActivity) =>
  createActivityUtility(tools, activityClasses).serialize(activity);

const toggleItem = ({ listSdk }: Phone, item: ListItem, at: number) =>
  listSdk.checkoffListItemAsync(item, { ...item, completed: !item.completed, updatedDateTime: at }, 'Mark_complete');

const measureTime = async (work: () => Promise<unknown>) => {
  const before = performance.now();
  await work();
  return performance.now() - before;
};

/** Makes 10,000 single changes to a list of 1,000 items, 100 at a time. */
async function measureChanges(): Promise<number> {
  const { phone, rows } = await createOfflinePhone(1_000);
  // Read the rows after each change, as the page does.
  phone.store.subscribe(rows);
  const initial = rows();
  const baselineTime = await measureTime(() => changeRows(initial, 10_000, createMockStorage().storage));
  const sdkTime = await measureTime(async () => {
    for (let change = 0; change < 10_000; ) {
      const changes: Promise<unknown>[] = [];
      for (const end = change + 100; change < end; change++) {
        // A changed item moves to the end, so this one is a different item each time. From the middle, finding it takes
        // an average time.
        const item = rows()[500];
        if (item) changes.push(toggleItem(phone, item, change));
      }
      await Promise.all(changes);
    }
  });
  return sdkTime / baselineTime;
}

/** Returns the bytes stored per offline change, and their ratio to the JSON of the changed row and its queue entry. */
async function measureBytes(itemCount: number) {
  const { phone, rows, mockStorage } = await createOfflinePhone(itemCount);
  const firstItem = rows()[0];
  if (!firstItem) throw new Error('The list is empty');
  await phone.listSdk.checkoffListItemAsync(firstItem, { ...firstItem, completed: true }, 'Mark_complete');
  const before = mockStorage.written.bytes;
  const CHANGES = 50;
  let jsonLength = 0;
  for (const item of rows().slice(1, CHANGES + 1)) {
    await toggleItem(phone, item, 1);
    const row = rows().find(({ id }) => id === item.id);
    const activity = phone.store.getState().activityQueue.queue.at(-1);
    jsonLength += JSON.stringify(row).length + (activity ? serializeActivity(phone, activity).length : 0);
  }
  const stored = mockStorage.written.bytes - before;
  return { stored: stored / CHANGES, ratio: stored / jsonLength };
}

/** Changes 1,000 items offline, restarts, and measures the replay to a service that responds at once. */
async function measureReplay() {
  const { phone, rows, service, mockStorage, fetch, connect } = await createOfflinePhone(1_000);
  for (const item of rows()) await toggleItem(phone, item, 1);
  connect();
  const restarted = await start(mockStorage.storage, fetch);
  // Leave out analytics events: with two more requests per change, they would take most of the time.
  for (const activity of restarted.store.getState().activityQueue.queue) activity.metric = async () => {};
  const sdkTime = await measureTime(() => restarted.dispatcher.executeAll());
  const requests = [...service.requests];
  const left = restarted.store.getState().activityQueue.queue.length;
  if (left > 0) throw new Error(`${left} changes were not sent`);
  const again = createMockService(1_000);
  const baselineTime = await measureTime(() => sendSequentially(again.fetch, requests));
  return { ratio: sdkTime / baselineTime, requests: requests.length };
}

/** Measures a start from storage with 1,000 items and 100 pending changes. */
async function measureStart(): Promise<number> {
  const { phone, rows, mockStorage, service } = await createOfflinePhone(1_000);
  for (const item of rows().slice(0, 100)) await toggleItem(phone, item, 1);
  const { list, activityQueue } = phone.store.getState();
  const data = JSON.stringify([
    [...list.allLists],
    activityQueue.queue.map((activity) => JSON.parse(serializeActivity(phone, activity))),
  ]);
  const baselineTime = await measureTime(async () => JSON.parse(data));
  const sdkTime = await measureTime(() => start(mockStorage.storage, service.fetch));
  return sdkTime / baselineTime;
}

async function median(measure: () => Promise<number>): Promise<number> {
  const results: number[] = [];
  // Warm up first, so that the JavaScript engine has compiled the code.
  await measure();
  for (let round = 0; round < ROUNDS; round++) results.push(await measure());
  return results.sort((one, other) => one - other)[Math.floor(ROUNDS / 2)] ?? 0;
}

export async function measureSdk(): Promise<string[]> {
  const [small, large] = [await measureBytes(1_000), await measureBytes(10_000)];
  let requests = 0;
  const replay = await median(async () => {
    const result = await measureReplay();
    requests = result.requests;
    return result.ratio;
  });
  const ratio = (value: number) => value.toFixed(1);
  return [
    `10,000 changes to 1,000 items: ${ratio(await median(measureChanges))} × the baseline`,
    `one change stored: ${small.stored.toFixed(0)} bytes at 1,000 items, ${large.stored.toFixed(0)} at 10,000;` +
      ` ${small.ratio.toFixed(2)} × the JSON of its row and queue entry`,
    `1,000 changes replayed after a restart: ${requests} requests, ${ratio(replay)} × the baseline`,
    `start with 1,000 items and 100 changes: ${ratio(await median(measureStart))} × JSON.parse`,
  ];
}
