/** Runs a random sequence of edits, crashes and network failures on three devices. A seed always gives the same one. */
import { ClearListActivity } from '~/sdk/activities/lists/clearList';
import { CreateListActivity, CreateListV2Activity } from '~/sdk/activities/lists/createList';
import { DeleteListActivity, DeleteListV2Activity } from '~/sdk/activities/lists/deleteList';
import { UpdateListActivity, UpdateListV2Activity } from '~/sdk/activities/lists/updateList';
import { DeleteListCollaboratorActivity } from '~/sdk/activities/sharing/sharingWrites';
import type { IFullList, ListContainer, ListInfo } from '~/sdk/model/lists';
import { MetadataType } from '~/sdk/model/metadata';
import { PLACEHOLDER_LIST_ID } from '~/sdk/model/temporaryRecords';
import { resetStore } from '~/sdk/state/listActions';
import { json, type ServiceRequest, type ServiceResponse, text } from '../services/http';
import { addItem } from '../services/lists/items';
import { storeList } from '../services/lists/lists';
import { ann, sam } from '../services/people';
import { SimulatedDevice } from './device';
import { Ledger, NO_DEVICE } from './ledger';
import { OverwriteWatch } from './overwriteWatch';
import { createRandom, type Random } from './random';
import { isRead, RequestWatch } from './requestWatch';
import { isSink, type NetworkConditions, SimulatedServices } from './services';
import { type Findings, verifyHistory } from './verifyHistory';
import { VirtualTime } from './virtualTime';

const MINUTE = 60_000;
const GOOD_CONDITIONS: NetworkConditions = { requestDelayMs: 30, responseDelayMs: 30 };

/** Temporary rejections, as worded by the v1 and the v2 API. */
const BUSY = [
  text('DependencyFailure', 500),
  json({ errorType: 'InternalServerException', errorMessage: 'Busy' }, 500),
];
const EXPIRED = [
  text('AuthenticationFailure', 401),
  json({ errorType: 'AuthenticationException', errorMessage: 'Expired' }, 401),
];

export async function runHistory(seed: number): Promise<Findings> {
  const random = createRandom(seed);
  const time = new VirtualTime();
  const services = new SimulatedServices(time);
  const ledger = new Ledger();
  const overwrites = new OverwriteWatch(services.world, ledger);
  const requests = new RequestWatch(ledger);
  let isRecovered = false;
  const failureRate = random.pick([0.02, 0.1, 0.3]) ?? 0;

  const dependencies = {
    services,
    ledger,
    random,
    getConditions: (device: SimulatedDevice, request: ServiceRequest): NetworkConditions => {
      if (!device.isConnected) return { ...GOOD_CONDITIONS, isRequestLost: true };
      if (device.isServiceDown || (device.areReadsRejected && isRead(request)))
        return { ...GOOD_CONDITIONS, rejection: random.pick(BUSY) };
      if (isRecovered || !random.chance(failureRate))
        return { requestDelayMs: random.between(5, 80), responseDelayMs: random.between(5, 80) };
      return pickBadConditions(random);
    },
    onRequest(device: SimulatedDevice, request: ServiceRequest, response: ServiceResponse) {
      if (isSink(request)) return requests.checkEvent(device, request);
      if (response.status < 300) overwrites.check(device, request, time.now);
      requests.check(device, request, response);
    },
    onResponseLost: requests.recordLostResponse,
  };
  const service = random.pick(['v1', 'v2'] as const) ?? 'v1';
  const devices = [
    new SimulatedDevice('Ann’s phone', service, ann, dependencies),
    new SimulatedDevice('Ann’s tablet', random.chance(0.2) ? 'v1' : service, ann, dependencies),
    new SimulatedDevice('Sam’s phone', random.chance(0.2) ? 'v1' : service, sam, dependencies),
  ];
  ledger.hasWholeItemWrites = devices.some((device) => device.service === 'v1');
  fillWorld(services, ledger);

  const starting = devices.map((device) => device.start());
  await time.pass(100);
  await Promise.all(starting);
  for (const device of devices) {
    // Some customers start offline, before any list has been read.
    if (random.chance(0.1)) device.connect(false);
    device.read();
  }
  await time.pass(MINUTE);

  for (let step = random.between(5, 60); step > 0; step--) {
    const device = random.pick(devices);
    if (device) await act(device, { random, ledger, time });
    await time.pass(random.chance(0.5) ? random.below(300) : random.below(random.chance(0.2) ? 40_000 : 4_000));
    for (const each of devices) each.checkForMissingRows();
  }

  isRecovered = true;
  await recover(devices, time);
  const problems = [...requests.failures, ...overwrites.failures, ...devices.flatMap(({ failures }) => failures)];
  return verifyHistory({ services, ledger, devices, problems });
}

