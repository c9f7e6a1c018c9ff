import { expect, test, vi } from 'vitest';
import { onConnectionFailure } from '~/actions/connectivity/network';
import { onCreateList } from '~/actions/lists/changeLists';
import { onSwitchList } from '~/actions/lists/switchList';
import { featureStore } from '~/core/features/current';
import { appEvents } from '~/platform/appEvents';
import { wait } from '~/sdk/http/timing';
import type { AuthModule } from '~/sdk/model/hostModules';
import { ActionType } from '~/state/actionTypes';
import { ann, sam } from '../../dev/services/people';
import { openPage, signIn, signOut } from '../../dev/testing/mainPage';
import { createTestApp, type TestApp } from '../../dev/testing/testApp';

const never = new Promise<never>(() => {});

async function countReadsDuring(app: TestApp, milliseconds: number) {
  app.clearRequests();
  await app.time.pass(milliseconds);
  return app.requests.filter(({ path }) => path.includes('getlistitems')).length;
}

test('runs one poller while a page is shown and none otherwise, however often pages open and close', async () => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  const onDone = vi.fn();
  for (const _ of [1, 2, 3]) {
    const page = openPage(app, onDone);
    await app.time.pass(2_000);
    expect(page.isReady()).toBe(true);
    expect(app.rows()).toEqual(['Milk']);
    for (const event of ['OnNavigateIn', 'OnNavigateOut', 'OnNavigateIn', 'OnNavigateIn']) appEvents.emit(event);
    expect(await countReadsDuring(app, 31_000)).toBe(3);
    appEvents.emit('OnNavigateOut');
    expect(await countReadsDuring(app, 31_000)).toBe(0);
    appEvents.emit('OnNavigateIn');
    page.close();
    expect(await countReadsDuring(app, 31_000)).toBe(0);
  }
  expect(onDone.mock.calls).toEqual([[true], [true], [true]]);

  // Regaining the connection starts no poller without a page.
  app.store.dispatch(onConnectionFailure());
  expect(app.state().network.isOnline).toBe(false);
  await app.time.pass(60_000);
  expect(app.state().network.isOnline).toBe(true);
  expect(await countReadsDuring(app, 31_000)).toBe(0);
});

test('opens the page although the host passes an object as its URL, and throws in its callbacks', async () => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  const failure = new Error('The host failed');
  const onDone = () => {
    throw failure;
  };
  const output = vi.spyOn(console, 'error');
  for (const _callback of [1, 2]) output.mockImplementationOnce(() => {});
  app.core.ListSdk.setConfigurationDoneCallBack(onDone);
  const page = openPage(app, onDone, { href: 'www.greyvale.example' } as never);
  await app.time.pass(2_000);
  expect(page.isReady()).toBe(true);
  expect(output.mock.calls.slice(-2)).toEqual([[failure], [failure]]);
});

test.each<[string, string, (app: TestApp) => unknown, unknown]>([
  ['FEATURE_ACCESS', 'getFeatureFlag', (app) => app.state().remoteConfig.preferences.trivexTreatments, { E: 'C' }],
  ['AUTH', 'getUserInfoAsync', (app) => featureStore().isSolvoUserSelector(app.state()), false],
])('opens the page as after a failure if %s.%s never returns', async (type, operation, getResult, expected) => {
  const modules = { [type]: { [operation]: never } };
  const app = await createTestApp({ isOpen: false, items: ['Milk'], host: { modules } });
  featureStore().getTrivexList = () => ({ EXPERIMENT: 'E' });
  const page = openPage(app);
  await app.time.pass(6_000);
  expect([page.isReady(), app.rows()]).toEqual([true, ['Milk']]);
  expect(getResult(app)).toEqual(expected);
});

test('shows the stored list even if the host never returns the data for events', async () => {
  const { storage, time } = await createTestApp({ items: ['Milk'] });
  await time.pass(1_000);
  const modules = { APP_INFO: { getFrameworkVersionAsync: never } };
  const app = await createTestApp({ storage, isOpen: false, host: { modules } });
  const page = openPage(app);
  await app.time.pass(6_000);
  expect([page.isReady(), app.rows()]).toEqual([true, ['Milk']]);
});

test('a page that closes while it loads keeps the data for the next page, but starts no poller', async () => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  const onDone = vi.fn();
  openPage(app, onDone).close();
  await app.time.pass(2_000);
  expect(onDone).toHaveBeenCalledOnce();
  expect(app.rows()).toEqual(['Milk']);
  expect(await countReadsDuring(app, 31_000)).toBe(0);
});

