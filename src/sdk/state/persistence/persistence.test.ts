import { combineReducers } from 'redux';
import { expect, test, vi } from 'vitest';
import { json } from '../../../../dev/services/http';
import { add, complete, remove, rename, setQuantity } from '../../../../dev/simulation/changes';
import { SimulatedStorage } from '../../../../dev/simulation/storage';
import { VirtualTime } from '../../../../dev/simulation/virtualTime';
import { createTestPhone } from '../../../../dev/testing/testPhone';
import { storeCsrfTokens } from '../csrf';
import { rootReducers } from '../rootState';
import { configurePersistentStore } from '../stateStore';
import { SliceRecord, type StoredSliceRules } from './sliceRecords';

type Phone = Awaited<ReturnType<typeof createTestPhone>>;
const records = ({ storage }: Phone) => [...storage.texts].filter(([key]) => key.includes('journal'));

/** Changes the record that was stored last, and restarts the app. */
async function damage(phone: Phone, change: (text: string) => string) {
  const [key = '', text = ''] = records(phone).at(-1) ?? [];
  phone.storage.texts.set(key, change(text));
  await phone.restart();
}

test('each change is one small storage call, however long the list is', async () => {
  const phone = await createTestPhone({ online: false, items: Array.from({ length: 300 }, (_, at) => `Item ${at}`) });
  const { calls, bytesWritten, texts } = phone.storage;
  // The list itself was written only once, after it was read.
  expect(bytesWritten).toBeLessThan(1.1 * [...texts.values()].join('').length);
  await phone.do(complete('Item 7'));
  expect(phone.storage.calls).toBe(calls + 1);
  expect(phone.storage.bytesWritten - bytesWritten).toBeLessThan(3_000);
});

test('ignores a half-finished write, and loses only the data of a damaged line', async () => {
  const phone = await createTestPhone({ online: false, items: ['Milk', 'Bread'] });
  await phone.do(rename('Milk', 'Oat milk'));
  await phone.do(complete('Bread'));
  await damage(phone, (text) => text.slice(0, text.length / 2));
  expect(phone.rows()).toEqual(['Bread', 'Oat milk']);
  await phone.do(add('Eggs'));
  await damage(phone, (text) => text.replace(/^A.*$/m, (line) => line.slice(0, 40)));
  // The change that added Eggs is lost, so the next read removes the row.
  expect(phone.store.getState().activityQueue.queue).toHaveLength(1);
  await phone.goOnline();
  await phone.read();
  expect(phone.rows().sort()).toEqual(['Bread', 'Oat milk']);
});

test('keeps what is stored if a start cannot read it, as on a locked phone', async () => {
  const phone = await createTestPhone({ online: false, items: ['Milk'] });
  await phone.do(add('Eggs'));
  const read = vi.spyOn(phone.storage.texts, 'get').mockImplementation(() => {
    throw new Error('Locked');
  });
  const starting = phone.restart();
  await phone.time.pass(10_000);
  await starting;
  read.mockRestore();
  await phone.goOnline();
  await phone.read();
  await phone.goOffline();
  await phone.restart();
  expect(phone.rows()).toEqual(['Milk', 'Eggs']);
});

test('keeps an item after a restart if the service has sent it twice', async () => {
  const phone = await createTestPhone({ items: ['Milk', 'Bread'] });
  const list = phone.list();
  const listItems = [...list.listItems, phone.item('Milk')];
  phone.conditions.push({ rejection: json({ [list.listInfo.listId]: { ...list, listItems } }) });
  await phone.read();
  expect(phone.rows()).toEqual(['Milk', 'Bread']);
  await phone.read();
  await phone.goOffline();
  await phone.restart();
  expect(phone.rows()).toEqual(['Milk', 'Bread']);
});

/** Stores all changes as one entry, as older versions did while they were sending them, and restarts the app. */
async function restartFromReplay(phone: Phone) {
  const changes = new Map<string, object>();
  const removeChanges = (text: string) =>
    text.replace(/^A(\d+) (.*)\n/gm, (_, position, json) => {
      const { class: className, data } = JSON.parse(json);
      changes.set(position, { className, ...data });
      return '';
    });
  for (const [key, text] of records(phone)) phone.storage.texts.set(key, removeChanges(text));
  const data = { eventName: 'Sync_action_queue_v2', combinedActivities: [...changes.values()] };
  await damage(phone, (text) => text.replace(/\.$/, `A1 ${JSON.stringify({ class: 'SyncListV2Activity', data })}\n.`));
}

test.each(['v1', 'v2'] as const)('takes over changes that an older version was sending (%s API)', async (service) => {
  const phone = await createTestPhone({ service, items: ['Milk', 'Bread', '(Tea)'] });
  // Salt is added, but its event is still pending.
  phone.device.hasSinks = false;
  await phone.do(add('Salt'));
  await phone.goOffline();
  for (const change of [complete('Milk'), rename('Bread', 'Rye bread'), add('Eggs'), complete('Eggs')]) {
    await phone.do(change);
  }
  await restartFromReplay(phone);
  await phone.goOnline();
  await phone.read();
  expect(phone.rows().sort()).toEqual(['(Eggs)', '(Milk)', '(Tea)', 'Rye bread', 'Salt']);
});

