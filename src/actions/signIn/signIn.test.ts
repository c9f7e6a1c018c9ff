import { expect, test, vi } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onStartPollingEvents } from '~/actions/fetch/poller';
import { featureStore } from '~/core/features/current';
import { STATUS } from '~/sdk/http/status';
import { ACTIVITY_IGNORED } from '~/sdk/queue/failure';
import { HOSTS } from '~/sdk/services/hosts';
import { ActionType } from '~/state/actionTypes';
import { fetchCorvaneListsComplete } from '~/state/corvaneList';
import { ann, sam } from '../../../dev/services/people';
import { VirtualTime } from '../../../dev/simulation/virtualTime';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { AuthenticationHandler } from './authenticationHandler';
import { onCheckLastAuthTime, onUserSignedIn } from './customer';
import { isUserSignedIn, onRefreshAccessToken } from './signIn';

const SEVEN_DAYS = 604_800_000;
const SIGN_IN = /^(RESET_STORE|USER_|CHECK_USER|FORCE_|REFRESH_)/;
const signInActions = ({ actions }: TestApp) => actions.filter((type) => SIGN_IN.test(type));
const countSignInPrompts = (app: TestApp) =>
  app.calls('AUTH').filter(({ operation }) => operation === 'promptSignInAsync').length;
const openedUrls = (app: TestApp) => app.calls('APP_NAV').map(({ args: [address] }) => address);

/** Actions of a successful check, without and with a reset of the lists. */
const recognized = ['CHECK_USER_SIGNED_IN', 'USER_SIGN_IN_SUCCESS', 'USER_WAS_ALREADY_SIGNED_IN'];
const reset = ['CHECK_USER_SIGNED_IN', 'RESET_STORE', 'USER_SIGN_IN_SUCCESS', 'USER_WAS_ALREADY_SIGNED_IN'];

test('resets the lists at the first sign-in, but not when the same customer signs in again', async () => {
  const app = await createTestApp({ isOpen: false });
  expect(await app.do(isUserSignedIn())).toBe(true);
  expect(signInActions(app)).toEqual(reset);
  await app.do(isUserSignedIn());
  expect(signInActions(app)).toEqual([...reset, ...recognized]);
});

test('signs in a customer without a valid directed id', async () => {
  const app = await createTestApp({ isOpen: false, host: { modules: { AUTH: { getDirectedIdAsync: 'anonymous' } } } });
  expect(await app.do(isUserSignedIn())).toBe(true);
  expect(signInActions(app)).toEqual(reset);
  expect(app.state().auth).toMatchObject({
    signInStatus: 'SignedIn',
    directedId: 'anonymous',
    lastValidDirectedId: '',
  });
});

test.each([
  ['signs in', true, ['RESET_STORE', 'USER_SIGN_IN_SUCCESS'], []],
  ['declines', false, ['USER_SIGN_IN_FAILURE', 'FORCE_NAVIGATE_OUT'], [HOSTS.US.production]],
])('prompts a signed-out customer at the start, who %s', async (_, signsIn, last, pages) => {
  const app = await createTestApp({ isOpen: false, host: { user: undefined } });
  const check = app.store.dispatch(isUserSignedIn());
  await app.time.pass(1_000);
  if (signsIn) app.settings.user = { name: 'ann', isSolvo: false };
  app.prompt.close();
  await app.time.pass(1_000);
  expect(await check).toBe(signsIn);
  expect(countSignInPrompts(app)).toBe(1);
  expect(openedUrls(app)).toEqual(pages);
  expect(signInActions(app)).toEqual([
    'CHECK_USER_SIGNED_IN',
    'USER_SIGN_IN_FAILURE',
    'USER_PROMPT_SIGN_IN',
    'CHECK_USER_SIGNED_IN',
    ...last,
  ]);
});

/** Ann's list after a while, with an item that was added offline. */
async function startAppWithPendingItem(after = 0) {
  const app = await createTestApp({ items: ['Milk'] });
  await app.time.pass(after);
  await app.connect(false);
  const { listApi } = app.services;
  await app.do(() => listApi.addItemToListAsync('Oat milk', app.list().listInfo.listId, 'Add_item', ''));
  app.actions.length = 0;
  return app;
}
const names = (app: TestApp) =>
  [...app.state().list.allLists.values()].flatMap(({ listItems }) => listItems.map(({ value }) => value));

