import { expect, test, vi } from 'vitest';
import { onCompleteOrRestore } from '~/actions/items/changeItems';
import { ann, sam } from '../../../dev/services/people';
import { openPage } from '../../../dev/testing/mainPage';
import { createTestApp } from '../../../dev/testing/testApp';
import { mayHaveSucceeded } from '../http/requestError';
import { createAuthTokenGetter } from './authToken';

type HostOptions = {
  /** Returned one after the other. The last one is repeated. */
  ids?: readonly string[];
  isRecognized?: boolean;
  fetchToken?: () => Promise<string>;
};

function createHost(
  owner: string | undefined,
  { ids = [ann.directedId], isRecognized = true, fetchToken }: HostOptions,
) {
  const left = [...ids];
  const newCustomers: string[] = [];
  const auth = {
    getDirectedIdAsync: async () => (left.length > 1 ? left.shift() : left[0]) ?? '',
    getAccessTokenAsync: fetchToken ?? (async () => 'token'),
    isRecognizedAsync: async () => isRecognized,
  };
  const getToken = createAuthTokenGetter(() => auth as never, {
    getQueueOwner: () => owner,
    onCustomerChange: (directedId) => {
      newCustomers.push(directedId);
      owner = directedId;
    },
  });
  return { getToken, newCustomers };
}

const REJECTED = 'AuthenticationFailure';
const OFFLINE = 'NetworkFailure';
const { directedId: annsId } = ann;
const { directedId: samsId } = sam;

test.each<[string, string | undefined, HostOptions, string | undefined, string, readonly string[]]>([
  ['returns the token to the owner of the queue', annsId, {}, undefined, 'token', []],
  ['gives a queue without an owner to the first customer', undefined, {}, undefined, 'token', [annsId]],
  ['returns the token without a customer before the first sign-in', undefined, { ids: [''] }, undefined, 'token', []],
  ['fails after a sign-out', annsId, { ids: ['UNKNOWN'], isRecognized: false }, undefined, REJECTED, []],
  ['reports offline if the host cannot name the customer', annsId, { ids: [''] }, undefined, OFFLINE, []],
  ['reports offline if only the second check finds no customer', annsId, { ids: [annsId, ''] }, undefined, OFFLINE, []],
  [
    'fails if another customer signs in while the token is fetched',
    annsId,
    { ids: [annsId, samsId] },
    undefined,
    REJECTED,
    [samsId],
  ],
  ['fails for a request of the former customer', samsId, { ids: [samsId] }, annsId, REJECTED, []],
])('%s', async (_, owner, host, requestedCustomer, expected, expectedCustomers) => {
  const { getToken, newCustomers } = createHost(owner, host);
  expect(await getToken(requestedCustomer).catch(({ message }) => message)).toBe(expected);
  expect(newCustomers).toEqual(expectedCustomers);
});

test.each([annsId, undefined])(
  'ignores a late response that names the former customer: queue of %s',
  async (before) => {
    let owner = before;
    const newCustomers: string[] = [];
    const auth = {
      async getDirectedIdAsync() {
        owner = samsId;
        return annsId;
      },
    };
    const getToken = createAuthTokenGetter(() => auth as never, {
      getQueueOwner: () => owner,
      onCustomerChange: (directedId) => newCustomers.push(directedId),
    });
    await expect(getToken()).rejects.toThrow(REJECTED);
    expect(newCustomers).toEqual([]);
  },
);

test('a host without a network causes a network failure with a known outcome', async () => {
  const offline = createHost(annsId, { fetchToken: () => Promise.reject(new Error('No Internet access')) });
  const error = await offline.getToken().catch((reason) => reason);
  expect([error.message, mayHaveSucceeded(error)]).toEqual([OFFLINE, false]);

  const broken = createHost(annsId, { fetchToken: () => Promise.reject(new Error('Keychain locked')) });
  await expect(broken.getToken()).rejects.toThrow('Keychain locked');
});

test.each<[string, () => Promise<string>]>([
  ['returns no customer', async () => ''],
  ['fails to name the customer', () => Promise.reject(new Error('Keychain locked'))],
])('while the host %s, lists and changes stay', async (_, getDirectedIdAsync) => {
  const app = await createTestApp({ items: ['Milk'] });
  const auth = app.core.applicationContext.getAuthModule();
  const naming = vi.spyOn(auth, 'getDirectedIdAsync').mockImplementation(getDirectedIdAsync);
  await app.do(onCompleteOrRestore(app.item('Milk'), 0));
  expect(app.rows()).toEqual(['(Milk)']);
  expect(app.state().network.isOnline).toBe(false);
  expect(app.writes()).toEqual([]);

  naming.mockRestore();
  await app.time.pass(60_000);
  expect(app.writes()).toEqual(['PUT updatelistitem']);
  expect(app.rows()).toEqual(['(Milk)']);
});

test('after a restart, the app waits quietly until the host can name the customer', async () => {
  const { storage } = await createTestApp({ items: ['Milk'] });
  const app = await createTestApp({ storage, isOpen: false, items: ['Milk'] });
  const naming = vi.spyOn(app.core.applicationContext.getAuthModule(), 'getDirectedIdAsync').mockResolvedValue('');
  openPage(app);
  await app.time.pass(60_000);
  // Analytics events need no name, so they still get responses. Each could switch to online, and cause new events.
  expect(app.sent('logevents').length).toBeGreaterThan(0);
  expect(app.requests.length).toBeLessThan(50);

  naming.mockRestore();
  await app.time.pass(60_000);
  expect(app.rows()).toEqual(['Milk']);
});
