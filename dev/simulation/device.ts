/** A simulated device. Its storage survives when the app is killed and restarted, or another customer signs in. */
import type { AbstractActivity } from '~/sdk/activities/activity';
import { GetListItemsActivity } from '~/sdk/activities/items/reads/getListItems';
import { GetAllListItemsByIdV2Activity } from '~/sdk/activities/items/reads/getListItemsV2';
import { GetListsV2Activity } from '~/sdk/activities/lists/getLists';
import { METRIC_EVENT_PUBLISH_STATUS, PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { ActivityType } from '~/sdk/model/activityType';
import { itemAttributesToProject } from '~/sdk/model/itemAttributes';
import type { ListItem } from '~/sdk/model/lists';
import { moveItemComplete } from '~/sdk/state/listActions';
import type { ServiceRequest, ServiceResponse } from '../services/http';
import { type Person, people } from '../services/people';
import { createAddActivity, createDeleteActivity, createEditActivity, type Edit } from './changes';
import { type Entity, type Ledger, type LedgerEntry, NO_DEVICE } from './ledger';
import { type Phone, startPhone } from './phone';
import type { Random } from './random';
import { RowWatch } from './rowWatch';
import type { NetworkConditions, SimulatedServices } from './services';
import { SimulatedStorage } from './storage';

const { QUARN_ONLY } = PUBLISH_SINK_CONFIG;
const HTTP_RETRY_WINDOW_MS = 11_000;
const HOST_FAILURE = 'Keychain locked';
const CUSTOMERS_CHANGED = 'Activity_Ignored';

export class SimulatedDevice {
  /** The running app. `undefined` after a kill. */
  phone: Phone | undefined;
  isConnected = true;
  clockError = 0;
  /** Whether the host can't access the account, as while a phone is locked. */
  isHostFailing = false;
  hasHostFailed = false;
  /** Whether the service rejects reads from this device. It still accepts changes. */
  areReadsRejected = false;
  /** Whether the service fails at each request from this device. */
  isServiceDown = false;
  readonly storage: SimulatedStorage;
  /** When the running app last went online, short interruptions not counted. */
  private onlineSince = 0;
  /** The value of `onlineSince` when each request was sent. */
  readonly onlineSinceByRequest = new WeakMap<ServiceRequest, number>();
  private readonly rows: RowWatch;
  private readonly abandonedChanges: { text: string; entities: ReadonlySet<Entity> }[] = [];
  /** Responses that the running app has received. Those not stored before a kill count as lost. */
  private readonly receivedResponses: { request: ServiceRequest; response: ServiceResponse; at: number }[] = [];
  /** Number of operations in the running app whose callers still wait. */
  pending = 0;
  /** Whether the app sent changes that a full storage had rejected, and was killed. It restarts with an older state. */
  hasLostWrites = false;
  /** Whether the app discarded its state or a list. It no longer recognizes items whose creation had no response. */
  hasDiscardedState = false;
  private stopApp: (outcome: 'written' | 'lost' | 'torn') => void = () => {};

  constructor(
    readonly name: string,
    readonly service: 'v1' | 'v2',
    public person: Person | undefined,
    private readonly dependencies: {
      services: SimulatedServices;
      ledger: Ledger;
      random: Random;
      getConditions: (device: SimulatedDevice, request: ServiceRequest) => NetworkConditions;
      onRequest: (device: SimulatedDevice, request: ServiceRequest, response: ServiceResponse) => void;
      onResponseLost: (request: ServiceRequest, response: ServiceResponse) => void;
    },
  ) {
    this.storage = new SimulatedStorage(dependencies.services.time);
    this.rows = new RowWatch(this, dependencies.services.world, dependencies.ledger);
  }

  async start() {
    const { services, random, getConditions, onRequest, onResponseLost } = this.dependencies;
    const run = services.time.createTimers();
    const session = this.storage.open();
    const connections = new Set<AbortController>();
    let isRunning = true;
    this.pending = 0;
    this.rows.reset();
    this.stopApp = (outcome) => {
      isRunning = false;
      for (const connection of connections) connection.abort();
      run.stop();
      session.kill(outcome);
    };
    const fetch = services.createFetch(
      (request) => {
        this.onlineSinceByRequest.set(request, this.onlineSince);
        return getConditions(this, request);
      },
      (request, response) => onRequest(this, request, response),
      (request, response, isReceived) => {
        if (isReceived) this.receivedResponses.push({ request, response, at: services.time.now });
        else onResponseLost(request, response);
      },
    );
    const phone = await startPhone({
      storage: session.storage,
      clock: { now: () => services.time.now + this.clockError },
      timers: run.timers,
      randomBytes: random.bytes,
      fetch: (url, request) => {
        // A kill closes the connections, and requests in flight never arrive.
        const connection = new AbortController();
        request.signal?.addEventListener('abort', () => connection.abort());
        connections.add(connection);
        return new Promise((resolve, reject) => {
          fetch(url, { ...request, signal: connection.signal }).then(
            (response) => isRunning && resolve(response),
            (error) => isRunning && reject(error),
          );
        });
      },
      getSignedIn: () => {
        if (this.isHostFailing) {
          this.hasHostFailed = true;
          throw new Error(HOST_FAILURE);
        }
        return this.person;
      },
      onReplayFailure: (text, activity) => this.report(text, activity),
    });
    if (!isRunning) return;
    this.phone = phone;
    this.watch(phone);
    void phone.switchNetwork(this.isConnected);
  }

  kill(outcome: 'written' | 'lost' | 'torn') {
    this.hasLostWrites ||= this.storage.fullForMs > 25_000;
    this.stopApp(outcome);
    for (const { request, response, at } of this.receivedResponses.splice(0)) {
      if (at > this.storage.savedAt) this.dependencies.onResponseLost(request, response);
    }
    this.phone = undefined;
  }

  /** Also records the app's event for a changed connection, which is queued like a change. */
  connect(isConnected: boolean) {
    const { phone } = this;
    if (phone && isConnected !== this.isConnected) {
      const event = phone.listSdk.startSDKMetricEvent(isConnected ? 'Online' : 'Offline', QUARN_ONLY);
      event.addRawData({ customer: this.customer() });
      this.run(phone.listSdk.logEventAsync(event, METRIC_EVENT_PUBLISH_STATUS.SUCCESS));
    }
    this.isConnected = isConnected;
    void phone?.switchNetwork(isConnected);
  }

  /** Faults that no response of the service can excuse. */
  get failures(): readonly string[] {
    // These were given up too early: a new token or read would have saved them. Skip changes of items never created.
    const retryable = this.abandonedChanges.filter(
      ({ entities }) => ![...entities].some(({ entries }) => entries[0]?.outcome !== 'accepted'),
    );
    return [...this.rows.failures, ...retryable.map(({ text }) => `${this.name} gave up after "${text}"`)];
  }

  checkForMissingRows() {
    if (this.phone) this.rows.checkForMissingRows(this.phone.store.getState());
  }

  /** The lists that the running app shows. */
  lists() {
    return [...(this.phone?.store.getState().list.allLists.values() ?? [])];
  }

  /** Returns the name at the service: the device may not have read the list yet. */
  getDefaultListName(): string {
    const owner = people.find(({ directedId }) => directedId === this.customer())?.customerId;
    const lists = Object.values(this.dependencies.services.world.lists);
    return lists.find(({ customerId, isDefault }) => isDefault && customerId === owner)?.listName ?? '';
  }

  read() {
    const { phone } = this;
    if (!phone) return;
    const { tools, dispatcher } = phone;
    if (this.service === 'v1') {
      this.run(
        dispatcher.execute(
          new GetListItemsActivity(tools, 'Get_list_items', null, null, null, { listRelationFilter: 'ALL_LISTS' }),
        ),
      );
      return;
    }
    const className = 'GetAllListItemsByIdV2Activity';
    const body = { itemAttributesToProject };
    const readLists = async () => {
      await dispatcher.execute(new GetListsV2Activity(tools, 'Get_lists'));
      for (const { listInfo } of this.lists()) {
        if (listInfo.listId.startsWith('offline')) continue;
        await dispatcher.execute(
          new GetAllListItemsByIdV2Activity(
            tools,
            listInfo.listId,
            'Get_list_items',
            false,
            null,
            null,
            null,
            body,
            className,
          ),
        );
      }
    };
    this.run(readLists());
  }

  create(listId: string, listName: string, names: readonly string[]) {
    const { phone, service } = this;
    if (!phone) return;
    const entries = names.map((name) => this.dependencies.ledger.create(this.name, this.customer(), name, listName));
    this.run(phone.dispatcher.execute(createAddActivity(phone.tools, service, listId, ...names)), entries);
  }

  edit(item: ListItem, changes: Edit) {
    const { phone, service } = this;
    if (!phone) return;
    const entries = this.dependencies.ledger.edit(this.name, this.customer(), item, changes);
    // The app changes quantities and notes through the v2 API, even on devices that otherwise use v1.
    const needsV2 = changes.quantity !== undefined || changes.note !== undefined;
    this.run(
      phone.dispatcher.execute(createEditActivity(phone.tools, needsV2 ? 'v2' : service, item, changes)),
      entries,
    );
  }

  /** Adds an item that is already on the list: the SDK raises its quantity, keeps it open and adds no second row. */
  addDuplicate(item: ListItem) {
    const { phone } = this;
    if (!phone) return;
    const changes = { quantity: (item.quantity ?? 1) + 1, completed: false };
    const entries = this.dependencies.ledger.edit(this.name, this.customer(), item, changes);
    const request = { requestBodyParams: { items: [{ itemType: 'KEYWORD', itemName: item.value }] } } as const;
    const { createListItemBatchV2Async } = phone.listSdk;
    this.run(createListItemBatchV2Async(request, item.mergedListId, 'Add_item', undefined, false, true), entries);
  }

  remove(item: ListItem) {
    const { phone, service } = this;
    if (!phone) return;
    const entries = this.record('delete', item.value);
    this.run(phone.dispatcher.execute(createDeleteActivity(phone.tools, service, item)), entries);
  }

  /** Moves the item to a list of another kind. The change bypasses the activity queue while a read may be in flight. */
  move(item: ListItem) {
    const { phone } = this;
    if (!phone || item.id.startsWith('offline')) return;
    const { listSdk, store, tools } = phone;
    const entries = this.dependencies.ledger.record(NO_DEVICE, this.customer(), 'delete', item.value);
    const moving = async () => {
      await listSdk.deleteListItem(item, tools.kova.start('Move_item'));
      for (const entry of entries) entry.outcome = 'accepted';
      listSdk.ignoreReadsInFlight(item.mergedListId);
      store.dispatch(moveItemComplete(item));
    };
    this.run(moving().catch(() => undefined));
    this.read();
  }

  /** Counts the operation as pending until its promise settles, then records the outcome in `entries`. */
  run(operation: Promise<unknown>, entries: readonly LedgerEntry[] = []) {
    const { phone } = this;
    this.pending += 1;
    const settle = (outcomeOf: (entry: LedgerEntry) => LedgerEntry['outcome']) => {
      if (this.phone === phone) this.pending -= 1;
      for (const entry of entries) if (entry.outcome === 'open') entry.outcome = outcomeOf(entry);
    };
    operation.then(
      (response) => settle(({ value }) => (rejectedItemsIn(response).includes(value) ? 'rejected' : 'accepted')),
      ({ message }: Error) => settle(() => outcomeAfter(message)),
    );
  }

  /** Records a change that the customer is about to make to an item or list. */
  record(kind: LedgerEntry['kind'], name: string, value?: unknown): readonly LedgerEntry[] {
    const { ledger } = this.dependencies;
    if (kind === 'create') return [ledger.createList(this.name, this.customer(), name)];
    return ledger.record(this.name, this.customer(), kind, name, value);
  }

  private customer() {
    return this.phone?.dispatcher.getQueueOwner() ?? this.person?.directedId;
  }

  /** Records the failure of a change without a waiting caller. */
  private report(text: string, activity: AbstractActivity) {
    const entities = findEntities(this.dependencies.ledger, activity);
    const cause = activity.error?.message ?? '';
    const isRetryable =
      /^(VersionMismatch|Authentication)/.test(text) ||
      cause === HOST_FAILURE ||
      // Analytics events are dropped if their sink fails twice.
      (/^(DependencyFailure|InternalServer)/.test(cause) && activity.activityType !== ActivityType.METRIC);
    if (isRetryable) this.abandonedChanges.push({ text, entities });
    for (const entity of entities) {
      this.dependencies.ledger.close(entity, this.name, 'reported');
    }
  }

  private watch(phone: Phone) {
    const { ledger } = this.dependencies;
    const { time } = this.dependencies.services;
    let { activityQueue, list, network } = phone.store.getState();
    this.onlineSince = time.now;
    let offlineSince = 0;
    phone.store.subscribe(() => {
      const next = phone.store.getState();
      if (next.activityQueue.directedId !== activityQueue.directedId && activityQueue.directedId !== undefined) {
        for (const activity of activityQueue.queue) {
          for (const entity of findEntities(ledger, activity)) ledger.close(entity, this.name, 'dropped');
        }
      }
      if (next.activityQueue.directedId !== activityQueue.directedId) this.rows.forgetVanished();
      activityQueue = next.activityQueue;
      // After a short interruption, the HTTP client may still retry a request from before.
      const wasLongOffline = !network.isOnline && time.now - offlineSince > HTTP_RETRY_WINDOW_MS;
      if (next.network.isOnline && wasLongOffline) this.onlineSince = time.now;
      if (!next.network.isOnline && network.isOnline) offlineSince = time.now;
      network = next.network;
      if (next.list !== list) this.rows.check();
      list = next.list;
    });
  }
}

function outcomeAfter(message: string): LedgerEntry['outcome'] {
  if (message === CUSTOMERS_CHANGED) return 'dropped';
  // The change stays queued.
  return message === 'NetworkFailure' ? 'accepted' : 'rejected';
}

/** Returns the names of the items in a batch that the service has rejected. */
const rejectedItemsIn = (response: unknown): readonly unknown[] =>
  Array.isArray(response) && Array.isArray(response[1]) ? response[1].map(({ listItem }) => listItem.value) : [];

/** Returns the items and lists that an activity changes, found by their old and new names. */
export function findEntities(ledger: Ledger, activity: AbstractActivity): Set<Entity> {
  const fields = ['oldListItem', 'newListItem', 'itemToBeDeleted', 'optimisticItem', 'optimisticItems'];
  const items: unknown[] = fields.flatMap((field) => Reflect.get(activity, field) ?? []);
  const containers = ['optimisticListContainer', 'newListContainer', 'oldListContainer', 'listContainerToBeDeleted'];
  const lists = containers.map((field) => Reflect.get(Object(Reflect.get(activity, field)), 'listInfo'));
  const names = [...items.map((item) => Object(item).value), ...lists.map((list) => Object(list).listName)];
  return new Set(names.flatMap((name) => ledger.findEntity(String(name)) ?? []));
}
