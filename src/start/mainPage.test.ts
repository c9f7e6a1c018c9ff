import { expect, test, vi } from 'vitest';
import { onConnectionFailure } from '~/actions/connectivity/network';
import { onCreateList } from '~/actions/lists/changeLists';
import { onSwitchList } from '~/actions/lists/switchList';
import { featureStore } from '~/core/features/current';
import { appEvents } from '~/platform/appEvents';
import type { AuthModule } from '~/sdk/model/hostModules';
import { ActionType } from '~/state/actionTypes';
import { ann, sam } from '../../dev/services/people';
import { openPage, signIn, signOut } from '../../dev/testing/mainPage';
import { createTestApp, type TestApp } from '../../dev/testing/testApp';

async function countReadsDuring(app: TestApp, milliseconds: number) {
  app.clearRequests();
  await app.time.pass(milliseconds);
  return app.requests.filter(({ path }) => path.includes('getlistitems')).length;
}

test('however often a page is made, shown and left, one poller runs, and none without a page', async () => {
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

  // Nor when the connection is lost and found meanwhile.
  app.store.dispatch(onConnectionFailure());
  expect(app.state().network.isOnline).toBe(false);
  await app.time.pass(60_000);
  expect(app.state().network.isOnline).toBe(true);
  expect(await countReadsDuring(app, 31_000)).toBe(0);
});

test('a host that hands over something else for an address gets its page', async () => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  const page = openPage(app, undefined, { href: 'www.greyvale.example' } as never);
  await app.time.pass(2_000);
  expect(page.isReady()).toBe(true);
});

test('what a page loads is still there for the next one, but nothing goes on running for a page that has gone', async () => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  const onDone = vi.fn();
  openPage(app, onDone).close();
  await app.time.pass(2_000);
  expect(onDone).toHaveBeenCalledOnce();
  expect(app.rows()).toEqual(['Milk']);
  expect(await countReadsDuring(app, 31_000)).toBe(0);
});

test('a new page goes on with the changes that wait, and sends each once', async () => {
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
  ['before anything was asked', (app) => signIn(app, 'ann')],
  [
    'while the host answers that nobody is',
    (app) => {
      const { isRecognizedAsync } = app.services.modules.getAuthService();
      const auth = app.core.applicationContext.getAuthModule();
      vi.spyOn(auth, 'isRecognizedAsync').mockImplementationOnce(async () => {
        const answer = await isRecognizedAsync();
        signIn(app, 'ann');
        return answer;
      });
    },
  ],
  ['after the page has found nobody', (app) => setTimeout(() => signIn(app, 'ann'), 0)],
])('whoever signs in %s finds their list', async (_, happen) => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'], host: { user: undefined } });
  const page = openPage(app);
  happen(app);
  await vi.waitFor(async () => {
    app.prompt.close();
    await app.time.pass(2_000);
    expect(page.isReady()).toBe(true);
  });
  expect(app.rows()).toEqual(['Milk']);
});

test('a start that failed says why, and goes on with the next sign-in', async () => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  const failure = new Error('The host does not answer');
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

test('whoever signs out while the list loads stays signed out, and nothing is polled', async () => {
  const app = await createTestApp({ isOpen: false });
  const page = openPage(app);
  await app.time.pass(10);
  signOut(app);
  await app.time.pass(5_000);
  expect(page.isReady()).toBe(false);
  expect(await countReadsDuring(app, 31_000)).toBe(0);
});

test('the next customer gets their own list at once, and none of the rights of the former one', async () => {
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
  expect(await countReadsDuring(app, 31_000)).toBe(3);
  expect(JSON.stringify(app.requests)).not.toContain(ann.accessToken);
});

test('the list of whoever signed out stays hidden until the host has named the next customer', async () => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  const page = openPage(app);
  await app.time.pass(2_000);
  const auth = app.core.applicationContext.getAuthModule();
  const naming = vi.spyOn(auth, 'getDirectedIdAsync').mockRejectedValue(new Error('The host cannot tell'));
  signOut(app);
  signIn(app, 'sam');
  expect(page.isReady()).toBe(false);
  await app.time.pass(5_000);
  expect(page.isReady()).toBe(false);

  naming.mockRestore();
  appEvents.emit('UserSignedIn');
  await app.time.pass(2_000);
  expect(page.isReady()).toBe(true);
  expect(app.list().listInfo.customerId).toBe(sam.customerId);
});

test.each<[string, (auth: AuthModule) => void]>([
  ['for the same customer', () => {}],
  [
    'while the host fails to name anybody',
    (auth) => vi.spyOn(auth, 'getDirectedIdAsync').mockRejectedValueOnce(new Error('The host cannot tell')),
  ],
  ['while the host names nobody', (auth) => vi.spyOn(auth, 'getDirectedIdAsync').mockResolvedValueOnce('')],
])('news of a sign-in %s change nothing on a page in use', async (_, prepare) => {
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

test('a prompt that the host never ends does not keep later pages from whoever signs in', async () => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'], host: { user: undefined } });
  const first = openPage(app);
  await app.time.pass(2_000);
  first.close();
  signIn(app, 'ann');
  const next = openPage(app);
  await app.time.pass(2_000);
  expect(next.isReady()).toBe(true);
});

test('a list that was deleted elsewhere gives way to the default one', async () => {
  const flags = { isListSdkV2Enabled: true };
  const before = await createTestApp({ flags });
  const { customerId, listId } = before.list().listInfo;
  await before.do(onCreateList('Party', customerId));
  const party = [...before.state().list.allLists.keys()].find((id) => id !== listId) ?? '';
  await before.do(onSwitchList(party));
  await before.time.pass(1_000);

  // The services of this one have never heard of the party.
  const app = await createTestApp({ flags, items: ['Milk'], storage: before.storage, isOpen: false });
  expect(app.state().list.currentListId).toBe(party);
  openPage(app);
  await app.time.pass(2_000);
  expect(app.rows()).toEqual(['Milk']);
  expect(app.banners).toEqual([]);
});

test.each<[string, (app: TestApp) => void]>([
  ['its records', () => {}],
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
  ['there is one', () => {}],
  ['the customer comes back from another page', (name: string) => appEvents.emit(name)],
])('a first start without network shows the list as soon as %s', async (_, tell) => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  await app.connect(false);
  openPage(app);
  await app.time.pass(60_000);
  tell('OnNavigateOut');
  await app.connect(true);
  tell('OnNavigateIn');
  await app.time.pass(1_000);
  expect(app.rows()).toEqual(['Milk']);
});
