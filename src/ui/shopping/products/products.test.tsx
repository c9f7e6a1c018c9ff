import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { ProductRecommendation } from '~/actions/shopping/recommendationsService';
import { HOSTS } from '~/sdk/services/hosts';
import type { OrbelAddress } from '~/state/shopping/places';
import { updateLastUsedShoppingTab } from '~/state/shopping/shoppingTabs';
import { setStoreSelection } from '~/state/shopping/storeSelections';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';
import { ann } from '../../../../dev/services/people';
import { recordAnnouncements } from '../../../../dev/testing/announcements';
import { showPageWithTabs } from '../../../../dev/testing/shoppingTabs';
import type { TestApp } from '../../../../dev/testing/testApp';
import { CsinCard } from './CsinCard';

/** Shows a member's list. The last used shopping tab is set to delivery to `addressId`. */
async function showListWithTabs(brandId: string, addressId: string, prepare = (_app: TestApp) => {}) {
  const app = await showPageWithTabs('tabs', ['Coffee'], (started) => {
    const deliveryAddress = { id: addressId, city: 'MADISON', zipCode: '53704' } as OrbelAddress;
    started.store.dispatch(setStoreSelection({ brandId, shoppingMode: 'Delivery', deliveryAddress }));
    started.store.dispatch(updateLastUsedShoppingTab(brandId));
    prepare(started);
  });
  return {
    ...app,
    async openMenu(name = 'Coffee') {
      fireEvent.click(screen.getByTestId(`${name}_item_menu`));
      await app.pass(1_000);
    },
    async add(index: number) {
      fireEvent.click(screen.getByTestId(`SHOP_THE_KEYWORD_ATC_BUTTON_${index}`));
      await app.pass(7_000);
    },
    requestsTo: (route: string) => app.requests.filter(({ path }) => path.endsWith(route)),
  };
}

test("loads products when an item's menu opens, and again when the device comes back online", async () => {
  const app = await showListWithTabs(GVM_BRAND_ID, 'sams-place');
  await app.openMenu();
  screen.getByText(/^Ground coffee, medium roast/);
  expect(app.sent('getProductRecommendations')).toEqual([
    { keyword: 'encrypted:Coffee', addressId: 'sams-place', brandId: GVM_BRAND_ID, role: 'delivery' },
  ]);
  expect(app.requestsTo('address-change.html').map(({ query }) => query.addressId)).toEqual(['sams-place']);

  fireEvent.click(screen.getByTestId('bottom_sheet_cancel_button'));
  await app.pass(1_000);
  await act(() => app.connect(false));
  await app.openMenu();
  screen.getByText('No internet connection. Please try again later.');
  await act(() => app.connect(true));
  await app.pass(1_000);
  screen.getByText(/^Ground coffee, medium roast/);
});

test('loads products for a new item as soon as the service has confirmed it', async () => {
  const app = await showListWithTabs(GVM_BRAND_ID, 'home');
  app.setConditions('addlistitem', { requestDelayMs: 3_000 });
  fireEvent.click(screen.getByTestId('add_item'));
  const entry = screen.getByTestId('edit_add_item');
  fireEvent.change(entry, { target: { value: 'Milk' } });
  fireEvent.keyDown(entry, { key: 'Enter' });
  await app.pass(10);
  await app.openMenu('Milk');
  expect(app.requestsTo('getProductRecommendations')).toEqual([]);
  await app.pass(5_000);
  screen.getByText(/^Whole milk/);
});

test("keeps the customer's new address if the brand of the last used tab doesn't deliver there", async () => {
  const app = await showListWithTabs(BRIZO_BRAND_ID, 'old-flat', ({ world }) => {
    const shopper = world.shoppers[ann.customerId];
    for (const address of shopper?.addresses ?? []) address.servedBy = [GVM_BRAND_ID];
    world.places = {};
    world.pickupPoints = {};
  });
  await app.openMenu();
  expect(app.requestsTo('address-change.html')).toEqual([]);
  screen.getByText(/^No results for/);
});