function pickBadConditions(random: Random): NetworkConditions {
  const requestDelayMs = random.between(5, random.chance(0.5) ? 2_000 : 25_000);
  const responseDelayMs = random.between(5, random.chance(0.5) ? 2_000 : 25_000);
  const kind = random.below(6);
  if (kind === 0) return { requestDelayMs, responseDelayMs, isRequestLost: true };
  if (kind === 1) return { requestDelayMs, responseDelayMs, isResponseLost: true };
  if (kind === 2) return { requestDelayMs: 20, responseDelayMs: 20, rejection: random.pick(BUSY) };
  if (kind === 3) return { requestDelayMs: 20, responseDelayMs: 20, rejection: random.pick(EXPIRED) };
  return { requestDelayMs, responseDelayMs };
}

/** Performs a random action of the customer, or causes a random problem on the device. */
async function act(
  device: SimulatedDevice,
  { random, ledger, time }: { random: Random; ledger: Ledger; time: VirtualTime },
) {
  const { phone, storage } = device;
  if (!phone) return restart(device, time);
  const list = random.pick(device.lists());
  const item = random.pick(list?.listItems ?? []);
  const dice = random.below(100);
  if (dice < 18) {
    const count = device.service === 'v2' && random.chance(0.3) ? random.between(2, 4) : 1;
    // Some names are too long. The service rejects only those, not the rest of their batch.
    const kind = () => (random.chance(0.05) ? 'item '.repeat(60) : 'item');
    const names = Array.from({ length: count }, () => ledger.newName(kind()));
    device.create(
      list?.listInfo.listId ?? PLACEHOLDER_LIST_ID,
      list?.listInfo.listName || device.getDefaultListName(),
      names,
    );
  } else if (dice < 20 && item && device.service === 'v2' && !item.completed && !item.note) device.addDuplicate(item);
  else if (dice < 32 && item) device.edit(item, { completed: !item.completed });
  else if (dice < 42 && item) device.edit(item, { value: ledger.newName('renamed') });
  else if (dice < 50 && item) device.edit(item, { quantity: ledger.newAmount() });
  else if (dice < 54 && item) device.edit(item, { note: ledger.newName('note') });
  else if (dice < 56 && item) device.move(item);
  else if (dice < 62 && item) device.remove(item);
  else if (dice < 70) changeLists(device, list, random, ledger);
  else if (dice < 78) device.read();
  else if (dice < 86) device.connect(!device.isConnected);
  else if (dice < 91) device.kill(random.pick(['written', 'lost', 'torn'] as const) ?? 'written');
  else if (dice < 94) {
    storage.isFull = true;
    time.set(
      () => {
        storage.isFull = false;
      },
      random.chance(0.9) ? random.between(100, 20_000) : 60_000,
    );
  } else if (dice < 96) storage.delay = random.pick([0, 0, 5, 200]) ?? 0;
  else if (dice < 97) {
    const problem = random.pick(['isHostFailing', 'areReadsRejected', 'isServiceDown'] as const) ?? 'isHostFailing';
    device[problem] = true;
    time.set(
      () => {
        device[problem] = false;
      },
      random.between(100, problem === 'isHostFailing' ? 60_000 : 180_000),
    );
  } else if (dice < 98) device.clockError = random.between(-10, 2) * 60 * MINUTE;
  else if (dice < 99) {
    // The app does the same a week after the last sign-in.
    phone.store.dispatch(resetStore());
    device.hasDiscardedState = true;
    if (random.chance(0.7)) device.read();
  } else {
    device.person = device.person === ann ? sam : ann;
    device.read();
  }
}

