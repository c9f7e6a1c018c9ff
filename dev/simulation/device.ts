/** A device in a history: it outlives its app, which is killed and started again, and may change hands. */
import type { AbstractActivity } from '~/sdk/activities/engine/activity';
import { GetListItemsActivity } from '~/sdk/activities/items/reads/getListItems';
import { GetAllListItemsByIdV2Activity } from '~/sdk/activities/items/reads/getListItemsV2';
import { GetListsV2Activity } from '~/sdk/activities/lists/getLists';
import { METRIC_EVENT_PUBLISH_STATUS, PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import type { ListItem } from '~/sdk/model/lists';
import { moveItemComplete } from '~/sdk/state/listActions';
import { type Person, people } from '../services/people';
import type { ServiceAnswer, ServiceRequest } from '../services/wire';
import { creationOf, deletionOf, type Edit, editOf } from './changes';
import { type Deed, type Ledger, THE_WORLD, type Thing } from './ledger';
import { type Phone, startPhone } from './phone';
import type { Random } from './random';
import { RowWatch } from './rowWatch';
import type { SimulatedServices, Weather } from './services';
import { SimulatedStorage } from './storage';

const { QUARN_ONLY } = PUBLISH_SINK_CONFIG;
const SECOND_ATTEMPT = 11_000;
const HOST_FAILURE = 'Keychain locked';
const CUSTOMERS_CHANGED = 'Activity_Ignored';

export class SimulatedDevice {
  phone: Phone | undefined;
  isConnected = true;
  clockError = 0;
  /** As while the phone is locked. */
  isHostFailing = false;
  /** The service takes its changes, and refuses it all lists. */
  isRefusedLists = false;
  readonly storage: SimulatedStorage;
  /** Since when the running app has been online without a break. */
  private onlineSince = 0;
  /** The same, for each request as it was sent. */
  readonly onlineAtSending = new WeakMap<ServiceRequest, number>();
  private readonly rows: RowWatch;
  private readonly givenUp: { text: string; things: ReadonlySet<Thing> }[] = [];
  /** The answers that the running app has got. A kill takes back those that storage has not. */
  private readonly heard: { request: ServiceRequest; answer: ServiceAnswer; at: number }[] = [];
  /** Operations of the running app that have not been answered yet. */
  pending = 0;
  /** The app was killed after storage had refused for so long that changes went out unstored: an older state came back. */
  hasFallenBack = false;
  /** The state, or a list, was thrown away: which row a creation has made whose answer was lost, nobody can tell any more. */
  hasForgotten = false;
  private shut: (fate: 'done' | 'undone' | 'torn') => void = () => {};

  constructor(
    readonly name: string,
    readonly service: 'v1' | 'v2',
    public person: Person | undefined,
    private readonly surroundings: {
      services: SimulatedServices;
      ledger: Ledger;
      random: Random;
      getWeather: (device: SimulatedDevice, request: ServiceRequest) => Weather;
      onRequest: (device: SimulatedDevice, request: ServiceRequest, answer: ServiceAnswer) => void;
      onUnheard: (request: ServiceRequest, answer: ServiceAnswer) => void;
    },
  ) {
    this.storage = new SimulatedStorage(surroundings.services.time);
    this.rows = new RowWatch(this, surroundings.services.world, surroundings.ledger);
  }

  async start() {
    const { services, random, getWeather, onRequest, onUnheard } = this.surroundings;
    const run = services.time.createTimers();
    const door = this.storage.open();
    const connections = new Set<AbortController>();
    let isRunning = true;
    this.pending = 0;
    this.rows.startAnew();
    this.shut = (fate) => {
      isRunning = false;
      for (const connection of connections) connection.abort();
      run.stop();
      door.kill(fate);
    };
    const fetch = services.createFetch(
      (request) => {
        this.onlineAtSending.set(request, this.onlineSince);
        return getWeather(this, request);
      },
      (request, answer) => onRequest(this, request, answer),
      (request, answer, isHeard) => {
        if (isHeard) this.heard.push({ request, answer, at: services.time.now });
        else onUnheard(request, answer);
      },
    );
    const phone = await startPhone({
      storage: door.storage,
      clock: { now: () => services.time.now + this.clockError },
      timers: run.timers,
      randomBytes: random.bytes,
      fetch: (url, request) => {
        // A kill breaks off the connections: what has not arrived by then never does.
        const connection = new AbortController();
        request.signal?.addEventListener('abort', () => connection.abort());
        connections.add(connection);
        return new Promise((resolve, reject) => {
          fetch(url, { ...request, signal: connection.signal }).then(
            (answer) => isRunning && resolve(answer),
            (error) => isRunning && reject(error),
          );
        });
      },
      getSignedIn: () => {
        if (this.isHostFailing) throw new Error(HOST_FAILURE);
        return this.person;
      },
      onReplayFailure: (text, activity) => this.report(text, activity),
    });
    if (!isRunning) return;
    this.phone = phone;
    this.watch(phone);
    void phone.switchNetwork(this.isConnected);
  }

  kill(fate: 'done' | 'undone' | 'torn') {
    this.hasFallenBack ||= this.storage.refusal > 25_000;
    this.shut(fate);
    for (const { request, answer, at } of this.heard.splice(0)) {
      if (at > this.storage.savedAt) this.surroundings.onUnheard(request, answer);
    }
    this.phone = undefined;
  }

  /** The application tells each change of the connection in an event that waits like a change. */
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

  /** What must never happen on a device, whatever the service says. */
  get failures(): readonly string[] {
    // Another token, or a look at the list, and the change would have been accepted; unless its item was never made.
    const tooSoon = this.givenUp.filter(({ things }) => ![...things].some(({ deeds }) => deeds[0]?.fate !== 'kept'));
    return [...this.rows.failures, ...tooSoon.map(({ text }) => `${this.name} gave up after "${text}"`)];
  }

  /** What the customer sees, list by list. */
  lists() {
    return [...(this.phone?.store.getState().list.allLists.values() ?? [])];
  }

  /** The name of the customer's default list, whether the device has read it or not. */
  getHome(): string {
    const owner = people.find(({ directedId }) => directedId === this.customer())?.customerId;
    const lists = Object.values(this.surroundings.services.world.lists);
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
    const readLists = async () => {
      await dispatcher.execute(new GetListsV2Activity(tools, 'Get_lists'));
      for (const { listInfo } of this.lists()) {
        if (listInfo.listId.startsWith('offline')) continue;
        const values = [listInfo.listId, 'Get_list_items', false, null, null, null, null, className] as const;
        await dispatcher.execute(new GetAllListItemsByIdV2Activity(tools, ...values));
      }
    };
    this.run(readLists());
  }

  create(listId: string, listName: string, names: readonly string[]) {
    const { phone, service } = this;
    if (!phone) return;
    const deeds = names.map((name) => this.surroundings.ledger.create(this.name, this.customer(), name, listName));
    this.run(phone.dispatcher.execute(creationOf(phone.tools, service, listId, ...names)), deeds);
  }

  edit(item: ListItem, changes: Edit) {
    const { phone, service } = this;
    if (!phone) return;
    const deeds = this.surroundings.ledger.edit(this.name, this.customer(), item, changes);
    // Amounts and notes go through the second interface, whatever else a device speaks.
    const isOfSecond = changes.quantity !== undefined || changes.note !== undefined;
    this.run(phone.dispatcher.execute(editOf(phone.tools, isOfSecond ? 'v2' : service, item, changes)), deeds);
  }

  /** The customer adds what stands on the list already: its quantity is raised, and no second row appears. */
  addAgain(item: ListItem) {
    const { phone } = this;
    if (!phone) return;
    const quantity = (item.quantity ?? 1) + 1;
    const deeds = this.surroundings.ledger.edit(this.name, this.customer(), item, { quantity });
    const request = { requestBodyParams: { items: [{ itemType: 'KEYWORD', itemName: item.value }] } } as const;
    const { createListItemBatchV2Async } = phone.listSdk;
    this.run(createListItemBatchV2Async(request, item.mergedListId, 'Add_item', undefined, false, true), deeds);
  }

  remove(item: ListItem) {
    const { phone, service } = this;
    if (!phone) return;
    const deeds = this.note('delete', item.value);
    this.run(phone.dispatcher.execute(deletionOf(phone.tools, service, item)), deeds);
  }

  /** To a list of another kind: the service is asked past the queue, while the screen may be reading what it had before. */
  move(item: ListItem) {
    const { phone } = this;
    if (!phone || item.id.startsWith('offline')) return;
    const { listSdk, store, tools } = phone;
    const deeds = this.surroundings.ledger.note(THE_WORLD, this.customer(), 'delete', item.value);
    const moving = async () => {
      await listSdk.deleteListItem(item, tools.kova.start('Move_item'));
      for (const deed of deeds) deed.fate = 'kept';
      listSdk.overtakeReads(item.mergedListId);
      store.dispatch(moveItemComplete(item));
    };
    this.run(moving().catch(() => undefined));
    this.read();
  }

  /** Follows an operation to its answer, and notes what the customer was told. */
  run(operation: Promise<unknown>, deeds: readonly Deed[] = []) {
    const { phone } = this;
    this.pending += 1;
    const settle = (fateOf: (deed: Deed) => Deed['fate']) => {
      if (this.phone === phone) this.pending -= 1;
      for (const deed of deeds) if (deed.fate === 'open') deed.fate = fateOf(deed);
    };
    operation.then(
      (answer) => settle(({ value }) => (refusedIn(answer).includes(value) ? 'refused' : 'kept')),
      ({ message }: Error) => settle(() => fateAfter(message)),
    );
  }

  /** Writes down what the customer is about to do to a thing. */
  note(kind: Deed['kind'], name: string, value?: unknown): readonly Deed[] {
    const { ledger } = this.surroundings;
    if (kind === 'create') return [ledger.createList(this.name, this.customer(), name)];
    return ledger.note(this.name, this.customer(), kind, name, value);
  }

  private customer() {
    return this.phone?.dispatcher.getOwner() ?? this.person?.directedId;
  }

  /** Changes that nobody waits for any more came to nothing. */
  private report(text: string, activity: AbstractActivity) {
    const things = thingsOf(this.surroundings.ledger, activity);
    const isNoRefusal = /^(VersionMismatch|Authentication)/.test(text) || activity.error?.message === HOST_FAILURE;
    if (isNoRefusal) this.givenUp.push({ text, things });
    for (const thing of things) {
      this.surroundings.ledger.close(thing, this.name, 'reported');
    }
  }

  private watch(phone: Phone) {
    const { ledger } = this.surroundings;
    const { time } = this.surroundings.services;
    let { activityQueue, list, network } = phone.store.getState();
    this.onlineSince = time.now;
    let offlineSince = 0;
    phone.store.subscribe(() => {
      const next = phone.store.getState();
      if (next.activityQueue.directedId !== activityQueue.directedId && activityQueue.directedId !== undefined) {
        for (const activity of activityQueue.queue) {
          for (const thing of thingsOf(ledger, activity)) ledger.close(thing, this.name, 'dropped');
        }
      }
      if (next.activityQueue.directedId !== activityQueue.directedId) this.rows.forgetVanished();
      activityQueue = next.activityQueue;
      // The HTTP client may repeat a request that it sent before a short break.
      const wasLongOffline = !network.isOnline && time.now - offlineSince > SECOND_ATTEMPT;
      if (next.network.isOnline && wasLongOffline) this.onlineSince = time.now;
      if (!next.network.isOnline && network.isOnline) offlineSince = time.now;
      network = next.network;
      if (next.list !== list) this.rows.look();
      list = next.list;
    });
  }
}

function fateAfter(message: string): Deed['fate'] {
  if (message === CUSTOMERS_CHANGED) return 'dropped';
  // It waits like all others.
  return message === 'NetworkFailure' ? 'kept' : 'refused';
}

/** The answer to a batch ends with the items that were refused. */
const refusedIn = (answer: unknown): readonly unknown[] =>
  Array.isArray(answer) && Array.isArray(answer[1]) ? answer[1].map(({ listItem }) => listItem.value) : [];

/** The things that an activity changes, by all the names it knows them by. */
export function thingsOf(ledger: Ledger, activity: AbstractActivity): Set<Thing> {
  const fields = ['oldListItem', 'newListItem', 'itemToBeDeleted', 'optimisticItem', 'optimisticItems'];
  const items: unknown[] = fields.flatMap((field) => Reflect.get(activity, field) ?? []);
  const containers = ['optimisticListContainer', 'newListContainer', 'oldListContainer', 'listContainerToBeDeleted'];
  const lists = containers.map((field) => Reflect.get(Object(Reflect.get(activity, field)), 'listInfo'));
  const names = [...items.map((item) => Object(item).value), ...lists.map((list) => Object(list).listName)];
  return new Set(names.flatMap((name) => ledger.thingOf(String(name)) ?? []));
}
