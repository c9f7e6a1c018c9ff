/*
 * Checks the rules for choosing a store by running real reducers on sequences of actions. The app
 * and the shopping tabs share these rules, so `choose` applies each step to both, and the tests
 * loop over the two results with the same expectations. The remaining tests call the app's
 * reducer, the distance check and the eligibility functions directly.
 */
import { combineReducers } from 'redux';
import { expect, test } from 'vitest';
import { fetchStoresListFailure, fetchStoresListStart } from '~/sdk/activities/places/storeActions';
import { IngressType, type IStore, type StoreIngress } from '~/sdk/model/stores';
import { StoreSelectionReducer, toTabAction } from '~/state/shopping/storeSelections';
import { forgetCustomer } from '~/state/signIn/forgetCustomer';
import {
  BRIZO_BRAND_ID,
  GVM_BRAND_ID,
  isStoreSelectionCarouselEligible,
  isStoreSelectionListEligible,
} from './eligibility';
import { isLocationInStoreRange } from './position';
import { legacyStoreReducer } from './store';
import {
  type StoreChoiceAction,
  setStoreForInStoreViewFailure,
  setStoreForInStoreViewStart,
  setStoreForInStoreViewSuccess,
} from './storeChoice';

const { Manual, Geolocation, DeepLink } = IngressType;

/**
 * Has only the fields that these tests need, hence the cast. The source id differs from the id, so
 * a mix-up of the two would show.
 */
const aStore = (id: string, more: Partial<IStore> = {}) =>
  ({
    id,
    brandId: GVM_BRAND_ID,
    address: { postalCode: '53703' },
    geolocation: null,
    capabilities: [],
    sourceData: { id: `source-${id}`, idType: 'GVMBusinessUnit' },
    ...more,
  }) as unknown as IStore;

/**
 * Both reducers receive every action, as in one Redux store.
 */
const root = combineReducers({ store: legacyStoreReducer, tabs: StoreSelectionReducer });

/** Applies each step to the app's choice and to that of one shopping tab. Returns both. */
function choose(...steps: readonly StoreChoiceAction[]) {
  // The action only creates the initial state. Its type is in neither reducer's union, hence the
  // cast.
  let state = root(undefined, { type: 'START' } as never);
  // The inner call applies the plain step for the app, the outer one the same step wrapped for the
  // tab of one brand.
  for (const step of steps) state = root(root(state, step), toTabAction(GVM_BRAND_ID, step));
  // A tab without an in-store state falls back to the app's choice, so both results are then the
  // same object.
  return [state.store, state.tabs[GVM_BRAND_ID]?.inStoreState ?? state.store] as const;
}

/**
 * Leaves out the times, so the expectations cover only order, type and store.
 */
const describeIngress = ({ type, store, manualOverride }: StoreIngress) =>
  `${type} ${store.id}${manualOverride ? `, manually ${manualOverride.store.id}` : ''}`;

// Each row lists the choices in order, then the expected history. In the longest one, B is
// appended to A, C becomes an override on B, and D replaces B together with that override, while A
// stays first.
test.each([
  [
    'a located store is added to a manual choice',
    [
      [Manual, 'A'],
      [Geolocation, 'B'],
    ],
    ['Manual A', 'Geolocation B'],
  ],
  [
    'a manual choice overrides the located store',
    [
      [Manual, 'A'],
      [Geolocation, 'B'],
      [Manual, 'C'],
    ],
    ['Manual A', 'Geolocation B, manually C'],
  ],
  [
    'locating the same store again keeps the manual choice',
    [
      [Geolocation, 'B'],
      [Manual, 'C'],
      [Geolocation, 'B'],
    ],
    ['Geolocation B, manually C'],
  ],
  [
    'a store from a link replaces a located one with its manual override',
    [
      [Manual, 'A'],
      [Geolocation, 'B'],
      [Manual, 'C'],
      [DeepLink, 'D'],
    ],
    ['Manual A', 'DeepLink D'],
  ],
  [
    'a manual choice replaces a store from a link',
    [
      [Manual, 'A'],
      [DeepLink, 'D'],
      [Manual, 'E'],
    ],
    ['Manual E'],
  ],
  [
    'following a link to the same store again keeps one entry',
    [
      [DeepLink, 'D'],
      [DeepLink, 'D'],
    ],
    ['DeepLink D'],
  ],
] as const)('%s, in the app and in a tab', (_, choices, expected) => {
  // The index serves as the time, so later choices have later times.
  const steps = choices.map(([type, id], time) => setStoreForInStoreViewSuccess(aStore(id), time, type));
  for (const { ingresses } of choose(...steps)) expect(ingresses.map(describeIngress)).toEqual(expected);
});