test('skips a creation with a damaged request, and sends the other changes', async () => {
  const phone = await createTestPhone({ online: false, service: 'v2', items: ['Bread'] });
  await phone.do(add('Eggs'));
  await damage(phone, (text) =>
    text.replace(/"itemAttributesToCreate":\[.*?\],?/, '').replace('"items":[{', '$&"itemAttributesToCreate":5,'),
  );
  await phone.do(rename('Eggs', 'Brown eggs'));
  await phone.do(complete('Bread'));
  await phone.goOnline();
  expect(phone.writes()).toEqual(['PUT v2/lists/*/items/*']);
  expect(phone.rows()).toEqual(['(Bread)']);
});

test('replaces a long journal by a snapshot, which restores the same state', async () => {
  const phone = await createTestPhone({ online: false, items: ['Milk', 'Bread', 'Salt'] });
  for (let round = 0; round < 80; round++) {
    await phone.do(add(`Item ${round}`));
    if (round > 0) await phone.do(remove(`Item ${round - 1}`));
    await phone.do(rename('Milk', 'Milk'));
  }
  expect(records(phone).length).toBeLessThan(200);
  const shown = phone.rows();
  const queued = phone.store.getState().activityQueue.queue.map(({ position, className }) => [position, className]);
  await phone.restart();
  expect(phone.rows()).toEqual(shown);
  expect(phone.store.getState().activityQueue.queue.map(({ position, className }) => [position, className])).toEqual(
    queued,
  );
});

test('after a start that had to read many records, the next change replaces them by a snapshot', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  for (let quantity = 2; quantity <= 30; quantity++) await phone.do(setQuantity('Milk', quantity));
  expect(records(phone).length).toBeGreaterThan(50);
  await phone.restart();
  await phone.do(complete('Milk'));
  expect(records(phone).length).toBeLessThan(5);
  await phone.restart();
  expect(phone.list().listItems).toMatchObject([{ completed: true, quantity: 30 }]);
});

test('stores a change even if storage has no space for the snapshot that is due', async () => {
  const phone = await createTestPhone({ items: ['Milk'] });
  for (let quantity = 2; quantity <= 30; quantity++) await phone.do(setQuantity('Milk', quantity));
  await phone.restart();
  await phone.goOffline();
  const { texts } = phone.storage;
  const write = vi.spyOn(texts, 'set').mockImplementation((key, text) => {
    if (text.startsWith('*')) throw new Error('Storage is full');
    return Map.prototype.set.call(texts, key, text);
  });
  void add('Eggs')(phone);
  await phone.time.pass(10_000);
  write.mockRestore();
  await phone.restart();
  expect(phone.rows()).toEqual(['Milk', 'Eggs']);
});

test('retries once a second if storage fails', async () => {
  const time = new VirtualTime();
  const { storage } = new SimulatedStorage(time).open();
  let attempts = 0;
  const failing = {
    ...storage,
    set: async () => {
      attempts += 1;
      if (attempts < 1_000) throw new Error('Storage is full');
    },
  };
  const { store } = configurePersistentStore(
    combineReducers(rootReducers),
    {
      storage: failing,
      clock: { now: () => time.now },
      timers: time.createTimers().timers,
      activities: { toJson: JSON.stringify, serialize: String, restore: () => [] },
      stored: { csrf: { keep: 'own', read: (data) => data } },
      onUnreadableLines: () => undefined,
    },
    () => undefined,
    {},
  );
  await time.pass(0);
  for (let second = 0; second < 10; second++) {
    store.dispatch(storeCsrfTokens([{ scope: 'korrin', token: `${second}`, validUntil: 0 }]));
    await time.pass(1_000);
  }
  expect(attempts).toBeGreaterThan(5);
  expect(attempts).toBeLessThan(15);
});

test('a slice restores a renamed field, but no field that is no longer stored', async () => {
  const { storage } = new SimulatedStorage(new VirtualTime()).open();
  await storage.set('listSdk.slice.tour', '{"data":{"seen":true,"page":3}}');
  const rules: StoredSliceRules = {
    keep: 'own',
    fields: ['isSeen'],
    read: ({ seen, ...others }) => ({ ...others, isSeen: seen }),
  };
  const record = new SliceRecord({ storage, clock: { now: () => 0 } }, 'tour', rules);
  expect(await record.restore()).toEqual({ isSeen: true });
});

test.each<[string, StoredSliceRules, object | undefined]>([
  ['all fields', { keep: 'own', read: (data) => data }, { shown: true, cohorts: ['a'] }],
  [
    'only the fields in the rules',
    { keep: 'own', key: 'uiState', fields: ['shown'], read: (data) => data },
    { shown: true },
  ],
  [
    'nothing if the data is too old',
    { keep: 'copy', read: (data, { savedAt }) => (savedAt > 0 ? undefined : data) },
    undefined,
  ],
  [
    'data of an older version, converted',
    { keep: 'own', version: 2, read: ({ shown }, { version }) => ({ shown, version }) },
    { shown: true, version: 2 },
  ],
])('a slice restores %s', async (_, rules, expected) => {
  const time = new VirtualTime();
  const { storage } = new SimulatedStorage(time).open();
  const record = new SliceRecord({ storage, clock: { now: () => time.now } }, 'slice', rules);
  expect(await record.restore()).toBeUndefined();
  await record.save({ shown: true, cohorts: ['a'] });
  expect(await record.restore()).toEqual(expected);
  await storage.set(rules.key ?? 'listSdk.slice.slice', '{"data":');
  expect(await record.restore()).toBeUndefined();
});
