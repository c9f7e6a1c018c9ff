/*
 * Checks how a launch link is split into address and query, and which suffix its query adds to an
 * event name.
 */
import { expect, test } from 'vitest';
import { featureStore } from '~/core/features/current';
import { parseUrl } from '~/state/deeplinks/parseUrl';
import type { IAppState } from '~/state/state';
import { getEventNameForDeepLinkIngressWithIngressUrl } from './eventNames';

// Covers repeated names, which collect into an array, a name without `=`, which gives `undefined`,
// and a value with a second `=`, which stays whole. A broken percent sequence is kept as written
// instead of throwing.
test.each([
  ['', undefined],
  ['app://list', { url: 'app://list', query: [] }],
  [
    'app://list?a=1+2%26&b&a=3&&=x',
    {
      url: 'app://list',
      query: [
        ['a', ['1 2&', '3']],
        ['b', undefined],
        ['', 'x'],
      ],
    },
  ],
  [
    '?a=b=c&d=%E0%A4%A',
    {
      url: '',
      query: [
        ['a', 'b=c'],
        ['d', '%E0%A4%A'],
      ],
    },
  ],
])('parses %j', (address, expected) => {
  const parsed = parseUrl(address);
  expect(parsed && { url: parsed.url, query: [...parsed.query] }).toEqual(expected);
});

test('parses a very long link without delay', () => {
  const parsed = parseUrl(`app://list?${'item=Eggs&'.repeat(20_000)}`);
  expect(parsed?.query.get('item')).toHaveLength(20_000);
});

const items = 'itemValues=Eggs&itemTypes=itemName&source=Scan_recipe';

// Several links match more than one kind, so these cases also fix the precedence: `listId` wins
// over `placeId`, and a recipe scan over a geofence.
test.each([
  ['', ''],
  ['listId=L1&placeId=P1', '_custom_list'],
  ['listId=&placeId=P1', '_geo_fencing'],
  [`action=addListItemFromRecipe&${items}&placeId=P1`, '_qr_code'],
  [`action=addListItemFromRecipe&${items}`, ''],
  ['shareid=S1', '_share_list'],
  [`action=addListItem&${items}`, '_add_to_list'],
])('a start with the link %j adds the suffix %j', (query, suffix) => {
  const store = featureStore();
  // With the features on, the link alone decides the suffix. The state is never read, so an empty
  // object will do.
  const on = () => true;
  store.isAddToListScanFromRecipeEnabled = on;
  store.isGeofenceLinkToInstoreLaunchEnabledSelector = on;
  store.isSharedListDeeplinkEnabledSelector = on;
  store.isAddToListCTAEnabled = on;
  const url = `app://list?${query}`;
  expect(getEventNameForDeepLinkIngressWithIngressUrl({} as IAppState, 'Init_app', url)).toBe(`Init_app${suffix}`);
});
