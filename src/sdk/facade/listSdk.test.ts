import { expect, test } from 'vitest';
import { ann } from '../../../dev/services/people';
import { complete } from '../../../dev/simulation/changes';
import { setHostModules } from '../../../dev/simulation/hostModules';
import { createTestPhone, type TestPhone } from '../../../dev/testing/testPhone';
import type { ListContainer } from '../model/lists';
import { MetadataType } from '../model/metadata';
import { createListSdk } from './createListSdk';

type Operation = (phone: TestPhone, list: ListContainer) => Promise<unknown>;
const counterOf = ({ tools }: TestPhone) => tools.kova.start('test');

test.each<[string, Operation, object]>([
  [
    'addItemToList',
    (phone) => phone.listSdk.addItemToList('Tea', phone.list().listInfo.listId, null, counterOf(phone)),
    { method: 'POST', path: expect.stringMatching(/addlistitem\/.+/), body: { value: 'Tea', listItemMetadata: [] } },
  ],
  [
    'updateListMetadata',
    (phone, { listInfo }) => {
      const keyword = { keyword: 'tea', categoryId: 1, categoryType: 'T', version: 0, createTime: 0 };
      const entry = { type: MetadataType.CATEGORY_OVERRIDE_METADATA, createClientIdentity: 'test', ...keyword };
      return phone.listSdk.updateListMetadata({ listInfo, listMetadata: [entry] }, counterOf(phone));
    },
    {
      method: 'PUT',
      path: expect.stringContaining('updatelistmetadata'),
      body: { listMetadata: [{ keyword: 'tea' }] },
    },
  ],
  [
    'upsertShareableLink',
    (phone, { listInfo }) => phone.listSdk.upsertShareableLink(listInfo.listId, 'SHARE_ACTION', { scope: 'LIST_READ' }),
    { method: 'POST', body: { upsertRequest: { action: 'SHARE_ACTION', shareableMetadata: { scope: 'LIST_READ' } } } },
  ],
  [
    'getRemoteSettings',
    (phone) => phone.listSdk.getRemoteSettings(['isJ4Eligible'], 'Load_remote_settings'),
    { method: 'GET', headers: { 'x-crv-remote-settings': '{"remoteSettings":["isJ4Eligible"]}' } },
  ],
  [
    'getListsV2',
    (phone) => phone.listSdk.getListsV2('Get_lists', {}, {}, {}, { listAttributesToAggregate: [] }),
    { method: 'POST', path: expect.stringContaining('v2/lists/fetch'), body: { listAttributesToAggregate: [] } },
  ],
])('%s sends the expected request', async (_, operate, request) => {
  const phone = await createTestPhone();
  expect(await phone.do(() => operate(phone, phone.list()))).not.toBeInstanceOf(Error);
  expect(phone.requests[0]).toMatchObject(request);
});

test('an event recorded offline is sent with all its data once online, even after a restart', async () => {
  const phone = await createTestPhone({ online: false });
  const event = phone.listSdk.startSDKMetricEvent('Device_went_offline', 1).addRawData({ timeOffline: 7 });
  expect(await phone.do(() => phone.listSdk.logEventAsync(event, 0))).toBeUndefined();
  await phone.restart();
  phone.requests.length = 0;
  await phone.goOnline();
  const sent = phone.requests.map(({ body }) => body).filter((body) => JSON.stringify(body)?.includes('timeOffline'));
  expect(sent).toMatchObject([{ eventName: 'Device_went_offline_success', timeOffline: 7 }]);
  expect(phone.failures).toEqual([]);
});

test('events of a customer without an id carry "UNKNOWN"', async () => {
  const phone = await createTestPhone();
  phone.listSdk.changeCustomer('');
  await phone.do(() => phone.listSdk.logEventAsync(phone.listSdk.startSDKMetricEvent('Load_app', 1), 0));
  expect(phone.requests.at(-1)?.body).toMatchObject({ eventName: 'Load_app_success', directedUserId: 'UNKNOWN' });
});

test('pending changes are sent without waiting for events', async () => {
  const phone = await createTestPhone({ online: false, items: ['Milk'] });
  phone.device.hasSinks = false;
  phone.listSdk.logEventAsync(phone.listSdk.startSDKMetricEvent('Device_went_offline', 1), 0).catch(() => undefined);
  await phone.do(complete('Milk'));
  phone.device.isConnected = true;
  void phone.switchNetwork(true);
  await phone.time.pass(1_000);
  expect(phone.writes()).toEqual(['PUT updatelistitem']);
});

test('switchNetworkStatus takes effect immediately', async () => {
  const { listSdk } = await createTestPhone();
  listSdk.switchNetworkStatus(1);
  expect(listSdk.isOnline()).toBe(false);
});

test('changes fail without a state store', async () => {
  const { listSdk, tools } = createListSdk({
    clock: Date,
    timers: { set: setTimeout, clear: () => undefined },
    randomBytes: (count) => new Uint8Array(count),
    fetch: () => Promise.reject(new Error('Unexpected request')),
    storage: { get: async () => undefined, set: async () => {}, remove: async () => {}, keys: async () => [] },
    stored: {},
    onReplayFailure: () => undefined,
  });
  setHostModules(tools.modules, () => ann);
  expect(listSdk.getStateStore).toThrow('The state store has not been created');
  expect(() => listSdk.switchNetworkStatus(1)).toThrow('The state store has not been created');
  expect(listSdk.isOnline()).toBe(true);
  await expect(listSdk.createListV2Async('Party', ann.customerId, 'Create_list')).rejects.toThrow('state store');
  const request = { requestBodyParams: { items: [] } };
  const adding = listSdk.createListItemBatchV2Async(request, 'list', 'Add_item', null, false, true);
  await expect(adding).rejects.toThrow('The state store has not been created');
});
