/**
 * Phones keep what earlier versions have stored, and each update must still read it. `storedData.json` has examples as
 * these versions wrote them, but shortened. It leaves out slices that can be fetched again.
 *
 * If a value would be lost, leave its example as it is, and let the code read the old form, too:
 *
 * - Class of an activity: keep the old name in `registerActivities.ts`, next to the new one.
 * - Field of an activity: look for the old name, too, in `transformToParams` in `activityUtility.ts`.
 * - Field of a list or item: look for the old name, too, in `readLists.ts` or `listLines.ts`.
 * - Slice: set its old `key` in its storage rules.
 * - Field of a slice: look for the old name, too, in the `read` of its storage rules.
 *
 * The test recognizes a value under its new name, but not a changed value. Expect the path of such a value among the
 * lost ones, and test its conversion separately. A new name stays unnoticed in objects that are restored unchanged,
 * such as tips and waiting events.
 *
 * If an example is missing, run the app in a browser, and copy it from the local storage. For an activity, make the
 * change offline: its JSON is in one of the `listSdk.journal` records. Choose values that differ from the initial ones,
 * or their loss stays unnoticed. Leave out what isn't restored on purpose.
 */
import { expect, test } from 'vitest';
import { createActivityUtility } from '~/sdk/activities/activityUtility';
import { activityClasses } from '~/sdk/activities/registerActivities';
import type { SdkTools } from '~/sdk/config/tools';
import type { IFullList } from '~/sdk/model/lists';
import { readListInfo, readStoredItem } from '~/sdk/model/readLists';
import type { Fields } from '~/sdk/model/typeGuards';
import { SliceRecord } from '~/sdk/state/persistence/sliceRecords';
import { SimulatedStorage } from '../../dev/simulation/storage';
import { VirtualTime } from '../../dev/simulation/virtualTime';
import { createTestApp } from '../../dev/testing/testApp';
import storedData from './storedData.json';
import { createStoredSlices } from './storedSlices';

const { lists, list, item, activities } = storedData;
const slices = new Map(Object.entries(storedData.slices));

/** The record with lists and activity queue, in the format of `journal.ts` and `listLines.ts`. */
const journal = [
  '*',
  `S${JSON.stringify(lists)}`,
  'O["list-1","list-2"]',
  `L${JSON.stringify(['list-1', list])}`,
  `L${JSON.stringify(['list-2', list])}`,
  'I"list-1"',
  `+${JSON.stringify({ ...item, value: 'Milk before a change' })}`,
  `+${JSON.stringify({ ...item, id: 'item-2', value: 'Tea' })}`,
  `+${JSON.stringify({ ...item, id: 'item-3', value: 'Salt' })}`,
  `=${JSON.stringify(item)}`,
  '>"item-1"',
  '-"item-3"',
  'O["list-1"]',
  'D"crvn1.account.ANN"',
  ...activities.map((activity, index) => `A${index + 1} ${JSON.stringify(activity)}`),
  '.',
].join('\n');

const time = new VirtualTime();
const clock = { now: () => time.now };
/** What the app stores after the update. */
const newStorage = new SimulatedStorage(time);
const device = { clock, storage: newStorage.open().storage };
const ownSlices = Object.entries(createStoredSlices(clock)).flatMap(([name, rules]) =>
  typeof rules !== 'string' && rules.keep === 'own' ? { rules, record: new SliceRecord(device, name, rules) } : [],
);

/** Returns all values in an object, with their paths. */
const valuesIn = (data: unknown, path: string): [path: string, value: unknown][] =>
  typeof data === 'object'
    ? Object.entries(data ?? {}).flatMap(([name, value]) => valuesIn(value, `${path}.${name}`))
    : [[path, data]];

/** Returns the paths of the stored values that `restored` lacks. They may have a new name there. */
function findLost(name: string, stored: unknown, restored: unknown): string[] {
  if (restored === undefined) return [name];
  const before = new Map(valuesIn(stored, name));
  const after = valuesIn(restored, name);
  const isLost = ([path, value]: [string, unknown]) =>
    !after.some(([newPath, other]) => other === value && (newPath === path || !before.has(newPath)));
  return [...before].filter(isLost).map(([path]) => path);
}

/** Leaves out fields that the app doesn't know. Lists and items keep them, so a renamed field would not look lost. */
const pickKnown = (record: object | undefined, read: (value: unknown) => object | undefined) => {
  const known = read({ id: 'id', listId: 'id', value: '' }) ?? {};
  return record && Object.fromEntries(Object.entries(record).filter(([name]) => name in known));
};

test('an update loses nothing that phones have stored', async () => {
  const storage = new SimulatedStorage(time);
  storage.texts.set('listSdk.journal.1', journal);
  for (const [key, record] of slices) storage.texts.set(key, JSON.stringify(record));
  const app = await createTestApp({ storage, isOpen: false });
  const state = app.state();
  const { listItems = [], listInfo, ...others }: Partial<IFullList> = state.list.allLists.get('list-1') ?? {};
  const restoredItem = listItems.find(({ id }) => id === item.id);
  const lost = [
    ...findLost('lists', lists, state.list),
    ...findLost('list', list, { ...others, listInfo: pickKnown(listInfo, readListInfo) }),
    ...findLost('item', item, pickKnown(restoredItem, readStoredItem)),
  ];

  const { serialize } = createActivityUtility({} as SdkTools, activityClasses);
  for (const [index, { class: name, data }] of activities.entries()) {
    const activity = state.activityQueue.queue.find(({ position }) => position === index + 1);
    // A class that was renamed stores its new name.
    const { className: _, ...values }: Fields = data;
    lost.push(...findLost(name, values, activity && JSON.parse(serialize(activity)).data));
  }

  // Store the slices again and compare that: the state has further fields.
  for (const { record } of ownSlices) await record.save(Reflect.get(state, record.name));
  for (const [key, { data }] of slices) {
    const json = newStorage.texts.get(key);
    lost.push(...findLost(key, data, json && JSON.parse(json).data));
  }

  expect(lost, 'Phones would lose these values').toEqual([]);
  expect(listItems.map(({ value }) => value)).toEqual(['Tea', 'Milk']);
  expect([...state.list.allLists.keys()]).toEqual(['list-1']);
  expect(state.activityQueue.directedId).toBe('crvn1.account.ANN');
});

/** If you rename a class or field, its example keeps the old name: add the new one here. */
const withoutExample = new Set([
  // Only an argument of the constructor.
  'AddListItemActivity.category',
  // Stored only by earlier versions: see `persistence.test.ts`.
  'SyncListV2Activity',
]);

test('`storedData.json` has an example for each field of activities, own slices and items', () => {
  const itemFields = Object.keys(readStoredItem({ id: 'id', listId: 'id', value: '' }) ?? {});
  const missing = itemFields.flatMap((field) => (field in item ? [] : `item.${field}`));
  for (const [name, Class] of Object.entries(activityClasses)) {
    if (!Class.prototype.staysQueued()) continue;
    const example = activities.find((activity) => activity.class === name);
    if (!example) missing.push(name);
    else for (const [field] of Class.getFields()) if (!(field in example.data)) missing.push(`${name}.${field}`);
  }
  for (const { rules, record } of ownSlices) {
    const example = slices.get(record.key)?.data ?? {};
    const fields = rules.fields ?? Object.keys(rules.read({}, { version: 0, savedAt: 0 }) ?? {});
    for (const field of fields) if (!(field in example)) missing.push(`${record.key}.${field}`);
  }
  expect(
    missing.filter((name) => !withoutExample.has(name)),
    'Without an example in storedData.json',
  ).toEqual([]);
});