test('requests use the store of a pending choice, and only a manual choice reports its failure', () => {
  const [error, store] = [new Error('refused'), aStore('A')];
  // The same store is chosen twice, so its id must be pending twice.
  const started = [setStoreForInStoreViewStart(store), setStoreForInStoreViewStart(store)];
  for (const choice of choose(...started)) {
    expect(choice.storeIdsWaitingForSelection).toEqual(['A', 'A']);
    expect(choice.inStoreRequestMetadataOverride).toMatchObject({ storeId: 'source-A', postalCode: '53703' });
  }
  for (const [type, expectedError] of [
    [Manual, error],
    [Geolocation, undefined],
  ] as const) {
    // A single failure must remove both pending ids, because `withoutPending` filters by id.
    for (const choice of choose(...started, setStoreForInStoreViewFailure(error, store, type))) {
      expect(choice).toMatchObject({ storeIdsWaitingForSelection: [], ingresses: [] });
      expect([choice.setStoreError, choice.inStoreRequestMetadataOverride]).toEqual([expectedError, undefined]);
    }
  }
});

test('a new search clears earlier errors', () => {
  // The failure forbids a retry, so the `true` expected below can only come from the new start.
  for (const choice of choose(fetchStoresListFailure(new Error('none there'), false), fetchStoresListStart())) {
    expect(choice).toMatchObject({ waitingForStoreList: true, fetchStoresErrorAllowRetry: true });
    expect(choice.fetchStoresError).toBeUndefined();
  }
});

test('keeps store and postal code for the next customer, but no address', () => {
  const store = legacyStoreReducer(undefined, setStoreForInStoreViewSuccess(aStore('A'), 1));
  const previous = {
    ...store,
    savedPostalCode: '53703',
    customerLocation: { postalCode: '10001' },
    storeList: [aStore('A')],
  };
  // `toEqual` ignores properties that are `undefined`. That matters here: `store` has an explicit
  // `undefined` request override, while the state after forgetting lacks the key.
  expect(legacyStoreReducer(previous, forgetCustomer())).toEqual({ ...store, savedPostalCode: '53703' });
});

test.each([
  ['120 m away, located to within 20 m', 120, 20, true],
  ['120 m away, located exactly', 120, undefined, false],
])('decides whether the customer is at a store: %s', (_, meters, accuracy, isInRange) => {
  const store = aStore('A', { geolocation: { latitude: 0, longitude: 0 } });
  // Converts meters to degrees of longitude. This holds on the equator, where the store lies. The
  // limit is 100 m plus the accuracy: 120 is within 100 + 20, but not within 100 + 0.
  const position = { latitude: 0, longitude: meters / 111_194.927, accuracy };
  expect(isLocationInStoreRange(position, store)).toBe(isInRange);
});

test.each([
  ['a store of the chain', aStore('A'), true, true],
  ['a warehouse of the delivery brand', aStore('A', { brandId: BRIZO_BRAND_ID }), false, false],
  [
    'a store of the delivery brand with aisles',
    aStore('A', { brandId: BRIZO_BRAND_ID, capabilities: ['WALK_IN', 'NORRA_SHOP_LIST_FAST_PATH'] }),
    true,
    true,
  ],
  [
    'a store of the delivery brand without aisles',
    aStore('A', { brandId: BRIZO_BRAND_ID, capabilities: ['WALK_IN'] }),
    true,
    false,
  ],
  ['no store', undefined, false, false],
])('%s is offered only where it can be chosen', (_, store, inCarousel, inList) => {
  // Runs with the geofence flag on and for an ordinary customer. With `WALK_IN` alone, a store of
  // the delivery brand passes for the carousel, but the list also requires the aisles capability.
  expect([isStoreSelectionCarouselEligible(store), isStoreSelectionListEligible(store, true, false)]).toEqual([
    inCarousel,
    inList,
  ]);
});
