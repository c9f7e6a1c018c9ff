import { expect, test } from 'vitest';
import { ann, sam } from '../../../dev/services/people';
import { isOutcomeUnknown } from '../http/requestError';
import { createAuthTokenGetter } from './authToken';

type Answers = { ids?: readonly string[]; fetchToken?: () => Promise<string> };

/** The host answers these directed ids, one a question; the last one stays. */
function createHost(owner: string | undefined, { ids = [ann.directedId], fetchToken }: Answers) {
  const left = [...ids];
  const seen: string[] = [];
  const auth = {
    getDirectedIdAsync: async () => (left.length > 1 ? left.shift() : left[0]) ?? '',
    getAccessTokenAsync: fetchToken ?? (async () => 'token'),
  };
  const getToken = createAuthTokenGetter(() => auth as never, {
    getQueueOwner: () => owner,
    onCustomerChange: (directedId) => {
      seen.push(directedId);
      owner = directedId;
    },
  });
  return { getToken, seen };
}

const REFUSED = 'AuthenticationFailure';

test.each<[string, string | undefined, readonly string[], string | undefined, string, readonly string[]]>([
  ['the owner gets the token', ann.directedId, [ann.directedId], undefined, 'token', []],
  [
    'a queue without an owner takes the first customer',
    undefined,
    [ann.directedId],
    undefined,
    'token',
    [ann.directedId],
  ],
  ['before anybody is known, requests go out all the same', undefined, [''], undefined, 'token', []],
  ['nobody signed in', ann.directedId, ['UNKNOWN'], undefined, REFUSED, []],
  [
    'another one signs in while the token is fetched',
    ann.directedId,
    [ann.directedId, sam.directedId],
    undefined,
    REFUSED,
    [sam.directedId],
  ],
  ['the request was begun by the customer before', sam.directedId, [sam.directedId], ann.directedId, REFUSED, []],
])('%s', async (_, owner, ids, requestedCustomer, expected, expectedSeen) => {
  const { getToken, seen } = createHost(owner, { ids });
  expect(await getToken(requestedCustomer).catch(({ message }) => message)).toBe(expected);
  expect(seen).toEqual(expectedSeen);
});

test('a host without network means the same as a service that does not answer, but nothing was sent', async () => {
  const offline = createHost(ann.directedId, { fetchToken: () => Promise.reject(new Error('No Internet access')) });
  const error = await offline.getToken().catch((reason) => reason);
  expect([error.message, isOutcomeUnknown(error)]).toEqual(['NetworkFailure', false]);

  const broken = createHost(ann.directedId, { fetchToken: () => Promise.reject(new Error('Keychain locked')) });
  await expect(broken.getToken()).rejects.toThrow('Keychain locked');
});
