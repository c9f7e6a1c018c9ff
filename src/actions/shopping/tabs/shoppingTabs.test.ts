import { expect, test } from 'vitest';
import { onUserSignedIn } from '~/actions/signIn/customer';
import { appLoad } from '~/state/appState';
import { KETTERBY_BRAND_ID } from '~/state/shopping/brands';
import {
  type OnlineShoppingSelectionState,
  setOnlineShoppingSelection,
} from '~/state/shopping/onlineShoppingSelection';
import type { OrbelAddress, OrbelStore } from '~/state/shopping/places';
import { initialStoreSelectionState, setStoreForInStore, setStoreSelection } from '~/state/shopping/storeSelections';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';
import type { Destination } from '../../../../dev/services/marketplace/shoppers';
import { ann } from '../../../../dev/services/people';
import { changeCustomerSilently } from '../../../../dev/testing/mainPage';
import { createTestApp, type TestApp } from '../../../../dev/testing/testApp';
import { getShoppingTab } from './getShoppingTab';
import { handleOrderPageMessage } from './orderPageMessages';

const names: Record<string, string> = {
  [GVM_BRAND_ID]: 'greyvale',
  [BRIZO_BRAND_ID]: 'brizo',
  [KETTERBY_BRAND_ID]: 'ketterby',
};

/** Each tab with the way to shop there, and the place. */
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
  /** With which the app was opened. */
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

/** What the customer has chosen in the chain's tab, and for the app as long as there were no tabs. */
const own = (choice: { pickupStore?: OrbelStore; deliveryAddress?: OrbelAddress }) => (app: TestApp) => {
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
  ['members can shop in all ways', {}, everywhere],
  ['others in stores', { isMember: false }, inStores],
  [
    'where a brand does not deliver, its store is left',
    { destination: at('cabin') },
    ['greyvale InStore Harborside', 'brizo Delivery cabin'],
  ],
  [
    'who fetches their order at one brand has that of another brought to them',
    { destination: at('pickup-4') },
    ['greyvale Delivery home', 'brizo Delivery home', 'ketterby Pickup pickup-4'],
  ],
  [
    'near a postal code there are stores, and one brand without a place to begin with',
    { destination: at('53703') },
    ['greyvale InStore Harborside', 'brizo InStore State Street', 'ketterby'],
  ],
  ['nobody shops nowhere', { destination: { destinationType: 'COUNTRY_CODE', destinationValue: 'US' } }, []],
  ['who came for one brand sees that one', { market: BRIZO_BRAND_ID }, ['brizo Delivery home']],

  [
    'an own choice stays',
    { before: own({ pickupStore: pickup('pickup-2') }) },
    ['greyvale Pickup pickup-2', ...everywhere.slice(1)],
  ],
  [
    'also of a store',
    { before: selectTabStore('place-10106'), isMember: false },
    ['greyvale InStore Fairgrounds', ...inStores.slice(1)],
  ],
  ['but not of a place that is gone', { before: own({ pickupStore: pickup('closed') }) }, everywhere],
  ['nor without a membership', { before: own({ deliveryAddress: address('home') }), isMember: false }, inStores],
  [
    'the place that the app had before there were tabs is the first, where the brand serves it',
    { before: selectInApp({ brandId: BRIZO_BRAND_ID, role: 'Delivery', deliveryAddress: address('cabin') }) },
    ['greyvale Delivery home', 'brizo Delivery cabin', 'ketterby Delivery home'],
  ],
  [
    'and a store only for its own brand',
    { before: selectInApp({ role: 'Pickup', pickupStore: pickup('pickup-3', BRIZO_BRAND_ID) }) },
    ['greyvale Delivery home', 'brizo Pickup pickup-3', 'ketterby Delivery home'],
  ],
])('with what the tabs begin: %s', async (_, situation, expected) => {
  expect(tabsOf(await startAppWithTabs(situation))).toEqual(expected);
});

test("Ann's places are not for Sam, who signs in while they are read", async () => {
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

test('what is chosen in a tab while the tabs are built anew counts for more', async () => {
  const app = await startAppWithTabs({ before: own({ pickupStore: pickup('pickup-2') }) });
  app.world.pickupPoints = {};
  app.setConditions('get-address-selections', { responseDelayMs: 2000 }, 9);
  const building = app.do(getShoppingTab());
  const choice = { brandId: GVM_BRAND_ID, role: 'Delivery', Delivery: address('sams-place') } as const;
  app.services.storeSelectors.tab(GVM_BRAND_ID).send({ type: 'place', choice });
  await building;
  expect(tabsOf(app)[0]).toBe('greyvale Delivery sams-place');
  expect(app.state().onlineShoppingRoot.cachedOrbel.locationId).toBe('sams-place');
});

const SITE = 'https://www.corvane.example';
const page = `${SITE}/rodidireraz/sp/omgHome?role=delivery`;
const deals = { type: 'redirectToUrl', url: 'https://www.corvane.example/deals?of=bread%26milk' };

test.each<[string, unknown, string | undefined, string?]>([
  ['the cart of a brand', { type: 'redirectToCartPage', brandId: 'B1' }, `${SITE}/cart/localmarket?clmBrandId=B1`],
  ['of no brand', { type: 'redirectToCartPage', brandId: 1 }, undefined],
  ['a page', deals, deals.url],
  ['no page, but a script', { ...deals, url: 'javascript:alert(1)' }, undefined],
  ['a page to which the first one has led asks', deals, undefined, 'https://www.corvane.example.evil.example/'],
  ['something else', ['redirectToUrl'], undefined],
])('where the order page leads: %s', async (_, message, expected, senderUrl = page) => {
  const app = await createTestApp();
  const text = encodeURIComponent(JSON.stringify(message));
  for (const sent of [text, encodeURIComponent(text)]) await app.do(handleOrderPageMessage(sent, senderUrl, SITE));
  const opened = app.calls('APP_NAV').map(({ args: [address] }) => address);
  expect(opened).toEqual(expected === undefined ? [] : [expected, expected]);
});
