import { expect, test, vi } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onAddItemKeyword } from '~/actions/items/addItems';
import { onFetchCorvaneLists } from '~/actions/lists/wishLists';
import { onUserSignedIn } from '~/actions/signIn/customer';
import { isUserSignedIn, onRefreshAccessToken } from '~/actions/signIn/signIn';
import type { AppThunk } from '~/actions/thunk';
import { wait } from '~/sdk/http/timing';
import { people } from '../../dev/host/account';
import { createTestApp, type TestApp } from '../../dev/testing/testApp';

type HostFunctions = Readonly<Record<string, (...args: unknown[]) => Promise<unknown>>>;

/** Delays the next call of this host function, or the next request to this route, by four seconds. */
function slowDown({ hostModules, services, setConditions }: TestApp, name: string) {
  const { viroModule, lorunService, timers } = services;
  const modules = [...Object.values(hostModules), viroModule, lorunService] as readonly HostFunctions[];
  const module = modules.find((candidate) => name in candidate);
  const call = module?.[name];
  if (!module || !call) return setConditions(name, { responseDelayMs: 4_000 });
  vi.spyOn(module, name).mockImplementationOnce(async (...args) => {
    const result = await call(...args);
    await wait(timers, 4_000);
    return result;
  });
}

test.each<[string, AppThunk<unknown>]>([
  ['request', onFetchCorvaneLists()],
  ['check of her sign-in', onRefreshAccessToken()],
])("keeps what Sam has added offline if Ann's id arrives late for a %s", async (_, action) => {
  const app = await createTestApp();
  slowDown(app, 'getDirectedIdAsync');
  const done = Promise.resolve(app.store.dispatch(action)).catch(() => undefined);
  await app.time.pass(500);
  app.settings.user = { name: 'sam', isSolvo: false };
  await app.do(onUserSignedIn());
  await app.connect(false);
  await app.do(onAddItemKeyword('Oat milk', ''));
  await app.time.pass(5_000);
  await done;
  await app.connect(true);
  await app.do(onFetchAllItems('Get_list_items'));
  expect([app.list().listInfo.customerId, app.rows()]).toEqual([people.sam.customerId, ['Oat milk']]);
});

/** What the host returns instead of an id while it can't name the customer. */
const UNNAMED = 'anonymous';

test.each([
  ['names her only in the meantime', UNNAMED, people.ann.directedId],
  ["can't name her for a moment", people.ann.directedId, UNNAMED],
])('adds what Ann has typed if the host %s', async (_, before, after) => {
  const app = await createTestApp({ flags: { isProfilePickerRetiredSelector: true }, isOpen: false });
  const getId = vi.spyOn(app.services.modules.getAuthService(), 'getDirectedIdAsync').mockResolvedValue(before);
  await app.do(isUserSignedIn());
  await app.do(onFetchAllItems('Get_list_items'));
  slowDown(app, 'getActorWithActiveAccount');
  const adding = app.store.dispatch(onAddItemKeyword('Oat milk', ''));
  getId.mockResolvedValue(after);
  await app.do(onUserSignedIn());
  await app.time.pass(5_000);
  expect(await adding).toBe(true);

  getId.mockResolvedValue(people.ann.directedId);
  await app.do(onUserSignedIn());
  await app.do(onFetchAllItems('Get_list_items'));
  expect(app.rows()).toEqual(['Oat milk']);
});
