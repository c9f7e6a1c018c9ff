/**
 * The whole application on Ann's phone, for tests: state store, services and list SDK as in the product, with time, network
 * and host in the test's hand.
 *
 *     const app = await createTestApp({ items: ['Milk'] });
 *     await app.do(onEditListItem(app.item('Milk'), 'Oat milk', 0));
 *     expect(app.rows()).toEqual(['Oat milk']);
 *     expect(app.writes()).toEqual(['PUT updatelistitem']);
 */
import type { UnknownAction } from 'redux';
import { onTestFinished } from 'vitest';
import { onInitNetworkListener } from '~/actions/connectivity/network';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onFetchListItemsV2 } from '~/actions/fetch/fetchListItems';
import { isUserSignedIn } from '~/actions/signIn/signIn';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import type { FeatureSelectorName } from '~/core/features/featureStore';
import type { NativeMetricEvent } from '~/platform/appModules';
import type { AppStatus, SharedText, ShareSheet } from '~/platform/interfaces';
import { onFlashMessage } from '~/resources/notices';
import type { Fetch } from '~/sdk/http/fetch';
import { createSignInPrompt } from '../host/account';
import { createCallLog } from '../host/callLog';
import { createHostModules } from '../host/hostModules';
import type { HostSettings } from '../host/settings';
import { getSessionCookie } from '../host/siteSession';
import type { ServiceRequest } from '../services/http';
import { ann } from '../services/people';
import { createRandom } from '../simulation/random';
import { createListReader, fillAnnsList } from '../simulation/rows';
import { type NetworkConditions, SimulatedServices } from '../simulation/services';
import { startApp } from '../simulation/startApp';
import { SimulatedStorage } from '../simulation/storage';
import { VirtualTime } from '../simulation/virtualTime';
import { listWrites } from './testPhone';

type Options = {
  flags?: Partial<Record<FeatureSelectorName, boolean>>;
  /** What the app around the screen decides; the test may change it while it runs. */
  host?: HostSettings;
  /** What stands on Ann's list when she looks at it first; ticked ones in brackets. */
  items?: readonly string[];
  /** Storage of an app that was killed. */
  storage?: SimulatedStorage;
  /** Left out, Ann has signed in and looked at her list. */
  isOpen?: boolean;
  /** Left out, another app takes whatever is shared. */
  openShareSheet?: ShareSheet;
};

type Route = string | ((request: ServiceRequest) => boolean);

export type TestApp = Awaited<ReturnType<typeof createTestApp>>;

const GOOD_CONDITIONS: NetworkConditions = { requestDelayMs: 20, responseDelayMs: 20 };
const size = { width: 400, height: 800, scale: 2, fontScale: 1 };

