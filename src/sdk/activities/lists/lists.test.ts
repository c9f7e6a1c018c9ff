import { describe, expect, test } from 'vitest';
import { text } from '../../../../dev/services/http';
import { ann } from '../../../../dev/services/people';
import { add, complete, createAddActivity } from '../../../../dev/simulation/changes';
import { fillAnnsList } from '../../../../dev/simulation/rows';
import { createTestPhone, type TestPhone } from '../../../../dev/testing/testPhone';

const REJECTED = { rejection: text('Not allowed', 400) };
const RESPONSE_LOST = { isResponseLost: true };

const lists = (phone: TestPhone) => [...phone.store.getState().list.allLists.values()];
/** Each list with its items: "Party: Ice, Cups". */
const shown = (phone: TestPhone) =>
  lists(phone).map(
    ({ listInfo, listItems }) => `${listInfo.listName}: ${listItems.map(({ value }) => value).join(', ')}`,
  );
const listNamed = (phone: TestPhone, name: string) => {
  const list = lists(phone).find(({ listInfo }) => listInfo.listName === name);
  if (!list) throw new Error(`There is no list ${name}`);
  return list;
};

describe.each(['v1', 'v2'] as const)('%s', (service) => {
  const sdkOf = ({ listSdk }: TestPhone) =>
    service === 'v1'
      ? { create: listSdk.createListAsync, update: listSdk.updateListAsync, remove: listSdk.deleteListAsync }
      : { create: listSdk.createListV2Async, update: listSdk.updateListV2Async, remove: listSdk.deleteListV2Async };
  const create = (phone: TestPhone, name: string) =>
    phone.do(() => sdkOf(phone).create(name, ann.customerId, 'Create_list'));
  const rename = (phone: TestPhone, name: string, listName: string) => {
    const list = listNamed(phone, name);
    const renamed = { ...list, listInfo: { ...list.listInfo, listName } };
    return phone.do(() => sdkOf(phone).update(renamed, list, 'Update_list'));
  };
  const remove = (phone: TestPhone, name: string) =>
    phone.do(() => sdkOf(phone).remove(listNamed(phone, name), 'Delete_list'));
  const fill = (phone: TestPhone, name: string, item: string) => {
    const { listId } = listNamed(phone, name).listInfo;
    return phone.do(() => phone.execute(createAddActivity(phone.tools, service, listId, item)));
  };
  const EMPTY_DEFAULT_LIST = 'Norra Shopping List: ';

  test.each([
    ['online', true],
    ['offline', false],
  ])('creates, fills, renames and deletes a list %s', async (_, online) => {
    const phone = await createTestPhone({ service, online });
    const settled = async () => {
      const before = shown(phone);
      // Only a read returns the new version of a renamed list.
      if (online) {
        await phone.read();
        return before;
      }
      await phone.restart();
      expect(shown(phone)).toEqual(before);
      await phone.goOnline();
      expect(shown(phone)).toEqual(before);
      await phone.read();
      expect(shown(phone)).toEqual(before);
      await phone.goOffline();
      return before;
    };
    expect(await create(phone, 'Party')).toMatchObject({ listInfo: { listName: 'Party' } });
    await fill(phone, 'Party', 'Ice');
    await fill(phone, 'Party', 'Cups');
    expect(await settled()).toEqual([EMPTY_DEFAULT_LIST, 'Party: Ice, Cups']);
    await rename(phone, 'Party', 'Picnic');
    expect(await settled()).toEqual([EMPTY_DEFAULT_LIST, 'Picnic: Ice, Cups']);
    await remove(phone, 'Picnic');
    expect(await settled()).toEqual([EMPTY_DEFAULT_LIST]);
    expect(phone.failures).toEqual([]);
  });

  test('renames a list twice and deletes it without a read in between', async () => {
    const phone = await createTestPhone({ service });
    await create(phone, 'Party');
    await rename(phone, 'Party', 'Picnic');
    await rename(phone, 'Picnic', 'Feast');
    expect(shown(phone)).toEqual([EMPTY_DEFAULT_LIST, 'Feast: ']);
    expect(await remove(phone, 'Feast')).toBeUndefined();
    await phone.read();
    expect(shown(phone)).toEqual([EMPTY_DEFAULT_LIST]);
  });

  test('keeps the first name of a new list that was renamed back offline', async () => {
    const phone = await createTestPhone({ service, online: false });
    await create(phone, 'Party');
    await rename(phone, 'Party', 'Picnic');
    await rename(phone, 'Picnic', 'Party');
    await phone.goOnline();
    await phone.read();
    expect(shown(phone)).toEqual([EMPTY_DEFAULT_LIST, 'Party: ']);
  });

  test('deletes a list that another device has already deleted', async () => {
    const phone = await createTestPhone({ service });
    await create(phone, 'Party');
    delete phone.services.world.lists[listNamed(phone, 'Party').listInfo.listId];
    expect(await remove(phone, 'Party')).toBeUndefined();
    expect(shown(phone)).toEqual([EMPTY_DEFAULT_LIST]);
  });

  test('rolls back only the rejected change', async () => {
    const phone = await createTestPhone({ service });
    await create(phone, 'Party');
    await fill(phone, 'Party', 'Ice');
    phone.conditions.push(REJECTED);
    expect(await create(phone, 'Picnic')).toEqual(new Error('UnknownFailure'));
    phone.conditions.push(REJECTED);
    expect(await rename(phone, 'Party', 'Picnic')).toEqual(new Error('UnknownFailure'));
    expect(shown(phone)).toEqual([EMPTY_DEFAULT_LIST, 'Party: Ice']);
    phone.conditions.push(REJECTED);
    expect(await remove(phone, 'Party')).toEqual(new Error('UnknownFailure'));
    await phone.read();
    expect(shown(phone)).toEqual([EMPTY_DEFAULT_LIST, 'Party: Ice']);
  });

  test('rolls back the items of a list whose creation is rejected, and reports each', async () => {
    const phone = await createTestPhone({ service, online: false });
    await create(phone, 'Party');
    await fill(phone, 'Party', 'Ice');
    await fill(phone, 'Party', 'Cups');
    phone.conditions.push(REJECTED);
    await phone.goOnline();
    expect(shown(phone)).toEqual([EMPTY_DEFAULT_LIST]);
    expect(phone.failures).toHaveLength(3);
  });

  test('looks up a change without a response instead of repeating it', async () => {
    const phone = await createTestPhone({ service });
    phone.conditions.push(RESPONSE_LOST);
    await create(phone, 'Party');
    expect(phone.writes()).toHaveLength(1);
    phone.conditions.push(RESPONSE_LOST, RESPONSE_LOST);
    await rename(phone, 'Party', 'Picnic');
    await phone.read();
    phone.conditions.push(RESPONSE_LOST, RESPONSE_LOST);
    await remove(phone, 'Picnic');
    await phone.goOnline();
    await phone.read();
    expect(shown(phone)).toEqual([EMPTY_DEFAULT_LIST]);
    expect(phone.failures).toEqual([]);
  });
});

