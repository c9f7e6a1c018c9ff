import { expect, test } from 'vitest';
import { onUserSignedIn } from '~/actions/signIn/customer';
import { featureStore } from '~/core/features/current';
import { appLoad } from '~/state/appState';
import { KETTERBY_BRAND_ID } from '~/state/shopping/brands';
import {
  type OnlineShoppingSelectionState,
  setOnlineShoppingSelection,
} from '~/state/shopping/onlineShoppingSelection';
import type { OrbelAddress, OrbelStore } from '~/state/shopping/places';
import { initialStoreSelectionState, setStoreForInStore, setStoreSelection } from '~/state/shopping/storeSelections';
import type { Choice, StoreSelectorEvent } from '~/state/shopping/storeSelector/selector';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';
import { json } from '../../../../dev/services/http';
import type { Destination } from '../../../../dev/services/marketplace/shoppers';
import { ann } from '../../../../dev/services/people';
import { changeCustomerSilently } from '../../../../dev/testing/mainPage';
import { createTestApp, type TestApp } from '../../../../dev/testing/testApp';
import { getShoppingTab } from './getShoppingTab';
import { openShoppingTab } from './openShoppingTab';
import { handleOrderPageMessage } from './orderPageMessages';

const names: Record<string, string> = {
  [GVM_BRAND_ID]: 'greyvale',
  [BRIZO_BRAND_ID]: 'brizo',
  [KETTERBY_BRAND_ID]: 'ketterby',
};

/** Each tab's brand, shopping mode and place. */
function tabsOf(app: TestApp): string[] {
  const { uiState, onlineShoppingRoot } = app.state();
  return uiState.tabViewState.tabs.map(({ initialProps }) => {
    const brandId = initialProps?.tabId ?? '';
    const choice = onlineShoppingRoot.storeSelections[brandId];
    const store = choice?.inStoreState?.ingresses.at(-1)?.store;
    const place = { InStore: store?.name, Delivery: choice?.deliveryAddress?.id, Pickup: choice?.pickupStore?.id };
    return [names[brandId], choice?.shoppingMode, choice && place[choice.shoppingMode]].filter(Boolean).join(' ');
  });
}

type Situation = {
  isMember?: boolean;
  destination?: Destination;
  /** The brand of the local market for which the app was opened. */
  market?: string;
  before?: (app: TestApp) => void;
};

async function startAppWithTabs({ isMember = true, destination, market, before }: Situation): Promise<TestApp> {
  const app = await createTestApp({ flags: { isSolvoUserSelector: isMember } });
  const shopper = app.world.shoppers[ann.customerId];
  if (shopper && destination) shopper.destination = destination;
  if (market) app.store.dispatch(appLoad(() => {}, 'active', { url: '', query: new Map([['clmBrandId', market]]) }));
  before?.(app);
  await app.do(getShoppingTab());
  return app;
}

const at = (destinationValue: string): Destination => ({
  destinationType: /^\d/.test(destinationValue) ? 'POSTAL_CODE' : 'ADDRESS_ID',
  destinationValue,
});
const address = (id: string) => ({ id }) as OrbelAddress;
const pickup = (id: string, brandId: string = GVM_BRAND_ID) => ({ id, brandId }) as OrbelStore;

/** The customer's earlier choice in the first tab, or in the app before it had tabs. */
const selectInTab = (choice: { pickupStore?: OrbelStore; deliveryAddress?: OrbelAddress }) => (app: TestApp) => {
  const shoppingMode = choice.pickupStore ? 'Pickup' : 'Delivery';
  app.store.dispatch(setStoreSelection({ brandId: GVM_BRAND_ID, shoppingMode, ...choice }));
};
const selectTabStore = (placeId: string) => (app: TestApp) =>
  app.store.dispatch(setStoreForInStore(GVM_BRAND_ID, app.world.places[placeId] as never, 'Manual', 1));
const selectInApp = (selection: OnlineShoppingSelectionState) => (app: TestApp) =>
  app.store.dispatch(setOnlineShoppingSelection(selection));

const everywhere = ['greyvale Delivery home', 'brizo Delivery home', 'ketterby Delivery home'];
const inStores = ['greyvale InStore Orchard Hill', 'brizo InStore State Street'];