test.each([
  ['keeps the lists for exactly a week', 0, [], ['Milk', 'Oat milk']],
  ['resets the lists after a week, but still sends pending changes', 1, ['RESET_STORE'], []],
])('without a sign-in, %s', async (_, more, actions, shown) => {
  const app = await startAppWithPendingItem(SEVEN_DAYS - 60_000);
  await app.time.pass(app.state().auth.lastAuthTime + SEVEN_DAYS + more - app.time.now);
  app.store.dispatch(onCheckLastAuthTime());
  expect(signInActions(app)).toEqual(actions);
  expect(names(app)).toEqual(shown);

  await app.connect(true);
  await app.do(onFetchAllItems('Get_list_items'));
  expect(app.writes()).toEqual(['POST addlistitem']);
  expect(names(app)).toEqual(['Milk', 'Oat milk']);
});

test("clears the previous customer's data when another one signs in, and sends none of it", async () => {
  const app = await startAppWithPendingItem();
  app.store.dispatch(fetchCorvaneListsComplete([{ listId: 'w1', listName: 'Birthday' }]));
  app.store.dispatch({ type: ActionType.USER_SELECTED_SORT_PREFERENCE, sortPreferenceId: 'A_TO_Z' });
  app.services.metrics.startLogQuarn('Switch_list').recordEvent();
  app.settings.user = { name: 'ann', isSolvo: true };
  featureStore().setUserInfo(await app.services.modules.getAuthService().getUserInfoAsync());
  app.clearRequests();

  app.settings.user = { name: 'sam', isSolvo: false };
  await app.do(onUserSignedIn());
  expect(names(app)).toEqual([]);
  expect(featureStore().isSolvoUserSelector(app.state())).toBe(false);
  expect(app.state().corvaneList.allLists).toEqual([]);
  expect(app.state().preference.sortPreferenceId).toBe('A_TO_Z');

  await app.connect(true);
  await app.do(onFetchAllItems('Get_list_items'));
  const sent = JSON.stringify(app.requests);
  expect(sent).toContain(sam.accessToken);
  for (const trace of ['Oat milk', 'Switch_list', ann.accessToken]) expect(sent).not.toContain(trace);
  expect(app.list().listInfo.customerId).toBe(sam.customerId);
});

test.each([
  ['v1', false],
  ['v2', true],
])("fetches the next customer's own list automatically, %s", async (_, isListSdkV2Enabled) => {
  const app = await createTestApp({ flags: { isListSdkV2Enabled } });
  app.store.dispatch(onStartPollingEvents());
  app.settings.user = { name: 'sam', isSolvo: false };
  await app.do(onUserSignedIn());
  await app.time.pass(11_000);
  expect(app.list().listInfo.customerId).toBe(sam.customerId);
});

test('ignores a response for the previous customer', async () => {
  const app = await createTestApp();
  const response = app.services.listService.fetchCorvaneLists();
  const outcome = expect(response).rejects.toThrow(ACTIVITY_IGNORED);
  await app.time.pass(10);
  app.settings.user = { name: 'sam', isSolvo: false };
  app.store.dispatch(onUserSignedIn());
  await app.time.pass(1_000);
  await outcome;
});

test('requests with a rejected token share one renewal, and prompt the customer once', async () => {
  const app = await createTestApp();
  app.actions.length = 0;
  app.settings.user = undefined;
  const renewals = [1, 2, 3].map(() => app.store.dispatch(onRefreshAccessToken()));
  await app.time.pass(1_000);
  app.settings.user = { name: 'ann', isSolvo: false };
  app.prompt.close();
  await app.time.pass(1_000);
  await Promise.all(renewals);
  expect(countSignInPrompts(app)).toBe(1);
  expect(signInActions(app).filter((type) => type === ActionType.REFRESH_ACCESS_TOKEN)).toHaveLength(1);
  expect(app.state().auth.signInStatus).toBe('SignedIn');
});

test.each([
  ['fails at once without a network', STATUS.NETWORK_FAILURE.text, 1, 0],
  ['is requested again after any other failure, while the sign-in is renewed', 'Expired', 2, 1],
])('an access token %s', async (_, failure, attempts, renewals) => {
  const getToken = vi.fn(() => Promise.reject(new Error(failure)));
  const renewSignIn = vi.fn();
  const noModule = () => Promise.reject(new Error('Not called')) as never;
  const handler = new AuthenticationHandler(new VirtualTime().createTimers().timers, noModule, getToken, renewSignIn);
  await expect(handler.getAccessTokenFromZENTRYOrSignIn()).rejects.toThrow(failure);
  expect(getToken).toHaveBeenCalledTimes(attempts);
  expect(renewSignIn).toHaveBeenCalledTimes(renewals);
});