async function restart(device: SimulatedDevice, time: VirtualTime) {
  const starting = device.start();
  await time.pass(200);
  await starting;
}

function changeLists(device: SimulatedDevice, list: IFullList | undefined, random: Random, ledger: Ledger) {
  const { phone, service } = device;
  if (!phone) return;
  const { tools, dispatcher } = phone;
  const isV1 = service === 'v1';
  const isOwn = list && !list.listInfo.defaultList && list.listInfo.shareType !== 'SHARED_LIST';
  const dice = random.below(10);
  if (dice < 4 || !list) {
    const name = ledger.newName('list');
    const Creation = isV1 ? CreateListActivity : CreateListV2Activity;
    device.run(dispatcher.execute(new Creation(tools, name, 'Create_list', '')), device.record('create', name, name));
  } else if (dice < 6 && isOwn) {
    const name = ledger.newName('list renamed');
    const renamed = { ...list, listInfo: { ...list.listInfo, listName: name } };
    const entries = device.record('value', list.listInfo.listName, name);
    const activity = isV1
      ? new UpdateListActivity(tools, list, renamed, 'Update_list')
      : new UpdateListV2Activity(tools, renamed, list, 'Update_list');
    device.run(dispatcher.execute(activity), entries);
  } else if (dice < 8 && isOwn) {
    // If the service rejects the deletion, the list comes back without its items.
    device.hasDiscardedState = true;
    const Deletion = isV1 ? DeleteListActivity : DeleteListV2Activity;
    device.run(
      dispatcher.execute(new Deletion(tools, list, 'Delete_list')),
      device.record('delete', list.listInfo.listName),
    );
  } else if (dice === 9 && list.listInfo.shareType === 'SHARED_LIST') {
    device.run(
      dispatcher.execute(
        new DeleteListCollaboratorActivity(tools, createQuitRequest(list.listInfo), 'click_leave_list'),
      ),
    );
  } else if (!isV1) {
    device.record('completed', list.listInfo.listName || device.getDefaultListName(), true);
    device.run(dispatcher.execute(new ClearListActivity(tools, list, '', 'Clear_list')));
  }
}

const createQuitRequest = (listInfo: ListInfo): ListContainer => {
  const { listId: ownerListId, customerId: ownerCustomerId } = listInfo;
  const upsertAction = { ownerListId, ownerCustomerId, upsertStatus: 'COLLABORATOR_QUIT_ACTION' };
  const entry = { type: MetadataType.COLLABORATOR_METADATA, createTime: 0, createClientIdentity: '', upsertAction };
  return { listInfo, listMetadata: [entry] };
};

/** Ends all failures and gives the devices six minutes to sync. */
async function recover(devices: readonly SimulatedDevice[], time: VirtualTime) {
  for (const device of devices) {
    device.storage.isFull = false;
    device.storage.delay = 0;
    device.isConnected = true;
    device.isHostFailing = false;
    device.areReadsRejected = false;
    device.isServiceDown = false;
    if (!device.phone) await restart(device, time);
  }
  for (let minute = 0; minute < 6; minute++) {
    for (const device of devices) {
      device.connect(true);
      device.read();
    }
    await time.pass(MINUTE);
  }
}

function fillWorld({ world, dependencies, time }: SimulatedServices, ledger: Ledger) {
  const context = { world, now: time.now, newId: dependencies.newId };
  const shared = storeList(context, {
    customerId: ann.customerId,
    listName: ledger.newName('list shared'),
    isDefault: false,
  });
  shared.collaboratorIds.push(sam.customerId);
  for (const list of Object.values(world.lists)) {
    if (list.isDefault) list.listName = ledger.newName('list default');
    ledger.createList(NO_DEVICE, undefined, list.listName).outcome = 'accepted';
    ledger.registerId(list.listName, list.listId);
    const formerId = `former-${list.listId}`;
    list.mergedListIds = [formerId];
    for (const listId of [list.listId, list.listId, formerId]) {
      const name = ledger.newName('item');
      ledger.create(NO_DEVICE, undefined, name, list.listName).outcome = 'accepted';
      ledger.registerId(name, addItem(context, list, { name, itemType: 'KEYWORD', listId }).itemId);
    }
  }
}