test.each<[string, Situation, readonly string[]]>([
  ['offer all shopping modes to members', {}, everywhere],
  ['offer only stores to non-members', { isMember: false }, inStores],
  [
    'fall back to a store if the brand does not deliver to the address',
    { destination: at('cabin') },
    ['greyvale InStore Harborside', 'brizo Delivery cabin'],
  ],
  [
    "deliver from the other brands if the customer is at one brand's pickup store",
    { destination: at('pickup-4') },
    ['greyvale Delivery home', 'brizo Delivery home', 'ketterby Pickup pickup-4'],
  ],
  [
    'select stores near a postal code, and nothing for a brand without any',
    { destination: at('53703') },
    ['greyvale InStore Harborside', 'brizo InStore State Street', 'ketterby'],
  ],
  ['are missing without a location', { destination: { destinationType: 'COUNTRY_CODE', destinationValue: 'US' } }, []],
  ['show only the main brand for which the app was opened', { market: BRIZO_BRAND_ID }, ['brizo Delivery home']],

  [
    "keep the customer's own choice",
    { before: selectInTab({ pickupStore: pickup('pickup-2') }) },
    ['greyvale Pickup pickup-2', ...everywhere.slice(1)],
  ],
  [
    "keep the customer's own store",
    { before: selectTabStore('place-10106'), isMember: false },
    ['greyvale InStore Fairgrounds', ...inStores.slice(1)],
  ],
  ['drop a pickup store that no longer exists', { before: selectInTab({ pickupStore: pickup('closed') }) }, everywhere],
  [
    'drop a delivery address for non-members',
    { before: selectInTab({ deliveryAddress: address('home') }), isMember: false },
    inStores,
  ],
  [
    "start with the app's earlier address if the brand serves it",
    { before: selectInApp({ brandId: BRIZO_BRAND_ID, role: 'Delivery', deliveryAddress: address('cabin') }) },
    ['greyvale Delivery home', 'brizo Delivery cabin', 'ketterby Delivery home'],
  ],
  [
    "start with the app's earlier pickup store only for its own brand",
    { before: selectInApp({ role: 'Pickup', pickupStore: pickup('pickup-3', BRIZO_BRAND_ID) }) },
    ['greyvale Delivery home', 'brizo Pickup pickup-3', 'ketterby Delivery home'],
  ],
])('new tabs %s', async (_, situation, expected) => {
  expect(tabsOf(await startAppWithTabs(situation))).toEqual(expected);
});

test.each([undefined, null])('shopping tabs keep an address if the user info is %s', async (userInfo) => {
  const app = await startAppWithTabs({
    isMember: false,
    before(app) {
      selectInTab({ deliveryAddress: address('sams-place') })(app);
      featureStore().setUserInfo(userInfo as undefined);
    },
  });
  expect(tabsOf(app)[0]).toBe('greyvale Delivery sams-place');
});

test('builds no tabs from the places of a previous customer', async () => {
  const app = await startAppWithTabs({});
  app.setConditions('get-address-selections', { responseDelayMs: 2000 }, 9);
  const building = app.do(getShoppingTab());
  await app.time.pass(500);
  changeCustomerSilently(app, 'sam');
  await app.do(onUserSignedIn());
  await building;
  expect(tabsOf(app)).toEqual([]);
  expect(app.state().onlineShoppingRoot).toEqual({ cachedOrbel: {}, storeSelections: initialStoreSelectionState });
});

test('keeps a choice that is made in a tab while the tabs are rebuilt', async () => {
  const app = await startAppWithTabs({ before: selectInTab({ pickupStore: pickup('pickup-2') }) });
  app.world.pickupPoints = {};
  app.setConditions('get-address-selections', { responseDelayMs: 2000 }, 9);
  const building = app.do(getShoppingTab());
  const choice = { brandId: GVM_BRAND_ID, role: 'Delivery', Delivery: address('sams-place') } as const;
  app.services.storeSelectors.tab(GVM_BRAND_ID).send({ type: 'place', choice });
  await building;
  expect(tabsOf(app)[0]).toBe('greyvale Delivery sams-place');
  expect(app.state().onlineShoppingRoot.cachedOrbel.locationId).toBe('sams-place');
});

test("keeps a tab's pickup store although another tab has moved the customer away from it", async () => {
  const app = await startAppWithTabs({});
  const select = (brandId: string, choice: Choice) =>
    app.services.storeSelectors.tab(brandId).send({ type: 'place', choice: { brandId, ...choice } });
  select(GVM_BRAND_ID, { role: 'Pickup', Pickup: pickup('pickup-2') });
  await app.time.pass(1000);
  select(BRIZO_BRAND_ID, { role: 'Delivery', Delivery: address('sams-place') });
  await app.time.pass(1000);
  await app.do(getShoppingTab());
  expect(tabsOf(app)).toEqual(['greyvale Pickup pickup-2', 'brizo Delivery sams-place', everywhere[2]]);
});

