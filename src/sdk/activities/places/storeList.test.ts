import { expect, test } from 'vitest';
import type { IStore } from '~/sdk/model/stores';
import { getHaversineDistance } from './distance';
import {
  reduceStoreList,
  sortStoresByDistance,
  updateSelectedStoreDistance,
  updateStoreSubscription,
  withSubscriptionsFrom,
} from './storeList';

type Fields = Partial<Omit<IStore, 'address'>> & { postalCode?: string | null | undefined; miles?: number };

function aStore(id: string, { postalCode, miles, ...fields }: Fields = {}): IStore {
  return {
    id,
    name: id,
    brandId: 'GVM',
    address: { streetAddress: '', city: '', stateCode: 'WI', countryCode: 'US', postalCode },
    geolocation: null,
    distance: miles === undefined ? null : { distance: miles, unitOfMeasurement: 'MI' },
    openingHours: [],
    closingHours: [],
    capabilities: [],
    subscribedForGeofencing: false,
    sourceData: { id, idType: 'CLM', source: 'CorvaneLocalMarkets' },
    ...fields,
  };
}

const ids = (stores: readonly IStore[]) => stores.map(({ id }) => id).join(' ');

test('measures one degree of latitude in each unit', () => {
  const distance = (unit: string) =>
    getHaversineDistance({ latitude: 47, longitude: 8 }, { latitude: 48, longitude: 8 }, unit as 'MI');
  expect(distance('KM')).toBeCloseTo(111.19, 2);
  expect(distance('M')).toBeCloseTo(distance('KM') * 1000, 3);
  expect(distance('MI')).toBeCloseTo(69.09, 2);
  expect(distance('furlongs')).toBe(distance('MI'));
});

test.each<[string, IStore[], string | undefined, string]>([
  [
    'stores in the postal code area before nearer ones',
    [
      aStore('none', { postalCode: null, miles: 1 }),
      aStore('other', { postalCode: '10001', miles: 2 }),
      aStore('in', { postalCode: '53703', miles: 9 }),
    ],
    '537',
    'in none other',
  ],
  [
    'a store with an unknown postal code by distance',
    [aStore('unknown', { miles: 1 }), aStore('in', { postalCode: '53703', miles: 9 })],
    '537',
    'unknown in',
  ],
  [
    'subscribed stores first, each group by distance',
    [
      aStore('far', { miles: 5 }),
      aStore('near', { miles: 1 }),
      aStore('mine', { miles: 9, subscribedForGeofencing: true }),
    ],
    undefined,
    'mine near far',
  ],
  [
    'a store without a distance last in its group',
    [aStore('far', { miles: 9 }), aStore('unknown'), aStore('near', { miles: 1 })],
    undefined,
    'near far unknown',
  ],
  ['stores without distances in their original order', [aStore('b'), aStore('a')], undefined, 'b a'],
])('sorts %s', (_, stores, postalCode, expected) => {
  expect(ids(sortStoresByDistance(stores, postalCode, undefined))).toBe(expected);
});

test('adds distances to copies of the stores if the position is known', () => {
  const store = aStore('a', { geolocation: { latitude: 47, longitude: 8 } });
  const [measured] = sortStoresByDistance([store], undefined, { latitude: 48, longitude: 8 });
  expect(measured?.distance?.distance).toBeCloseTo(69.09, 2);
  expect(store.distance).toBeNull();
});

test('merges lists, keeping the first store of each id', () => {
  const [one, two, three] = [aStore('1'), aStore('2'), aStore('3')];
  expect(reduceStoreList([[], [one], [one, two], [three, two]])).toEqual([one, two, three]);
});

test('updates the subscriptions of cached stores from the latest search', () => {
  const cached = [aStore('1', { subscribedForGeofencing: true }), aStore('2'), aStore('3')];
  const found = [aStore('2', { subscribedForGeofencing: true }), aStore('1')];
  expect(withSubscriptionsFrom(found, cached).map((store) => store.subscribedForGeofencing)).toEqual([
    false,
    true,
    false,
  ]);
});

test('adds the address from the search to the selected store', () => {
  const selected = aStore('1', { miles: 4, postalCode: '' });
  const found = [aStore('1', { postalCode: '53703' })];
  const completed = updateSelectedStoreDistance(undefined, selected, found);
  expect(completed).toMatchObject({ address: { postalCode: '53703' }, distance: null });
});

test('marks and counts every entry of a store after a subscription', () => {
  const twice = aStore('1');
  const list = [twice, aStore('2'), aStore('1'), aStore('3', { subscribedForGeofencing: true })];
  expect(updateStoreSubscription(twice, true, list)).toMatchObject({ storeCount: 4, subscribedStoreCount: 3 });
  expect(twice.subscribedForGeofencing).toBe(false);
  expect(updateStoreSubscription(twice, true, undefined)).toEqual({ storeCount: 0, subscribedStoreCount: 0 });
});
