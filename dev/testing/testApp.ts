/**
 * Runs the whole app on Ann's phone, with the real state store, services and list SDK. The test controls time, network
 * and host.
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
  /** Settings of the mock host. The test can change them while it runs. */
  host?: HostSettings;
  /** Items on Ann's list at the start, with completed ones in brackets. */
  items?: readonly string[];
  /** Storage of an app that was killed. */
  storage?: SimulatedStorage;
  /** Whether Ann has signed in and her list has been read. `true` by default. */
  isOpen?: boolean;
  /** By default, another app accepts everything that is shared. */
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
    const matches = (route: Route) => (typeof route === 'string' ? request.path.includes(route) : route(request));
    const rule = conditionRules.find(({ route, times }) => times > 0 && matches(route));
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

  const hostModules = createHostModules(() => settings, prompt, log);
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
    hostModules,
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
    hostModules,
    prompt,
    /** Messages that the flash banner has shown. */
    banners,
    /** What the share sheet was opened with. */
    shared,
    /** `actor` is the person in the household who uses the app. */
    account,
    requests,
    /** Types of the actions that reached the state, oldest first. */
    actions,
    storage,
    state: store.getState,
    /** Calls on the host's modules. */
    calls: log.calls,
    /** Returns the sum of this counter in all events that the host has received. */
    counted: (name: string): number =>
      log
        .calls('METRIC_LOGGER')
        .map(({ args: [event] }) => (event as { data?: NativeMetricEvent } | undefined)?.data?.counters[name] ?? 0)
        .reduce((sum, count) => sum + count, 0),

    ...createListReader(store.getState),

    /** Advances the time until the action has ended, and by another second so that its events are sent, too. */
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
    /** Sets the network conditions for the next request, or the next `times` requests, to this route. */
    setConditions: (route: Route, conditions: Partial<NetworkConditions>, times = 1) =>
      conditionRules.push({ route, conditions, times }),
    async connect(isConnected: boolean) {
      connection.isConnected = isConnected;
      for (const listener of connection.listeners) listener(isConnected);
      await time.pass(1_000);
    },

    /** Switches to another app, or back. */
    async turnTo(status: AppStatus) {
      lifecycle.status = status;
      for (const listener of [...lifecycle.listeners]) listener(status);
      await time.pass(1_000);
    },

    /** Returns the requests that change something at the services, oldest first. */
    writes: () => listWrites(requests),
    /** Returns the bodies of all requests whose path contains or matches the route. */
    sent: (route: string | RegExp) => requests.filter(({ path }) => path.search(route) >= 0).map(({ body }) => body),
    clearRequests: () => requests.splice(0),
  };
  if (!isOpen) return app;
  await app.do(isUserSignedIn());
  featureStore().setUserInfo(await appServices.modules.getAuthService().getUserInfoAsync());
  await app.do(onInitNetworkListener());
  const isV2 = featureStore().isListSdkV2Enabled(store.getState());
  await app.do(isV2 ? onFetchListItemsV2('Get_list_items') : onFetchAllItems('Get_list_items'));
  app.clearRequests();
  return app;
}
