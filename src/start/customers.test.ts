import { expect, test, vi } from 'vitest';
import { featureStore } from '~/core/features/current';
import { fetchCorvaneListsComplete } from '~/state/corvaneList';
import { ann, people, sam } from '../../dev/services/people';
import { changeCustomerSilently, openPage, signIn, signOut } from '../../dev/testing/mainPage';
import { createTestApp } from '../../dev/testing/testApp';

const tokenOf = (directedId: string) => people.find((person) => person.directedId === directedId)?.accessToken;

/** Opens Ann's page and goes offline. A change and an analytics event are pending. */
async function openPageOffline() {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  const page = openPage(app);
  await app.time.pass(3_000);
  app.store.dispatch(fetchCorvaneListsComplete([{ listId: 'w1', listName: 'Birthday' }]));
  await app.connect(false);
  app.core.ListSdk.addItem('Oat milk', app.list().listInfo.listId, 'Tap', []);
  app.services.metrics.startLogQuarn('Switch_list').addItemProperties(app.item('Milk')).recordEvent();
  await app.time.pass(2_000);
  app.clearRequests();
  return { app, page };
}
type Opened = Awaited<ReturnType<typeof openPageOffline>>;

async function restartForSam({ app: before, page }: Opened): Promise<Opened> {
  page.close();
  const host = { user: { name: 'sam', isSolvo: true } } as const;
  const app = await createTestApp({ isOpen: false, storage: before.storage, host });
  return { app, page: openPage(app) };
}

test.each<[string, (opened: Opened) => Opened | Promise<Opened>, readonly string[]]>([
  [
    'the host reports his sign-in',
    (opened) => {
      signOut(opened.app);
      signIn(opened.app, 'sam', true);
      return opened;
    },
    // Recorded offline, the event of the reset is dropped instead of stored: it describes Ann's lists.
    [],
  ],
  [
    "the host doesn't report his sign-in",
    (opened) => {
      changeCustomerSilently(opened.app, 'sam', true);
      return opened;
    },
    ['Reset_store_success'],
  ],
  ['he signed in while the app was closed', restartForSam, ['Reset_store_success', 'Sign_in_if_necessary_success']],
])("shows Sam his own list after Ann's, and sends and stores nothing of hers: %s", async (_, signInSam, recorded) => {
  const { app, page } = await signInSam(await openPageOffline());
  await app.connect(true);
  await app.time.pass(15_000);

  expect(page.isReady()).toBe(true);
  expect(app.list().listInfo.customerId).toBe(sam.customerId);
  expect(app.state().auth.directedId).toBe(sam.directedId);
  expect(app.state().corvaneList.allLists).toEqual([]);
  expect(featureStore().isSolvoUserSelector(app.state())).toBe(true);
  expect(app.writes()).toEqual([]);

  // Each event is sent with the access token of the customer whom it names.
  const events = app.requests.filter(({ path }) => path.endsWith('publishamplitude'));
  expect(events.length).toBeGreaterThan(0);
  for (const { headers, body } of events) {
    const { user_id, event_properties } = Object(body);
    expect([headers['x-crv-access-token'], event_properties.directedId]).toEqual([tokenOf(user_id), user_id]);
  }
  const names = app.sent('logevents').map((body): string => Object(body).eventName);
  expect(names.filter((name) => /^(Reset_store|Sign_in_if)/.test(name))).toEqual(recorded);

  const dumps = app.sent('logdebugdata').map((body) => String(Object(body).rawData));
  expect(dumps.length).toBeGreaterThan(0);
  for (const text of [...dumps, ...app.storage.texts.values()]) {
    for (const trace of ['Milk', 'Oat milk', 'Birthday', ann.directedId]) expect(text).not.toContain(trace);
  }
});

test("a damaged record of Ann's sign-in doesn't show her data to Sam", async () => {
  const opened = await openPageOffline();
  opened.app.storage.texts.set('listSdk.slice.auth', '{"data":[');
  const { app, page } = await restartForSam(opened);
  await app.time.pass(15_000);

  expect(page.isReady()).toBe(true);
  expect(app.list().listInfo.customerId).toBe(sam.customerId);
  expect(app.state().corvaneList.allLists).toEqual([]);
  expect(app.writes()).toEqual([]);
  for (const text of app.storage.texts.values()) expect(text).not.toMatch(/Milk|Birthday/);
});

test("ignores Ann's user info if it arrives after Sam has signed in", async () => {
  // Without the experiments from the host, a start without a network doesn't wait for the user info.
  const app = await createTestApp({ isOpen: false, host: { modules: { FEATURE_ACCESS: false } } });
  const auth = app.core.applicationContext.getAuthModule();
  const annsInfo = await auth.getUserInfoAsync();
  vi.spyOn(auth, 'getUserInfoAsync').mockImplementationOnce(async () => {
    await new Promise<void>((resolve) => void app.services.timers.set(resolve, 4_000));
    return annsInfo;
  });
  await app.connect(false);
  const page = openPage(app);
  await app.time.pass(2_000);
  expect(page.isReady()).toBe(true);
  signOut(app);
  signIn(app, 'sam');
  await app.time.pass(5_000);
  expect(page.isReady()).toBe(true);
  expect(featureStore().userInfo?.directedId).toBe(sam.directedId);
});
