import { expect, test } from 'vitest';
import { setStoreForInStoreView } from '~/actions/stores/chooseStore';
import { fetchStoresList } from '~/actions/stores/findStores';
import { featureStore } from '~/core/features/current';
import { selectedStoreSelector } from '~/selectors/stores/selectedStore';
import { appLoad } from '~/state/appState';
import {
  type OnlineShoppingSelectionState,
  setOnlineShoppingSelection,
} from '~/state/shopping/onlineShoppingSelection';
import type { OrbelAddress } from '~/state/shopping/places';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';
import { setStoreForInStoreViewSuccess } from '~/state/stores/storeChoice';
import type { Destination } from '../../../dev/services/marketplace/shoppers';
import { ann } from '../../../dev/services/people';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { fetchStoreSelectorInitialValue } from './onlineSelection';

const at = (destinationValue: string): Destination => ({
  destinationType: /^\d/.test(destinationValue) ? 'POSTAL_CODE' : 'ADDRESS_ID',
  destinationValue,
});

type Situation = {
  isMember?: boolean;
  /** The brand of the local market for which the app was opened. */
  market?: string;
  destination?: Destination;
  previous?: OnlineShoppingSelectionState;
  isInStore?: boolean;
  isServiceDown?: boolean;
};

async function prepare({
  isMember = true,
  market,
  destination = at('home'),
  previous,
  ...rest
}: Situation): Promise<TestApp> {
  const app = await createTestApp({
    flags: { isSolvoUserSelector: isMember },
    host: { permissions: { location: false, notifications: false } },
  });
  const shopper = app.world.shoppers[ann.customerId];
  if (shopper) shopper.destination = destination;
  if (market) {
    const query = new Map([['clmBrandId', market]]);
    app.store.dispatch(appLoad(() => undefined, 'active', { url: '', query }));
  }
  if (previous) app.store.dispatch(setOnlineShoppingSelection(previous));
  const store = Object.values(app.world.places)[0];
  if (rest.isInStore && store) app.store.dispatch(setStoreForInStoreViewSuccess(store as never, 1));
  if (rest.isServiceDown) app.setConditions('get-address-selections', { rejection: { status: 500, headers: {} } }, 9);
  return app;
}

function chosen(app: TestApp): string {
  const { brandId = '', role = '', deliveryAddress, pickupStore, ...flags } = app.state().onlineShoppingSelection;
  const brand = { [GVM_BRAND_ID]: 'greyvale', [BRIZO_BRAND_ID]: 'brizo' }[brandId];
  const place = role === 'Delivery' ? deliveryAddress?.id : pickupStore?.id;
  const isStale = flags.fetchOrbelDestinationFailed ? 'stale' : '';
  return [brand, role, place, isStale, app.state().store.savedPostalCode].filter(Boolean).join(' ');
}

const address = (id: string, unselectable = false) => ({ id, unselectable }) as OrbelAddress;
const delivery = { brandId: GVM_BRAND_ID, role: 'Delivery', deliveryAddress: address('home') } as const;
const unserved = { ...delivery, deliveryAddress: address('cabin', true) };
const inStore = { brandId: GVM_BRAND_ID, role: 'InStore' } as const;

