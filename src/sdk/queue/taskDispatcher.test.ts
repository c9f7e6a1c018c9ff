import { expect, test } from 'vitest';
import { text } from '../../../dev/services/http';
import { add, complete, edit, remove, rename, setQuantity } from '../../../dev/simulation/changes';
import { createTestPhone } from '../../../dev/testing/testPhone';
import { ItemWriteActivity } from '../activities/activity';
import { AddListItemActivity } from '../activities/items/writes/addListItem';
import { combineOfflineActivities } from './combineActivities';

const CREATE_V2 = 'POST v2/lists/*/items';
const UPDATE_V2 = 'PUT v2/lists/*/items/*';

test.each([
  ['sends an added item once', [add('Eggs')], ['POST addlistitem'], [CREATE_V2]],
  [
    'creates a renamed item with its last name',
    [add('Eggs'), rename('Eggs', 'Brown eggs')],
    ['POST addlistitem'],
    [CREATE_V2],
  ],
  [
    'completes an added item with a second request',
    [add('Eggs'), complete('Eggs'), rename('Eggs', 'Brown eggs')],
    ['POST addlistitem', 'PUT updatelistitem'],
    [CREATE_V2, UPDATE_V2],
  ],
  [
    'sets the quantity of an added item with a second request in the v1 API',
    [add('Eggs'), setQuantity('Eggs', 6)],
    ['POST addlistitem', 'PUT updatelistitem'],
    [CREATE_V2],
  ],
  ['sends nothing for an item that was added and deleted', [add('Eggs'), complete('Eggs'), remove('Eggs')], [], []],
  [
    'merges the changes of an item',
    [rename('Milk', 'Oat milk'), setQuantity('Oat milk', 2), complete('Oat milk')],
    ['PUT updatelistitem'],
    [UPDATE_V2],
  ],
  [
    'sends nothing for changes that cancel each other out',
    [complete('Milk'), edit('Milk', { completed: false })],
    [],
    [],
  ],
  [
    'sends only the deletion of a changed item',
    [rename('Milk', 'Oat milk'), remove('Oat milk')],
    ['DELETE deletelistitem'],
    ['DELETE v2/lists/*/items/*'],
  ],
])('a replay %s', async (_, changes, writesV1, writesV2) => {
  for (const [service, writes] of [
    ['v1', writesV1],
    ['v2', writesV2],
  ] as const) {
    const phone = await createTestPhone({ online: false, service, items: ['Milk'] });
    for (const change of changes) await phone.do(change);
    const rows = phone.rows();
    await phone.restart();
    expect(phone.rows()).toEqual(rows);
    await phone.goOnline();
    expect(phone.writes()).toEqual(writes);
    expect(phone.rows()).toEqual(rows);
    expect(phone.failures).toEqual([]);
    await phone.read();
    expect(phone.rows().sort()).toEqual(rows.sort());
  }
});

test('a replay merges only kinds of changes that it knows, and takes no other kind for a deletion', () => {
  const changes = [AddListItemActivity, ItemWriteActivity].map(
    ({ prototype }): ItemWriteActivity => Object.create(prototype),
  );
  expect(combineOfflineActivities(changes)).toEqual(changes);
});

const rejected = { rejection: text('Not allowed', 400) };
const requestLost = { isRequestLost: true };

test.each([
  [
    'all changes, even those that were merged into nothing',
    [add('Eggs'), remove('Eggs'), complete('Milk')],
    [],
    ['3_success'],
  ],
  ['a failure if a change was rejected', [complete('Milk'), complete('Bread')], [{}, rejected], ['2_failure']],
  [
    'a network failure if it was cut off, and the rest in the next replay',
    [complete('Milk'), complete('Bread')],
    [{}, {}, requestLost, requestLost],
    ['2.NetworkFailure', '1_success'],
  ],
  ['no event if there was nothing to send', [], [], []],
])('a replay records %s', async (_, changes, conditions, expected) => {
  const phone = await createTestPhone({ online: false, items: ['Milk', 'Bread'] });
  for (const change of changes) await phone.do(change);
  phone.conditions.push(...conditions);
  await phone.goOnline();
  const events = phone.requests.filter(({ path }) => path.endsWith('publishamplitude')).map(({ body }) => Object(body));
  const replays = events.filter(({ event_type }) => event_type === 'Sync_action_queue_v2');
  const recorded = replays.map(({ event_properties: { numberOfActions, suffix } }) => numberOfActions + suffix);
  expect(recorded).toEqual(expected);
});
