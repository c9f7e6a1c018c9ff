import { expect, test } from 'vitest';
import type { ItemAttribute } from '~/sdk/model/itemsV2';
import { setCurrentListId } from '~/sdk/state/listActions';
import { json } from '../../../../../dev/services/http';
import { addItem, changeItem, completeAll, removeItem } from '../../../../../dev/services/lists/items';
import { storeList } from '../../../../../dev/services/lists/lists';
import { ann } from '../../../../../dev/services/people';
import { ANNS_LIST } from '../../../../../dev/services/testClients';
import { type Edit, edit } from '../../../../../dev/simulation/changes';
import { createTestPhone, type TestPhone } from '../../../../../dev/testing/testPhone';

const CREATE = 'POST v2/lists/*/items';
const UPDATE = 'PUT v2/lists/*/items/*';
const rejected = { rejection: json({ errorType: 'InvalidInputException', errorMessage: 'Not allowed' }, 400) };

type ExistingItems = Readonly<Record<string, Edit>>;
type Added = string | [name: string, quantity: number];

/** Each item with its quantity and note, "Milk ×2 (oat)", by name. */
const content = (phone: TestPhone) =>
  phone
    .list()
    .listItems.map(({ value, quantity, note }) =>
      [value, quantity && `×${quantity}`, note && `(${note})`].filter(Boolean).join(' '),
    )
    .sort();

async function phoneWith(items: ExistingItems, online = true) {
  const phone = await createTestPhone({ service: 'v2', items: Object.keys(items) });
  for (const [name, changes] of Object.entries(items))
    for (const [field, value] of Object.entries(changes)) await phone.do(edit(name, { [field]: value }));
  phone.requests.length = 0;
  if (!online) await phone.goOffline();
  return phone;
}

const add = (phone: TestPhone, ...items: Added[]) => {
  const requests = items.map((item) => {
    const [itemName, quantity] = typeof item === 'string' ? [item] : item;
    const itemAttributesToCreate: ItemAttribute[] = quantity ? [{ type: 'quantity', value: quantity }] : [];
    return { itemType: 'KEYWORD', itemName, itemAttributesToCreate } as const;
  });
  const { listId } = phone.list().listInfo;
  return phone.do(() =>
    phone.listSdk.createListItemBatchV2Async(
      { requestBodyParams: { items: requests } },
      listId,
      'Add_item',
      undefined,
      false,
      true,
    ),
  );
};
const change = (phone: TestPhone, name: string, ...itemAttributesToUpdate: ItemAttribute[]) =>
  phone.do(() =>
    phone.listSdk.updateListItemAsyncV2(phone.item(name), { itemAttributesToUpdate }, 'Edit_item', null, false, true),
  );

test.each<[string, ExistingItems, Added[], string[], string[]]>([
  ['adds the quantity to the existing item', { Milk: { quantity: 998 } }, [['milk', 2]], ['Milk ×999'], [UPDATE]],
  ['counts an item without a quantity as one', { Milk: {} }, ['MILK'], ['Milk ×2'], [UPDATE]],
  ['adds up a name that is given twice', { Milk: { quantity: 3 } }, ['milk', ['Milk', 4]], ['Milk ×8'], [UPDATE]],
  ['leaves an item with a note alone', { Milk: { note: 'oat' } }, ['Milk'], ['Milk', 'Milk (oat)'], [CREATE]],
  ['leaves a completed item alone', { Milk: { completed: true } }, ['Milk'], ['Milk', 'Milk'], [CREATE]],
  ['creates the items without a duplicate', { Milk: {} }, ['Eggs', 'milk'], ['Eggs', 'Milk ×2'], [CREATE, UPDATE]],
])('adding items: %s', async (_, existing, added, expected, writes) => {
  const phone = await phoneWith(existing);
  await add(phone, ...added);
  expect(phone.writes().sort()).toEqual(writes);
  await phone.read();
  expect(content(phone)).toEqual(expected);
  expect(phone.failures).toEqual([]);
});

test('adding an item that another device has just completed reopens it', async () => {
  for (const online of [true, false]) {
    const phone = await phoneWith({ Milk: { quantity: 2 } }, online);
    completeAll({ now: phone.time.now }, phone.services.world.lists[ANNS_LIST] ?? expect.fail());
    await add(phone, 'Milk');
    if (!online) await phone.goOnline();
    await phone.read();
    expect(phone.list().listItems).toMatchObject([{ completed: false, quantity: 3 }]);
  }
});

test('adding an item reopens it, even if another device completes it twice in the meantime', async () => {
  const phone = await phoneWith({ Milk: { quantity: 2 } });
  const { services, time } = phone;
  const list = services.world.lists[ANNS_LIST] ?? expect.fail();
  const respond = services.response.bind(services);
  services.response = (request) => {
    const [milk] = Object.values(list.items);
    // `writes` doesn't include this request yet.
    const isEarly = request.method === 'PUT' && phone.writes().length < 3;
    if (milk && isEarly) changeItem(time, list, milk, { completed: !milk.completed });
    return respond(request);
  };
  await add(phone, 'Milk');
  expect(phone.writes()).toHaveLength(4);
  expect(Object.values(list.items)).toMatchObject([{ completed: false, quantity: 3 }]);
});

