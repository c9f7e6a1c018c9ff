/**
 * Runs the whole list SDK on Ann's phone, with mock services. The test controls the network.
 *
 *     const phone = await createTestPhone({ online: false, items: ['Milk'] });
 *     await phone.do(rename('Milk', 'Oat milk'));
 *     await phone.goOnline();
 *     expect(phone.writes()).toEqual(['PUT updatelistitem']);
 */
import type { AbstractActivity } from '~/sdk/activities/activity';
import { GetListItemsActivity } from '~/sdk/activities/items/reads/getListItems';
import type { IFullList, ListItem } from '~/sdk/model/lists';
import type { RootState } from '~/sdk/state/rootState';
import type { ServiceRequest } from '../services/http';
import { ann, type Person } from '../services/people';
import { type Phone, startPhone } from '../simulation/phone';
import { createRandom } from '../simulation/random';
import { createListReader, fillAnnsList } from '../simulation/rows';
import { isSink, type NetworkConditions, SimulatedServices } from '../simulation/services';
import { SimulatedStorage } from '../simulation/storage';
import { VirtualTime } from '../simulation/virtualTime';

type Options = {
  online?: boolean;
  service?: 'v1' | 'v2';
  /** Items on Ann's list at the start, with completed ones in brackets. */
  items?: readonly string[];
};

export type Change = (phone: ChangingPhone) => Promise<unknown>;
type ChangingPhone = Pick<Phone, 'tools'> & {
  service: 'v1' | 'v2';
  list(): IFullList;
  item(name: string): ListItem;
  execute(activity: AbstractActivity): Promise<unknown>;
};
export type TestPhone = Awaited<ReturnType<typeof createTestPhone>>;

const GOOD_CONDITIONS: NetworkConditions = { requestDelayMs: 20, responseDelayMs: 20 };

export async function createTestPhone({ online = true, service = 'v1', items = [] }: Options = {}) {
  const time = new VirtualTime();
  const services = new SimulatedServices(time);
  const storage = new SimulatedStorage(time);
  const random = createRandom(1);
  const requests: ServiceRequest[] = [];
  const failures: string[] = [];
  /** Each request takes the first entry. Without one, the conditions are good. */
  const conditions: Partial<NetworkConditions>[] = [];
  const device = { isConnected: true, signedIn: ann as Person | undefined, clockError: 0, hasSinks: true };
  let stop = () => {};

  fillAnnsList(services, items);
  const fetch = services.createFetch(
    (request) => {
      if (!device.isConnected) return { ...GOOD_CONDITIONS, isRequestLost: true };
      if (isSink(request)) return device.hasSinks ? GOOD_CONDITIONS : { ...GOOD_CONDITIONS, requestDelayMs: 1_000_000 };
      return { ...GOOD_CONDITIONS, ...conditions.shift() };
    },
    (request) => requests.push(request),
  );

  async function start(): Promise<Phone> {
    const run = time.createTimers();
    const session = storage.open();
    stop = () => {
      run.stop();
      session.kill('lost');
    };
    return startPhone({
      storage: session.storage,
      clock: { now: () => time.now + device.clockError },
      timers: run.timers,
      randomBytes: random.bytes,
      fetch,
      getSignedIn: () => device.signedIn,
      onReplayFailure: (text) => failures.push(text),
    });
  }

  const phone = {
    ...(await start()),
    time,
    services,
    storage,
    device,
    conditions,
    failures,
    service,
    ...createListReader((): RootState => phone.store.getState()),
    execute: (activity: AbstractActivity): Promise<unknown> => phone.dispatcher.execute(activity),
    /** Makes the change and advances the time by a minute. Resolves to its result or its error. */
    do: async (change: Change): Promise<unknown> => {
      const outcome = change(phone).catch((error: unknown) => error);
      await time.pass(60_000);
      return outcome;
    },
    read: () => phone.do(() => phone.execute(new GetListItemsActivity(phone.tools, 'Get_list_items'))),
    goOffline: async () => {
      device.isConnected = false;
      void phone.switchNetwork(false);
      await time.pass(1_000);
    },
    goOnline: async (duration = 60_000) => {
      device.isConnected = true;
      void phone.switchNetwork(true);
      await time.pass(duration);
    },
    /** Kills the app and starts it again. */
    restart: async () => {
      stop();
      const starting = start();
      await time.pass(0);
      Object.assign(phone, await starting);
      if (!device.isConnected) await phone.goOffline();
    },
    /** Returns the requests that change something at the services, oldest first. */
    writes: () => listWrites(requests),
    requests,
  };
  await phone.read();
  requests.length = 0;
  if (!online) await phone.goOffline();
  return phone;
}

export const listWrites = (requests: readonly ServiceRequest[]): string[] =>
  requests.filter(isWrite).map(({ method, path }) => `${method} ${withoutIds(path)}`);

const READS = ['/fetch', 'getremotesettings', 'logevents', 'logdebugdata/', 'publishamplitude', 'loadads', 'getad'];
const isWrite = ({ method, path }: ServiceRequest) => method !== 'GET' && !READS.some((end) => path.endsWith(end));

// Returns "addlistitem" or "v2/lists/*/items/*", for example.
function withoutIds(path: string): string {
  const segments = path.split('/api/')[1]?.split('/') ?? [];
  if (segments[0] !== 'v2') return segments[0] ?? '';
  return segments.map((segment, index) => (index > 1 && index % 2 === 0 ? '*' : segment)).join('/');
}
