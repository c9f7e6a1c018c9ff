import { beforeEach, expect, test, vi } from 'vitest';
import { ann } from '../../../dev/services/people';
import { createSdkDevice } from '../../../dev/testing/sdkDevice';
import type { Fetch } from '../http/fetch';
import type { CsrfToken, ShoppingMetadata } from '../model/shopping';
import { HOSTS } from '../services/hosts';
import { csrfReducer } from '../state/csrf';
import { shoppingMetadataReducer } from '../state/shoppingMetadata';
import { createShoppingClients } from './shoppingClients';

beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));

/** Both clients, with the reducers that store their results. `requests` leaves out those of events. */
function createShop(fetch?: Fetch) {
  const device = createSdkDevice(fetch && { fetch });
  const clients = createShoppingClients(device.tools);
  let csrf = csrfReducer(undefined, { type: 'none' } as never);
  let shoppingMetadata = shoppingMetadataReducer(undefined, { type: 'none' } as never);
  const getState = () => ({ csrf, shoppingMetadata });
  const requests = () => device.sent.filter(({ method }) => method === 'GET');
  return {
    device,
    requests,
    keep(tokens: readonly CsrfToken[]) {
      csrf = { csrfTokens: tokens };
    },
    async tokensFor(...scopes: string[]) {
      const client = await clients.csrfTokens('FETCH_CSRF_TOKENS');
      const dispatch = (action: Parameters<typeof csrfReducer>[1]) => {
        csrf = csrfReducer(csrf, action);
      };
      return (await client.getCsrfTokens(scopes, dispatch, getState)).map(({ scope }) => scope);
    },
    async brands(...types: string[]): Promise<readonly ShoppingMetadata[]> {
      const client = await clients.shoppingMetadata();
      const dispatch = (action: Parameters<typeof shoppingMetadataReducer>[1]) => {
        shoppingMetadata = shoppingMetadataReducer(shoppingMetadata, action);
      };
      return client.getShoppingMetadata(dispatch, getState, types);
    },
  };
}

const token = (scope: string, validUntil: number): CsrfToken => ({ scope, token: 't', validUntil });

test('fetches tokens only for scopes without a valid one, and keeps the others', async () => {
  const shop = createShop();
  shop.keep([token('korrin', 1_000_001), token('other', 1_000_000)]);
  expect(await shop.tokensFor('korrin')).toEqual(['korrin']);
  expect(shop.requests()).toEqual([]);
  expect(await shop.tokensFor('korrin', 'other')).toEqual(['korrin', 'other']);
  expect(await shop.tokensFor('other', 'korrin')).toEqual(['other', 'korrin']);
  expect(shop.requests()).toMatchObject([
    {
      url: `${HOSTS.US.production}/norrashoppinglists/api/fetchCsrfTokens?scopes=other`,
      headers: { 'x-crv-access-token': ann.accessToken },
      credentials: 'same-origin',
    },
  ]);
});

test('fetches brand data again only after it has expired', async () => {
  const shop = createShop();
  const brands = await shop.brands('GROCERY', 'PHARMACY');
  expect(brands).toMatchObject([
    { brandType: 'GROCERY', brandList: [{ id: expect.any(String), brandRoles: expect.any(Array) }, {}, {}] },
    { brandType: 'PHARMACY' },
  ]);
  expect(await shop.brands()).toBe(brands);
  vi.setSystemTime(brands[0]?.expireTime ?? 0);
  await shop.brands();
  const site = `${HOSTS.US.production}/rodidireraz/sp/get-shopping-metadata`;
  expect(shop.requests().map(({ url, credentials }) => [url, credentials])).toEqual([
    [`${site}?brandTypes=GROCERY,PHARMACY`, 'include'],
    [site, 'include'],
  ]);
});

const url = `${HOSTS.US.production}/norrashoppinglists/api/fetchCsrfTokens?scopes=korrin`;
const drop = () => Promise.reject(new TypeError('fetch failed'));
const hang = () => new Promise<never>(() => {});
const respondWith = (status: number) => async () => new Response('[]', { status });

test.each<[string, readonly Fetch[], number, string | undefined]>([
  [
    'does not retry after an error status',
    [respondWith(500)],
    1,
    `FetchCsrfTokensClient#fetch failure when calling GET ${url}`,
  ],
  ['retries after a lost connection', [drop, respondWith(200)], 2, undefined],
  ['retries only once', [drop, drop], 2, `FetchCsrfTokensClient#fetch hit max retry - GET ${url} fetch failed.`],
  [
    'fails after a timeout',
    [hang],
    1,
    `FetchCsrfTokensClient#fetch hit${' '.repeat(25)}timeout of 10000 when calling GET ${url}`,
  ],
])('%s', async (_, outcomes, attempts, failure) => {
  const left = [...outcomes];
  const shop = createShop((address, request) =>
    request.method === 'GET' ? (left.shift() ?? drop)(address, request) : respondWith(200)(),
  );
  const result = shop.tokensFor('korrin').then(
    () => undefined,
    (error) => error.message,
  );
  await vi.runAllTimersAsync();
  expect(await result).toBe(failure);
  expect(shop.requests()).toHaveLength(attempts);
});