const toMilk: ItemAttribute = { type: 'itemName', value: 'milk' };

test.each<[string, ExistingItems, ItemAttribute[], string[]]>([
  ['merges quantity and note', { Eggs: {}, Milk: { quantity: 2, note: 'oat' } }, [toMilk], ['milk ×3 (oat)']],
  [
    'adds up a quantity that changes with the name',
    { Eggs: { quantity: 9 }, Milk: {} },
    [toMilk, { type: 'quantity', value: 4 }],
    ['milk ×5'],
  ],
  [
    'keeps both items if their notes differ',
    { Eggs: { note: 'brown' }, Milk: { note: 'oat' } },
    [toMilk],
    ['Milk (oat)', 'milk (brown)'],
  ],
])('renaming an item to an existing name: %s', async (_, existing, attributes, expected) => {
  for (const online of [true, false]) {
    const phone = await phoneWith(existing, online);
    await change(phone, 'Eggs', ...attributes);
    expect(content(phone)).toEqual(expected);
    if (!online) await phone.goOnline();
    await phone.read();
    expect(content(phone)).toEqual(expected);
  }
});

test('looks for duplicates only in the list that shows the item', async () => {
  const phone = await phoneWith({ Milk: { quantity: 2 } });
  const { services, time } = phone;
  const at = { world: services.world, now: time.now, newId: services.dependencies.newId };
  const party = storeList(at, { customerId: ann.customerId, listName: 'Party', isDefault: false });
  addItem(at, party, { name: 'Milk', itemType: 'KEYWORD' });
  const { [ANNS_LIST]: list = expect.fail() } = services.world.lists;
  list.mergedListIds = ['FORMER'];
  for (const item of Object.values(list.items)) list.items[item.itemId] = { ...item, listId: 'FORMER' };
  await phone.read();
  const milk = phone.item('Milk');
  phone.store.dispatch(setCurrentListId(party.listId));
  const body = { itemAttributesToUpdate: [{ type: 'quantity', value: 3 } as const] };
  await phone.do(() => phone.listSdk.updateListItemAsyncV2(milk, body, 'Edit_item', null, false, true));
  expect(phone.writes()).toEqual([UPDATE]);
  expect(Object.values(list.items)).toMatchObject([{ quantity: 3 }]);
});

test('merges at once, and still merges after further changes and a kill', async () => {
  const phone = await phoneWith({ Eggs: {}, Tea: {}, Milk: { quantity: 2 } });
  const toTea: ItemAttribute = { type: 'itemName', value: 'Tea' };
  void change(phone, 'Eggs', toMilk);
  expect(content(phone)).toEqual(['Tea', 'milk ×3']);
  void change(phone, 'milk', toTea);
  expect(content(phone)).toEqual(['Tea ×4']);
  await phone.time.pass(50);
  await phone.restart();
  await phone.goOnline();
  await phone.read();
  expect([content(phone), phone.failures]).toEqual([['Tea ×4'], []]);
});

test('keeps both items if the merging update is rejected', async () => {
  const phone = await phoneWith({ Eggs: {}, Milk: { quantity: 2 } });
  phone.conditions.push(rejected);
  expect(await change(phone, 'Eggs', toMilk)).toEqual(new Error('InvalidInputException: Not allowed'));
  expect(phone.writes()).toEqual([UPDATE]);
  expect(content(phone)).toEqual(['Eggs', 'Milk ×2']);
  expect(phone.failures).toEqual([]);
});

test('merges two items even if a later change to a third one of that name is rejected', async () => {
  const phone = await phoneWith({ Eggs: {}, Milk: {}, milk: { note: 'soy' } });
  phone.conditions.push({ responseDelayMs: 1_000 }, rejected);
  void change(phone, 'Eggs', { type: 'itemName', value: 'Milk' });
  expect(await change(phone, 'milk', { type: 'quantity', value: 3 })).toEqual(
    new Error('InvalidInputException: Not allowed'),
  );
  expect(content(phone)).toEqual(['Milk ×2', 'milk (soy)']);
});

test('keeps the duplicate if the merging update is rejected in a replay', async () => {
  const phone = await phoneWith({ Eggs: {}, Milk: { quantity: 2 } }, false);
  await change(phone, 'Eggs', toMilk);
  expect(content(phone)).toEqual(['milk ×3']);
  await phone.restart();
  // Another device has deleted the item that was to stay.
  for (const list of Object.values(phone.services.world.lists))
    for (const item of Object.values(list.items)) if (item.name === 'Eggs') removeItem(list, item);
  await phone.goOnline();
  expect(content(phone)).toEqual(['Milk ×2']);
  await phone.read();
  expect(content(phone)).toEqual(['Milk ×2']);
});

test("keeps the duplicate if a replay's merging update is rejected, but not the rename after it", async () => {
  const phone = await phoneWith({ Eggs: {}, Milk: { quantity: 2 } }, false);
  await change(phone, 'Eggs', toMilk);
  await change(phone, 'milk', { type: 'itemName', value: 'Oat milk' });
  // The list is read first.
  phone.conditions.push({}, rejected);
  await phone.goOnline();
  await phone.read();
  expect(content(phone)).toEqual(['Milk ×2', 'Oat milk']);
});