test('sends a pending change once, even if the page has been reopened', async () => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  const page = openPage(app);
  await app.time.pass(2_000);
  await app.connect(false);
  app.core.ListSdk.addItem('Oat milk', app.core.ListSdk.getCurrentListId(), 'Tap', []);
  await app.time.pass(1_000);
  page.close();
  openPage(app);
  await app.time.pass(2_000);
  expect(app.rows()).toEqual(['Milk', 'Oat milk']);
  await app.connect(true);
  await app.time.pass(20_000);
  expect(app.writes()).toEqual(['POST addlistitem']);
});

test.each<[string, (app: TestApp) => void]>([
  ['before the sign-in check', (app) => signIn(app, 'ann')],
  [
    'while the check resolves to `false`',
    (app) => {
      const { isRecognizedAsync } = app.services.modules.getAuthService();
      const auth = app.core.applicationContext.getAuthModule();
      vi.spyOn(auth, 'isRecognizedAsync').mockImplementationOnce(async () => {
        const isRecognized = await isRecognizedAsync();
        signIn(app, 'ann');
        return isRecognized;
      });
    },
  ],
  ["during the host's prompt", (app) => setTimeout(() => signIn(app, 'ann'), 0)],
])('shows the list to a customer who signs in %s', async (_, scheduleSignIn) => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'], host: { user: undefined } });
  const page = openPage(app);
  scheduleSignIn(app);
  await vi.waitFor(async () => {
    app.prompt.close();
    await app.time.pass(2_000);
    expect(page.isReady()).toBe(true);
  });
  expect(app.rows()).toEqual(['Milk']);
});

test('logs why an initialization failed, and tries again at the next sign-in', async () => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  const failure = new Error('No response from the host');
  vi.spyOn(app.core.services.listApi, 'addSessionDataAsync').mockRejectedValueOnce(failure);
  const output = vi.spyOn(console, 'error').mockImplementationOnce(() => {});
  const page = openPage(app);
  await app.time.pass(2_000);
  expect(page.isReady()).toBe(false);
  expect(output).toHaveBeenCalledWith(failure);
  signIn(app, 'ann');
  await app.time.pass(2_000);
  expect(page.isReady()).toBe(true);
});

test('a customer who signs out while the list loads stays signed out, and no poller starts', async () => {
  const app = await createTestApp({ isOpen: false });
  const page = openPage(app);
  await app.time.pass(10);
  signOut(app);
  await app.time.pass(5_000);
  expect(page.isReady()).toBe(false);
  expect(await countReadsDuring(app, 31_000)).toBe(0);
});

test("shows the next customer's own list, without the membership of the previous customer", async () => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'], host: { user: { name: 'ann', isSolvo: true } } });
  const page = openPage(app);
  await app.time.pass(2_000);
  expect(featureStore().isSolvoUserSelector(app.state())).toBe(true);

  signOut(app);
  signIn(app, 'sam');
  await app.time.pass(3_000);
  expect(page.isReady()).toBe(true);
  expect(app.list().listInfo.customerId).toBe(sam.customerId);
  expect(featureStore().isSolvoUserSelector(app.state())).toBe(false);

  signOut(app);
  signIn(app, 'sam');
  await app.time.pass(1_000);
  expect(page.isReady()).toBe(true);
  expect(await countReadsDuring(app, 31_000)).toBe(3);
  expect(JSON.stringify(app.requests)).not.toContain(ann.accessToken);
});

test('hides the list after a sign-out until the host has identified the next customer', async () => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  const page = openPage(app);
  await app.time.pass(2_000);
  const auth = app.core.applicationContext.getAuthModule();
  const identify = vi.spyOn(auth, 'getDirectedIdAsync').mockRejectedValue(new Error('No customer'));
  signOut(app);
  signIn(app, 'sam');
  expect(page.isReady()).toBe(false);
  await app.time.pass(5_000);
  expect(page.isReady()).toBe(false);

  identify.mockRestore();
  appEvents.emit('UserSignedIn');
  await app.time.pass(2_000);
  expect(page.isReady()).toBe(true);
  expect(app.list().listInfo.customerId).toBe(sam.customerId);
});