const sentLocations = (app: TestApp) =>
  app.requests.flatMap(({ path, query }) =>
    path.includes('address-change') ? [query.addressId ?? query.zipCode] : [],
  );

test.each<[string, StoreSelectorEvent]>([
  ['an address', { type: 'place', choice: { role: 'Delivery', Delivery: address('cabin') } }],
  ['a postal code', { type: 'postalCode', postalCode: '53711' }],
])('a tab takes the customer back to its own location if another tab is still moving them to %s', async (_, event) => {
  const app = await startAppWithTabs({});
  app.setConditions('address-change', { requestDelayMs: 2000 });
  app.services.storeSelectors.tab(BRIZO_BRAND_ID).send(event);
  await app.time.pass(500);
  app.store.dispatch(openShoppingTab(GVM_BRAND_ID));
  await app.time.pass(5000);
  expect(app.world.shoppers[ann.customerId]?.destination.destinationValue).toBe('home');
});

test('a tab reopened while it is moving the customer does not take them back', async () => {
  const app = await startAppWithTabs({});
  app.setConditions('address-change', { requestDelayMs: 2000 });
  const choice = { brandId: GVM_BRAND_ID, role: 'Pickup', Pickup: pickup('pickup-2') } as const;
  app.services.storeSelectors.tab(GVM_BRAND_ID).send({ type: 'place', choice });
  await app.time.pass(500);
  await app.do(openShoppingTab(GVM_BRAND_ID));
  await app.time.pass(5000);
  expect([tabsOf(app)[0], sentLocations(app)]).toEqual(['greyvale Pickup pickup-2', ['pickup-2']]);
});

test('rebuilt tabs know the location to which the customer was still being moved', async () => {
  const app = await startAppWithTabs({ before: selectInTab({ pickupStore: pickup('pickup-2') }) });
  app.setConditions('address-change', { requestDelayMs: 2000 });
  app.store.dispatch(openShoppingTab(GVM_BRAND_ID));
  await app.do(getShoppingTab());
  await app.do(openShoppingTab(BRIZO_BRAND_ID));
  expect(sentLocations(app)).toEqual(['pickup-2', 'home']);
});

test('a reopened tab sends its location again only if the service has rejected it', async () => {
  const app = await startAppWithTabs({ before: selectInTab({ pickupStore: pickup('pickup-2') }) });
  app.setConditions('address-change', { rejection: json({}, 500) });
  for (let opening = 0; opening < 3; opening++) await app.do(openShoppingTab(GVM_BRAND_ID));
  expect(sentLocations(app)).toEqual(['pickup-2', 'pickup-2']);
});

const SITE = 'https://www.corvane.example';
const page = `${SITE}/rodidireraz/sp/omgHome?role=delivery`;
const deals = { type: 'redirectToUrl', url: 'https://www.corvane.example/deals?of=bread%26milk' };

test.each<[string, unknown, string | undefined, string?]>([
  [
    'opens the cart of a brand',
    { type: 'redirectToCartPage', brandId: 'B1' },
    `${SITE}/cart/localmarket?clmBrandId=B1`,
  ],
  ['opens no cart without a brand', { type: 'redirectToCartPage', brandId: 1 }, undefined],
  ['opens a page', deals, deals.url],
  ['runs no script', { ...deals, url: 'javascript:alert(1)' }, undefined],
  ['opens a page on Android, which reports only the origin', deals, deals.url, SITE],
  ['opens a page from another subdomain', deals, deals.url, 'https://fresh.corvane.example/order'],
  ['ignores other sites', deals, undefined, 'https://www.corvane.example.evil.example/'],
  ['ignores other messages', ['redirectToUrl'], undefined],
])('a message from the order page %s', async (_, message, expected, senderUrl = page) => {
  const app = await createTestApp();
  const encoded = encodeURIComponent(JSON.stringify(message));
  for (const sent of [encoded, encodeURIComponent(encoded)])
    await app.do(handleOrderPageMessage(sent, senderUrl, SITE));
  const opened = app.calls('APP_NAV').map(({ args: [address] }) => address);
  expect(opened).toEqual(expected === undefined ? [] : [expected, expected]);
});