test.each<[string, Situation, string]>([
  ['clears online shopping for non-members', { isMember: false, previous: delivery }, ''],
  [
    "keeps a local market's brand for non-members",
    { isMember: false, previous: delivery, market: BRIZO_BRAND_ID },
    'brizo',
  ],
  [
    'keeps the brand while a store is selected',
    { isMember: false, previous: inStore, isInStore: true },
    'greyvale InStore',
  ],
  ['keeps an address while a store is selected', { previous: delivery, isInStore: true }, 'greyvale Delivery home'],
  ['clears an unserved address while a store is selected', { previous: unserved, isInStore: true }, ''],

  ["uses the customer's address at the marketplace", {}, 'greyvale Delivery home'],
  ['chooses nothing if the first brand does not serve the address', { destination: at('cabin') }, ''],
  ['uses a pickup store with its brand', { destination: at('pickup-3') }, 'brizo Pickup pickup-3'],
  ['uses a postal code', { destination: at('53703') }, 'greyvale Pickup 53703'],
  [
    'keeps the choice if the marketplace has no location',
    { destination: { destinationType: 'COUNTRY_CODE', destinationValue: 'US' }, previous: delivery },
    'greyvale Delivery home',
  ],
  [
    'follows a change of address',
    { destination: at('sams-place'), previous: delivery },
    'greyvale Delivery sams-place',
  ],
  [
    'clears the choice if the new address cannot be read',
    { destination: at('sams-place'), previous: delivery, isServiceDown: true },
    '',
  ],

  [
    'uses an address in a local market whose brand delivers there',
    { market: BRIZO_BRAND_ID, destination: at('cabin') },
    'brizo Delivery cabin',
  ],
  [
    'keeps only the brand of a local market that does not deliver there',
    { market: GVM_BRAND_ID, destination: at('cabin') },
    'greyvale',
  ],
  [
    "keeps only the local market's brand at another brand's pickup store",
    { market: GVM_BRAND_ID, destination: at('pickup-3') },
    'greyvale',
  ],
  [
    'uses a postal code in a local market',
    { market: BRIZO_BRAND_ID, destination: at('53703') },
    'brizo Pickup stale 53703',
  ],
  [
    'marks the choice in a local market as stale if the new address cannot be read',
    { market: GVM_BRAND_ID, destination: at('cabin'), previous: delivery, isServiceDown: true },
    'greyvale Delivery home stale',
  ],
])('the automatic choice %s', async (_, situation, expected) => {
  const app = await prepare(situation);
  await app.do(fetchStoreSelectorInitialValue());
  expect(chosen(app)).toBe(expected);
});

test('the automatic choice keeps an address if the host cannot say who is a member', async () => {
  const app = await prepare({ isMember: false, previous: delivery });
  featureStore().setUserInfo(undefined);
  await app.do(fetchStoreSelectorInitialValue());
  expect(chosen(app)).toBe('greyvale Delivery home');
});

test('sends one request if the location is unchanged', async () => {
  const app = await prepare({ previous: delivery });
  app.clearRequests();
  await app.do(fetchStoreSelectorInitialValue());
  const paths = app.requests.filter(({ path }) => path.startsWith('/gp/')).map(({ path }) => path);
  expect(paths).toEqual(['/gp/orbel/get-location-label.html']);
});

test.each([
  ['during the automatic choice', { isEarlier: false }],
  ['during the automatic choice, which then fails', { isEarlier: false, isServiceDown: true }],
  ['just before the automatic choice', { isEarlier: true }],
])('keeps a place that the customer chooses %s', async (_, { isEarlier, ...situation }) => {
  const app = await prepare(situation);
  // The service returns the old location, and receives the new one later.
  app.setConditions('get-location-label', { responseDelayMs: 2500 });
  app.setConditions('address-change', { requestDelayMs: 1500 });
  const choice = { brandId: BRIZO_BRAND_ID, role: 'Delivery', Delivery: address('cabin') } as const;
  const tapPlace = async () => {
    app.services.storeSelectors.app().send({ type: 'place', choice });
    await app.time.pass(500);
  };
  if (isEarlier) await tapPlace();
  const automatic = app.do(fetchStoreSelectorInitialValue());
  if (!isEarlier) await tapPlace();
  await automatic;
  expect(chosen(app)).toBe('brizo Delivery cabin');
});

test('a store that a link selects during the automatic choice takes precedence over a postal code', async () => {
  const app = await prepare({ destination: at('53703') });
  await app.do(fetchStoresList(false));
  const [store] = app.state().store.storeList ?? [];
  if (!store) throw new Error('There are no stores');
  app.setConditions('get-location-label', { requestDelayMs: 2000 });
  const automatic = app.do(fetchStoreSelectorInitialValue());
  await app.do(setStoreForInStoreView(store, 'DeepLink'));
  await automatic;
  expect(selectedStoreSelector(app.state())).toEqual(store);
});