test.each<[string, (auth: AuthModule) => void]>([
  ['for the same customer', () => {}],
  [
    "while the host can't identify the customer",
    (auth) => vi.spyOn(auth, 'getDirectedIdAsync').mockRejectedValueOnce(new Error('No customer')),
  ],
  ['while the host returns an empty id', (auth) => vi.spyOn(auth, 'getDirectedIdAsync').mockResolvedValueOnce('')],
])('a page in use ignores another sign-in event %s', async (_, prepare) => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  const page = openPage(app);
  await app.time.pass(2_000);
  const provider = { feature: 'filtering', type: 'days' } as const;
  const payload = { provider, profileId: 'default', additionalPayload: 'FILTER_OPTION_LAST_DAY' } as const;
  app.store.dispatch({ type: ActionType.ORGANIZATION_FEATURE_CHANGE, payload });
  prepare(app.core.applicationContext.getAuthModule());
  const { preference, list } = app.state();
  appEvents.emit('UserSignedIn');
  expect(page.isReady()).toBe(true);
  await app.time.pass(2_000);
  expect(page.isReady()).toBe(true);
  expect(app.state().preference).toBe(preference);
  expect(app.state().list).toBe(list);
});

test("opens a new page after a sign-in although the previous page's prompt never settled", async () => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'], host: { user: undefined } });
  const first = openPage(app);
  await app.time.pass(2_000);
  first.close();
  signIn(app, 'ann');
  const next = openPage(app);
  await app.time.pass(2_000);
  expect(next.isReady()).toBe(true);
});

test('opens the default list if the last one was deleted on another device', async () => {
  const flags = { isListSdkV2Enabled: true };
  const before = await createTestApp({ flags });
  const { customerId, listId } = before.list().listInfo;
  await before.do(onCreateList('Party', customerId));
  const party = [...before.state().list.allLists.keys()].find((id) => id !== listId) ?? '';
  await before.do(onSwitchList(party));
  await before.time.pass(1_000);

  // Its mock services don't have the party list.
  const app = await createTestApp({ flags, items: ['Milk'], storage: before.storage, isOpen: false });
  expect(app.state().list.currentListId).toBe(party);
  openPage(app);
  await app.time.pass(2_000);
  expect(app.rows()).toEqual(['Milk']);
  expect(app.banners).toEqual([]);
});

test.each<[string, (auth: AuthModule, app: TestApp) => unknown]>([
  [
    'never responds to the first sign-in check',
    (auth) => vi.spyOn(auth, 'isRecognizedAsync').mockReturnValueOnce(never),
  ],
  [
    "never responds to the first request for the customer's id",
    (auth) => vi.spyOn(auth, 'getDirectedIdAsync').mockReturnValueOnce(never),
  ],
  [
    'takes 40 seconds for each sign-in check',
    (auth, { services }) =>
      vi.spyOn(auth, 'isRecognizedAsync').mockImplementation(() => wait(services.timers, 40_000).then(() => true)),
  ],
])('opens within a minute although the host %s', async (_, disturb) => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  disturb(app.core.applicationContext.getAuthModule(), app);
  // The next page shares the check of the previous one.
  openPage(app).close();
  await app.time.pass(10_000);
  const page = openPage(app);
  await app.time.pass(50_000);
  expect([page.isReady(), app.rows()]).toEqual([true, ['Milk']]);
});

test('opens even if the host has no treatments and never returns the marketplace', async () => {
  const app = await createTestApp({ isOpen: false, host: { modules: { FEATURE_ACCESS: false } } });
  const localization = app.services.modules.getLocalizationModuleService();
  vi.spyOn(localization, 'getMarketplaceAsync').mockReturnValue(never);
  const page = openPage(app);
  await app.time.pass(60_000);
  expect(page.isReady()).toBe(true);
});

test.each<[string, (app: TestApp) => void]>([
  ['intact records', () => {}],
  ['an unreadable sign-in record', ({ storage }) => storage.texts.set('listSdk.slice.auth', '{"data":[')],
])('shows the stored list offline, with %s', async (_, damage) => {
  const before = await createTestApp({ items: ['Milk'] });
  await before.time.pass(1_000);
  damage(before);
  const app = await createTestApp({
    storage: before.storage,
    isOpen: false,
    host: { modules: { FEATURE_ACCESS: false } },
  });
  await app.connect(false);
  const page = openPage(app);
  await app.time.pass(60_000);
  expect(page.isReady()).toBe(true);
  expect(app.rows()).toEqual(['Milk']);
  expect(app.state().network.isOnline).toBe(false);
});

test.each([
  ['the network is back', () => {}],
  ['the customer returns from another page', (name: string) => appEvents.emit(name)],
])('after a first start offline, shows the list as soon as %s', async (_, emit) => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  await app.connect(false);
  openPage(app);
  await app.time.pass(60_000);
  emit('OnNavigateOut');
  await app.connect(true);
  emit('OnNavigateIn');
  await app.time.pass(1_000);
  expect(app.rows()).toEqual(['Milk']);
});
