import { act, fireEvent, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { appLoad } from '~/state/appState';
import { parseUrl } from '~/state/deeplinks/parseUrl';
import { presets } from '../../../dev/host/presets';
import { showScreen } from '../../../dev/testing/showScreen';
import { createTestApp } from '../../../dev/testing/testApp';

type Flags = NonNullable<Parameters<typeof createTestApp>[0]>['flags'];

async function showShoppingPage({
  isMember = true,
  flags = {},
  url = '',
}: {
  isMember?: boolean;
  flags?: Flags;
  url?: string;
} = {}) {
  const { settings: host } = presets[isMember ? 'shopping' : 'shoppingInStore'];
  const app = await createTestApp({
    items: ['Milk'],
    host,
    flags: { ...host.flags, isSolvoUserSelector: isMember, ...flags },
  });
  if (url) app.store.dispatch(appLoad(() => undefined, 'active', parseUrl(url)));
  const { pass, leave } = showScreen(app);
  await pass(1_000);
  return { ...app, pass, leave };
}

const press = (element: HTMLElement) => act(async () => fireEvent.click(element));
const button = (name: string | RegExp) => screen.getByRole('button', { name });
const cards = () =>
  within(screen.getByRole('dialog'))
    .getAllByRole('button')
    .map((card) => card.getAttribute('aria-label') ?? '')
    .flatMap((label) => label.match(/^.*(?=\.\s+\d+ of \d+)/) ?? []);

test('a member chooses brand, shopping mode and address, and opens the order page', async () => {
  const app = await showShoppingPage();
  screen.getByText('Change to pickup or in-store view >');
  await press(button(/^Change to pickup/));
  await app.pass(1_000);
  await press(button(/^Brizo/));
  // The delivery brand's in-store mode is switched off.
  expect(cards().map((label) => label.split('.')[0])).toEqual(['Greyvale', 'Brizo', 'Ketterby', 'Delivery', 'Pickup']);
  await press(button(/^Delivery/));
  expect(screen.queryByRole('button', { name: /^Confirm/ })).toBeNull();
  await press(button(/^Cabin. 9 Pine Track Lodi WI 53555/));
  await app.pass(1_000);
  button(/^Cabin.*3 of 3\. Selected$/);
  await press(button('Confirm. Button. Opens a new page. Double tap to confirm'));
  await app.pass(1_000);
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(screen.getByText(/Corvane Brizo to Cabin/).textContent).toBe('Delivery Corvane Brizo to Cabin');
  const address = String(app.calls('APP_NAV').at(-1)?.args[0]);
  expect(address).toContain('/rodidireraz/sp/omgHome?addressId=cabin&brandId=BRANDBRIZO000002&');
  expect(address).toMatch(/&listOfListIds=[^&]+&role=delivery$/);
});

test('two quick taps open one order page, and a later tap another one', async () => {
  const app = await showShoppingPage();
  for (let tap = 0; tap < 2; tap++) await press(button(/^Shop your list/));
  await app.pass(1_000);
  expect(app.calls('APP_NAV')).toHaveLength(1);
  await press(button(/^Shop your list/));
  await app.pass(1_000);
  expect(app.calls('APP_NAV')).toHaveLength(2);
});

test('other customers can only choose the in-store mode, for the brands that support it', async () => {
  const app = await showShoppingPage({ isMember: false });
  await press(button(/^Shop your list/));
  await app.pass(1_000);
  expect(cards().map((label) => label.split('.')[0])).toEqual(['Greyvale', 'Ketterby']);
  await press(button(/^Greyvale/));
  await press(button(/^In-Store/));
  await press(button(/^Harborside/));
  await app.pass(1_000);
  await press(button('Confirm. Button. Double tap to activate'));
  await app.pass(1_000);
  expect(screen.getByText(/Greyvale Harborside/).textContent).toBe('In-Store Greyvale Harborside');
  expect(app.calls('APP_NAV')).toEqual([]);
});

test('offers a refresh while offline', async () => {
  const app = await showShoppingPage();
  await act(() => app.connect(false));
  await press(button(/^Change to pickup/));
  await app.pass(1_000);
  screen.getByText('Poor connection, please try again.');
  await act(() => app.connect(true));
  await press(button('Refresh'));
  await app.pass(1_000);
  button(/^Home/);
});

test("shows below the stores why the chosen one can't be loaded", async () => {
  const app = await showShoppingPage();
  await press(button(/^Change to pickup/));
  await app.pass(1_000);
  app.setConditions('getlistitems', { rejection: { status: 500, headers: {} } }, 9);
  await press(button(/^In-Store/));
  await press(button(/^Harborside/));
  await app.pass(1_000);
  screen.getByText(/^Unable to load in-store view/);
  await press(button(/^Delivery/));
  expect(screen.queryByText(/^Unable to load/)).toBeNull();
});

test('names the postal code that has no stores', async () => {
  const app = await showShoppingPage();
  await press(button(/^Change to pickup/));
  await app.pass(1_000);
  await press(button(/^Pickup/));
  await press(button(/^Search for US zip code/));
  const field = screen.getByPlaceholderText('Enter a US zip code');
  fireEvent.change(field, { target: { value: '9021' } });
  expect(screen.queryByRole('button', { name: /^Submit/ })).toBeNull();
  fireEvent.change(field, { target: { value: '90210' } });
  await press(button(/^Submit/));
  await app.pass(1_000);
  screen.getByText('No locations found at 90210.');
  screen.getByText('Search result for 90210.');
});

test('the second variant of the bar leaves the store before it offers other shopping modes', async () => {
  const flags = { isStatusAwareStoreSelectorV1Enabled: false, isStatusAwareStoreSelectorV2Enabled: true };
  const app = await showShoppingPage({ flags });
  await press(button(/^Change to pickup/));
  await app.pass(1_000);
  await press(button(/^Greyvale/));
  await press(button(/^In-Store/));
  await press(button(/^Harborside/));
  await app.pass(1_000);
  await press(button(/^Confirm/));
  await app.pass(1_000);
  await press(button('Go back to shopping options. Button'));
  screen.getByText('A smarter way to check off your list.');
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('a deep link opens the store selector once, not again with each return to the list', async () => {
  const url = 'app://list?openStoreSelector=true';
  const app = await showShoppingPage({ url });
  await press(screen.getByTestId('bottom_sheet_cancel_button'));
  await app.pass(1_000);
  app.leave();
  app.store.dispatch(appLoad(() => undefined, 'active', parseUrl(url)));
  const { pass } = showScreen(app);
  await pass(1_000);
  expect(screen.queryByRole('dialog')).toBeNull();
});

test("shows and requests nothing for shopping in the chain's app", async () => {
  const app = await createTestApp({ items: ['Milk'] });
  const { pass } = showScreen(app);
  await pass(5_000);
  expect(screen.queryByText(/store|shop your list/i)).toBeNull();
  expect(app.requests.filter(({ path }) => !path.startsWith('/norrashoppinglists/'))).toEqual([]);
});
