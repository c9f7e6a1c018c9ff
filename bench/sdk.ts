/** What the list SDK's queue, state and storage cost, as ratios to the floor beside this file. */
import type { KeyValueStorage, Timers } from '~/platform/ports';
import type { AbstractActivity } from '~/sdk/activities/engine/activity';
import { createActivityUtility } from '~/sdk/activities/engine/activityUtility';
import { activityClasses } from '~/sdk/activities/registerActivities';
import type { ListItem } from '~/sdk/model/lists';
import { ann } from '../dev/services/people';
import { type Phone, startPhone } from '../dev/simulation/phone';
import { createService, createStorage, LIST_ID } from './device';
import { changeRows, sendInARow } from './floor';

const ROUNDS = 5;

const timers: Timers = {
  // What is due at once is done at once.
  set: (callback, milliseconds) => (milliseconds > 0 ? setTimeout(callback, milliseconds) : setImmediate(callback)),
  clear: (handle) => clearTimeout(handle as number),
};

const bytes = (count: number) => crypto.getRandomValues(new Uint8Array(count));

function start(storage: KeyValueStorage, fetch: ReturnType<typeof createService>['fetch']): Promise<Phone> {
  return startPhone({ storage, fetch, timers, clock: { now: Date.now }, randomBytes: bytes, getSignedIn: () => ann });
}

/** A phone that has read its list and then lost the network. */
async function aPhoneOffline(itemCount: number) {
  const service = createService(itemCount);
  const kept = createStorage();
  let isConnected = true;
  const fetch: typeof service.fetch = (url, options) =>
    isConnected ? service.fetch(url, options) : Promise.reject(new TypeError('Network request failed'));
  const phone = await start(kept.storage, fetch);
  await phone.listSdk.getAllListItemsAsync('Get_list_items');
  isConnected = false;
  phone.switchNetwork(false);
  await new Promise((resolve) => setTimeout(resolve, 20));
  service.requests.length = 0;
  const rows = () => phone.store.getState().list.allLists.get(LIST_ID)?.listItems ?? [];
  const connect = () => {
    isConnected = true;
  };
  return { phone, rows, service, kept, fetch, connect };
}

const textOf = ({ tools }: Phone, activity: AbstractActivity) =>
  createActivityUtility(tools, activityClasses).serialize(activity);

const tick = ({ listSdk }: Phone, item: ListItem, at: number) =>
  listSdk.checkoffListItemAsync(item, { ...item, completed: !item.completed, updatedDateTime: at }, 'Mark_complete');

const timed = async (work: () => Promise<unknown>) => {
  const before = performance.now();
  await work();
  return performance.now() - before;
};

/** 10,000 single changes to a list of 1,000 items, started a hundred at a time. */
async function measureChanges(): Promise<number> {
  const { phone, rows } = await aPhoneOffline(1_000);
  phone.store.subscribe(rows);
  const initial = rows();
  const least = await timed(() => changeRows(initial, 10_000, createStorage().storage));
  const whole = await timed(async () => {
    for (let change = 0; change < 10_000; ) {
      const changes: Promise<unknown>[] = [];
      for (const end = change + 100; change < end; change++) {
        // A changed item moves to the end, so the first is always the next one's turn.
        const item = rows()[0];
        if (item) changes.push(tick(phone, item, change));
      }
      await Promise.all(changes);
    }
  });
  return whole / least;
}

/** Bytes stored for one change made offline, and how they compare with the texts of its row and its queue entry. */
async function measureBytes(itemCount: number) {
  const { phone, rows, kept } = await aPhoneOffline(itemCount);
  const first = rows()[0];
  if (!first) throw new Error('The list is empty');
  await phone.listSdk.checkoffListItemAsync(first, { ...first, completed: true }, 'Mark_complete');
  const before = kept.counted.bytes;
  const CHANGES = 50;
  let texts = 0;
  for (const item of rows().slice(1, CHANGES + 1)) {
    await tick(phone, item, 1);
    const row = rows().find(({ id }) => id === item.id);
    const activity = phone.store.getState().activityQueue.queue.at(-1);
    texts += JSON.stringify(row).length + (activity ? textOf(phone, activity).length : 0);
  }
  const stored = kept.counted.bytes - before;
  return { stored: stored / CHANGES, ratio: stored / texts };
}

/** 1,000 items changed offline, a restart, and the replay to a service that answers at once. */
async function measureReplay() {
  const { phone, rows, service, kept, fetch, connect } = await aPhoneOffline(1_000);
  for (const item of rows()) await tick(phone, item, 1);
  connect();
  const restarted = await start(kept.storage, fetch);
  // Analytics are not counted: they take two requests more for each change, and most of the time.
  for (const activity of restarted.store.getState().activityQueue.queue) activity.metric = async () => {};
  const whole = await timed(() => restarted.dispatcher.executeAll());
  const requests = [...service.requests];
  const left = restarted.store.getState().activityQueue.queue.length;
  if (left > 0) throw new Error(`${left} changes were not sent`);
  const again = createService(1_000);
  const least = await timed(() => sendInARow(again.fetch, requests));
  return { ratio: whole / least, requests: requests.length };
}

/** Start from storage with 1,000 items and 100 waiting changes. */
async function measureStart(): Promise<number> {
  const { phone, rows, kept, service } = await aPhoneOffline(1_000);
  for (const item of rows().slice(0, 100)) await tick(phone, item, 1);
  const { list, activityQueue } = phone.store.getState();
  const data = JSON.stringify([
    [...list.allLists],
    activityQueue.queue.map((activity) => JSON.parse(textOf(phone, activity))),
  ]);
  const least = await timed(async () => JSON.parse(data));
  const whole = await timed(() => start(kept.storage, service.fetch));
  return whole / least;
}

async function median(measure: () => Promise<number>): Promise<number> {
  const results: number[] = [];
  // The engine compiles what it has seen a few times.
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
    `10,000 changes to 1,000 items: ${ratio(await median(measureChanges))} × the floor (reach 9, then 3)`,
    `one change stored: ${small.stored.toFixed(0)} bytes at 1,000 items, ${large.stored.toFixed(0)} at 10,000;` +
      ` ${small.ratio.toFixed(2)} × the texts of its row and entry (1.2)`,
    `1,000 changes replayed after a restart: ${requests} requests, ${ratio(replay)} × the same in a row (1.5)`,
    `start with 1,000 items and 100 changes: ${ratio(await median(measureStart))} × JSON.parse (3)`,
  ];
}