export async function createTestApp({ flags = {}, host = {}, items = [], isOpen = true, ...given }: Options = {}) {
  const time = new VirtualTime();
  const storage = given.storage ?? new SimulatedStorage(time);
  const services = new SimulatedServices(time);
  const settings: HostSettings = { user: { name: 'ann', isSolvo: false }, ...host };
  const log = createCallLog();
  const prompt = createSignInPrompt();
  const requests: ServiceRequest[] = [];
  const actions: string[] = [];
  const conditionRules: { route: Route; conditions: Partial<NetworkConditions>; times: number }[] = [];
  const banners: string[] = [];
  const shared: SharedText[] = [];
  const account = { actor: ann.personId };
  const connection = { isConnected: true, listeners: new Set<(isConnected: boolean) => void>() };
  const lifecycle = { status: 'active' as AppStatus, listeners: new Set<(status: AppStatus) => void>() };

  fillAnnsList(services, items);

  function getConditions(request: ServiceRequest): NetworkConditions {
    if (!connection.isConnected) return { ...GOOD_CONDITIONS, isRequestLost: true };
    const isMeant = (route: Route) => (typeof route === 'string' ? request.path.includes(route) : route(request));
    const rule = conditionRules.find(({ route, times }) => times > 0 && isMeant(route));
    if (rule) rule.times -= 1;
    return { ...GOOD_CONDITIONS, ...rule?.conditions };
  }

  const send = services.createFetch(getConditions, (request) => requests.push(request));
  const fetch: Fetch = async (url, request) => {
    const cookie = request.credentials === 'include' ? getSessionCookie(settings) : undefined;
    const response = await send(url, cookie ? { ...request, headers: { ...request.headers, cookie } } : request);
    if (!connection.isConnected) throw new TypeError('Network request failed');
    return response;
  };

  const canNotify = () => settings.permissions?.notifications ?? false;
  const run = time.createTimers();
  onTestFinished(run.stop);
  onTestFinished(onFlashMessage(({ text }) => banners.push(text)));
  const {
    core,
    store,
    services: appServices,
  } = await startApp({
    clock: { now: () => time.now },
    timers: run.timers,
    randomBytes: createRandom(1).bytes,
    fetch,
    storage: storage.open().storage,
    connectivity: {
      isConnected: async () => connection.isConnected,
      subscribe(listener) {
        connection.listeners.add(listener);
        listener(connection.isConnected);
        return () => connection.listeners.delete(listener);
      },
    },
    lifecycle: {
      current: () => lifecycle.status,
      subscribe(listener) {
        lifecycle.listeners.add(listener);
        return () => lifecycle.listeners.delete(listener);
      },
    },
    device: { os: 'ios', screen: () => size, window: () => size },
    hostModules: createHostModules(() => settings, prompt, log),
    lorunService: { getLORUNApplicationId: async () => 'lorun-1', refreshRegionMonitors: async () => true },
    notificationPermission: { check: async () => canNotify(), request: async () => canNotify() },
    locationPermission: { isDenied: async () => settings.permissions?.location === false },
    viroModule: {
      getActorWithActiveAccount: async () => account.actor,
      setActorWithActiveAccount: async (personId) => {
        account.actor = personId;
      },
    },
    async openShareSheet(text) {
      shared.push(text);
      return given.openShareSheet?.(text) ?? { outcome: 'shared', target: 'com.example.mail' };
    },
    onAction: (type) => actions.push(type),
  });
  for (const [name, isOn] of Object.entries(flags)) Object.assign(featureStore(), { [name]: () => isOn });

  const app = {
    core,
    store,
    services: appServices,
    world: services.world,
    time,
    settings,
    prompt,
    /** What the customer was told in the flash banner. */
    banners,
    /** Texts that went to the share sheet. */
    shared,
    /** The account that is active on the device, and who in the household uses it. */
    account,
    requests,
    /** Types of the actions that reached the state, oldest first. */
    actions,
    storage,
    state: store.getState,
    /** Calls on the host's modules. */
    calls: log.calls,
    /** How often the host was told of this counter. */
    counted: (name: string): number =>
      log
        .calls('METRIC_LOGGER')
        .map(({ args: [event] }) => (event as { data?: NativeMetricEvent } | undefined)?.data?.counters[name] ?? 0)
        .reduce((sum, count) => sum + count, 0),

    ...createListReader(store.getState),

    /** Lets time pass until the action has ended, and a second more: its events are on their way. */
    async do<Result>(action: AppThunk<Result> | UnknownAction): Promise<Awaited<Result> | undefined> {
      const operation = Promise.resolve(store.dispatch(action as AppThunk<Result>));
      const ended = operation.then(
        () => true,
        () => true,
      );
      while (!(await Promise.race([ended, time.pass(100).then(() => false)])));
      await time.pass(1_000);
      return operation;
    },
    /** The next requests whose path contains the route meet this. */
    setConditions: (route: Route, conditions: Partial<NetworkConditions>, times = 1) =>
      conditionRules.push({ route, conditions, times }),
    async connect(isConnected: boolean) {
      connection.isConnected = isConnected;
      for (const listener of connection.listeners) listener(isConnected);
      await time.pass(1_000);
    },

    /** The customer goes to another app, or comes back. */
    async turnTo(status: AppStatus) {
      lifecycle.status = status;
      for (const listener of [...lifecycle.listeners]) listener(status);
      await time.pass(1_000);
    },

    /** What the services were asked to change, oldest first. */
    writes: () => listWrites(requests),
    /** Bodies of the requests with such a path. */
    sent: (route: string | RegExp) => requests.filter(({ path }) => path.search(route) >= 0).map(({ body }) => body),
    clearRequests: () => requests.splice(0),
  };
  if (!isOpen) return app;
  await app.do(isUserSignedIn());
  await app.do(onInitNetworkListener());
  const isV2 = featureStore().isListSdkV2Enabled(store.getState());
  await app.do(isV2 ? onFetchListItemsV2('Get_list_items') : onFetchAllItems('Get_list_items'));
  app.clearRequests();
  return app;
}
