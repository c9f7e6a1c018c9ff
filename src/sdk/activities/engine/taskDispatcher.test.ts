import { expect, test } from 'vitest';
import { text } from '../../../../dev/services/http';
import { add, complete, edit, remove, rename, setQuantity } from '../../../../dev/simulation/changes';
import { createTestPhone } from '../../../../dev/testing/testPhone';

const CREATE_V2 = 'POST v2/lists/*/items';
const UPDATE_V2 = 'PUT v2/lists/*/items/*';

test.each([
  ['an item added offline goes out once', [add('Eggs')], ['POST addlistitem'], [CREATE_V2]],
  [
    'renamed before it went out, it is made with its last name',
    [add('Eggs'), rename('Eggs', 'Brown eggs')],
    ['POST addlistitem'],
    [CREATE_V2],
  ],
  [
    'neither interface makes a ticked item',
    [add('Eggs'), complete('Eggs'), rename('Eggs', 'Brown eggs')],
    ['POST addlistitem', 'PUT updatelistitem'],
    [CREATE_V2, UPDATE_V2],
  ],
  [
    'the first interface makes an item with a name alone',
    [add('Eggs'), setQuantity('Eggs', 6)],
    ['POST addlistitem', 'PUT updatelistitem'],
    [CREATE_V2],
  ],
  ['an item added and deleted is never sent', [add('Eggs'), complete('Eggs'), remove('Eggs')], [], []],
  [
    'changes of one item go out as one',
    [rename('Milk', 'Oat milk'), setQuantity('Oat milk', 2), complete('Oat milk')],
    ['PUT updatelistitem'],
    [UPDATE_V2],
  ],
  ['changes that cancel each other out are never sent', [complete('Milk'), edit('Milk', { completed: false })], [], []],
  [
    'a deletion takes the changes before it along',
    [rename('Milk', 'Oat milk'), remove('Oat milk')],
    ['DELETE deletelistitem'],
    ['DELETE v2/lists/*/items/*'],
  ],
])('offline: %s', async (_, changes, writesV1, writesV2) => {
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

const refused = { rejection: text('DependencyFailure', 500) };
const unanswered = { isRequestLost: true };

test.each([
  ['all that came and went, and what was sent', [add('Eggs'), remove('Eggs'), complete('Milk')], [], ['3_success']],
  ['one of which a change was refused', [complete('Milk'), complete('Bread')], [{}, refused], ['2_failure']],
  [
    'one that the network cut off, and the next, which ended it',
    [complete('Milk'), complete('Bread')],
    [{}, {}, unanswered, unanswered],
    ['2.NetworkFailure', '1_success'],
  ],
  ['none that had nothing to send', [], [], []],
])('of replays the analysts hear: %s', async (_, changes, conditions, expected) => {
  const phone = await createTestPhone({ online: false, items: ['Milk', 'Bread'] });
  for (const change of changes) await phone.do(change);
  phone.conditions.push(...conditions);
  await phone.goOnline();
  const events = phone.requests.filter(({ path }) => path.endsWith('publishamplitude')).map(({ body }) => Object(body));
  const replays = events.filter(({ event_type }) => event_type === 'Sync_action_queue_v2');
  const told = replays.map(({ event_properties: { numberOfActions, suffix } }) => numberOfActions + suffix);
  expect(told).toEqual(expected);
});