describe('clearing a list', () => {
  const rowsOf = (phone: TestPhone) => phone.rows().sort();
  const clear = (phone: TestPhone) =>
    phone.do(() => phone.listSdk.clearListAsync(phone.list(), ann.customerId, 'Clear_list'));

  test('completes every item, and restores the former state of each if it is rejected', async () => {
    const phone = await createTestPhone({ service: 'v2', items: ['Milk', 'Eggs'] });
    await phone.do(complete('Milk'));
    phone.conditions.push(REJECTED);
    const clearing = clear(phone);
    expect(rowsOf(phone)).toEqual(['(Eggs)', '(Milk)']);
    expect(await clearing).toEqual(new Error('UnknownFailure'));
    expect(rowsOf(phone)).toEqual(['(Milk)', 'Eggs']);
    await clear(phone);
    await phone.read();
    expect(rowsOf(phone)).toEqual(['(Eggs)', '(Milk)']);
  });

  test('does not restore an item whose creation was rejected, if it is rejected, too', async () => {
    const phone = await createTestPhone({ service: 'v2', items: ['Milk'], online: false });
    await phone.do(add('Eggs'));
    await clear(phone);
    phone.conditions.push(REJECTED, REJECTED);
    await phone.goOnline();
    expect(phone.failures).toHaveLength(2);
    expect(rowsOf(phone)).toEqual(['Milk']);
  });

  test('leaves an item alone that another device adds before the lost response is noticed', async () => {
    const phone = await createTestPhone({ service: 'v2', items: ['Milk'] });
    phone.conditions.push({ isResponseLost: true, responseDelayMs: 5_000 });
    const clearing = clear(phone);
    phone.time.set(() => fillAnnsList(phone.services, ['Eggs']), 1_000);
    expect(await clearing).toMatchObject({ listClearingJob: { listClearingStatus: 'SCHEDULED' } });
    await phone.read();
    expect(rowsOf(phone)).toEqual(['(Milk)', 'Eggs']);
    expect(phone.writes()).toHaveLength(1);
  });

  test.each([
    ['the request is lost', { isRequestLost: true }],
    ['the service fails', { rejection: text('Busy', 503) }],
  ])('is repeated if %s, also for a list whose items were never read', async (_, conditions) => {
    const phone = await createTestPhone({ service: 'v2' });
    const list = phone.list();
    fillAnnsList(phone.services, ['Milk']);
    await phone.goOffline();
    await phone.do(() => phone.listSdk.clearListAsync(list, ann.customerId, 'Clear_list'));
    phone.conditions.push(conditions);
    await phone.goOnline();
    expect(rowsOf(phone)).toEqual(['(Milk)']);
  });

  test('waits while offline, and leaves items alone that were added after it', async () => {
    const phone = await createTestPhone({ service: 'v2', items: ['Milk'], online: false });
    expect(await clear(phone)).toMatchObject({ listClearingJob: { listClearingStatus: 'SCHEDULED' } });
    await phone.do(add('Eggs'));
    await phone.restart();
    expect(rowsOf(phone)).toEqual(['(Milk)', 'Eggs']);
    await phone.goOnline();
    await phone.read();
    expect(rowsOf(phone)).toEqual(['(Milk)', 'Eggs']);
    expect(phone.writes()).toEqual(['DELETE v2/lists/*/clear', 'POST v2/lists/*/items']);
  });
});
