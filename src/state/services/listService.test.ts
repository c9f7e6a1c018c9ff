import { expect, test } from 'vitest';
import type { ListItem } from '~/sdk/model/lists';
import { setStoreForInStoreViewSuccess } from '~/stores/state/storeChoice';
import { anApp, type TestApp } from '../../../dev/simulation/anApp';
import { constructQueryString } from './restService';

const last = (app: TestApp) => {
  const request = app.requests.at(-1);
  if (!request) throw new Error('Nothing was sent');
  return request;
};
const tokensAsked = (app: TestApp) => app.calls('AUTH').filter(({ operation }) => operation === 'getAccessTokenAsync');

test('events go out without the customer, all else with the token and what the client is', async () => {
  const app = await anApp();
  const { listService } = app.services;
  const asked = tokensAsked(app).length;
  await app.do(() => listService.logEvents({ eventName: 'Tap' }));
  expect(last(app).headers).toMatchObject({ 'x-crv-access-token': 'unauthenticated', 'x-crv-trivexs': '' });
  expect(tokensAsked(app)).toHaveLength(asked);

  expect(await app.do(() => listService.getPreferences(['NEW_MENU', 'OTHER']))).toEqual({
    trivexTreatments: { NEW_MENU: 'C', OTHER: 'C' },
  });
  const { headers, path } = last(app);
  expect(path).toBe('/norrashoppinglists/api/getpreferences');
  expect(headers).toMatchObject({
    'x-crv-access-token': 'token-of-ann',
    'x-crv-trivexs': 'NEW_MENU,OTHER',
    'x-crv-marketplace': 'US',
  });
  expect(JSON.parse(headers['x-crvn-ns-metadata'] ?? '')).toMatchObject({ requestType: 'GVM', isTest: false });
});