test('shows and reads out the amount in the cart, and records each added product', async () => {
  const app = await showListWithTabs(GVM_BRAND_ID, 'home');
  const announcements = recordAnnouncements();
  await app.openMenu();
  await app.add(1);
  await app.add(1);
  expect(screen.getByTestId('SHOP_THE_KEYWORD_CSIN_CARD_1').textContent).toMatch(/^2/);
  expect(screen.getByTestId('SHOP_THE_KEYWORD_CSIN_CARD_0').textContent).not.toMatch(/^\d/);
  const recorded = app
    .sent('logbiaddtocart')
    .map((body) => Object(body).biRecommendationsEvent.productRecommendations[0]);
  expect(recorded).toMatchObject([{ positionIndex: 1, price: '$6.25' }, { positionIndex: 1 }]);

  app.setConditions('addtobrizocart', { responseDelayMs: 2_000 });
  fireEvent.click(screen.getByTestId('SHOP_THE_KEYWORD_ATC_BUTTON_1'));
  fireEvent.click(screen.getByTestId('bottom_sheet_cancel_button'));
  await app.pass(5_000);
  expect(announcements).toEqual(['Quantity: 1', 'Quantity: 2']);
});

const rejection = (body: object) => ({ rejection: { status: 400, headers: {}, body: JSON.stringify(body) } });
const errorInformation = { errorType: 'SOLD_OUT', errorTitle: 'Sold out', errorMessage: 'None left.' };
const clientResponseModel = { items: [] };

test.each<[string, Parameters<TestApp['setConditions']>[1], readonly string[]]>([
  [
    'with an explanation',
    rejection({ addSuccessful: false, clientResponseModel, errorInformation }),
    ['None left.', 'OK'],
  ],
  [
    'with a way to solve it',
    rejection({
      addSuccessful: false,
      clientResponseModel,
      errorInformation: { ...errorInformation, resolutionText: 'Find another', resolutionUrl: '/s?k=coffee' },
    }),
    ['None left.', 'Cancel', 'Find another'],
  ],
  [
    'with a way to solve it on another site',
    rejection({
      addSuccessful: false,
      clientResponseModel,
      errorInformation: { ...errorInformation, resolutionText: 'Find another', resolutionUrl: '@evil.example/' },
    }),
    ['None left.', 'Find another'],
  ],
  [
    'without an explanation',
    rejection({ addSuccessful: false, clientResponseModel }),
    [/^An error has occurred/.source, 'OK'],
  ],
  ['because the request was lost', { isRequestLost: true }, [/^An error has occurred/.source, 'OK']],
])('the cart rejects a product %s', async (_, conditions, expected) => {
  const app = await showListWithTabs(GVM_BRAND_ID, 'home');
  await app.openMenu();
  app.setConditions('addtobrizocart', conditions, 2);
  await app.add(0);
  for (const text of expected) screen.getByText(new RegExp(text));
  fireEvent.click(screen.getByText(expected.at(-1) ?? ''));
  await app.pass(1_000);
  expect(screen.queryByTestId('SHOP_THE_KEYWORD_POPOVER')).toBeNull();
  expect(app.calls('APP_NAV').map(({ args }) => args[0])).toEqual(
    expected.length < 3
      ? []
      : [`${HOSTS.US.production}/s?k=coffee&sourceUrl=%2Fgp%2Fnorra-shopping-list%3FclmBrandId%3D${GVM_BRAND_ID}`],
  );
  expect(app.sent('logbiaddtocart')).toEqual([]);
});

test.each([
  ['17%', ['17% OFF']],
  ['0%', []],
  ['-50%', []],
  [undefined, []],
])('a product with a discount of %s shows %j', (discountPercentOff, expected) => {
  const product = { title: 'Milk', buyingPrice: '$2.00', regularPrice: '$2.00', discountPercentOff };
  render(
    <CsinCard product={product as ProductRecommendation} amountInCart={0} testID="card">
      {null}
    </CsinCard>,
  );
  expect(screen.queryAllByText(/OFF/).map(({ textContent }) => textContent)).toEqual(expected);
});
