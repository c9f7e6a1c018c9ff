import { expect, test, vi } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onAddItemKeyword } from '~/actions/items/addItems';
import { onUserSignedIn } from '~/actions/signIn/customer';
import { isUserSignedIn } from '~/actions/signIn/signIn';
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
