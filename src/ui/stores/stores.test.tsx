/*
 * Runs the store selection through the rendered interface: the sheet, the page, the permission
 * request from a marketing link and the feedback on a notification. Each test creates its own app,
 * shows a screen, presses what a customer would press and calls pass to let time go by for the
 * answers. It then checks the screen, the app's state, or the requests and native calls that the
 * app has recorded. Conditions such as a failing service must be set before the step that meets
 * them.
 */
import { act, fireEvent, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { fetchStoresList } from '~/actions/stores/findStores';
import { selectedStoreSelector } from '~/selectors/stores/selectedStore';
import { appLoad } from '~/state/appState';
import { parseUrl } from '~/state/deeplinks/parseUrl';
import { presets } from '../../../dev/host/presets';
import { text } from '../../../dev/services/http';
import { ann } from '../../../dev/services/people';
import { showScreen } from '../../../dev/testing/showScreen';
import { createTestApp } from '../../../dev/testing/testApp';
import { StoreSelectionPage } from './StoreSelectionPage';

const { settings: host } = presets.stores;
const withStores = () => createTestApp({ items: ['Milk'], host, flags: host.flags });

/**
 * The async act lets the updates that follow a click settle before the test looks at the screen.
 */
const press = (element: HTMLElement) => act(async () => fireEvent.click(element));
const button = (name: string | RegExp) => screen.getByRole('button', { name });
const heart = (id: string) => screen.getByTestId(`store_information_card_secondary_btn_place-${id}`);
const card = (id: string) => screen.getByTestId(`store_information_card_place-${id}`);

test('selects a store once its list has loaded; on failure keeps the previous store and the open sheet', async () => {
  const app = await withStores();
  const { pass } = showScreen(app);
  // A function, so that each check reads the current state and not the one from the start.
  const chosen = () => selectedStoreSelector(app.state())?.name;
  await press(button('Select a store'));
  await pass(1_000);
  await press(card('10101'));
  await pass(1_000);
  expect(screen.queryByRole('dialog')).toBeNull();
  button('In-Store Greyvale Harborside');

  await press(button(/^In-Store/));
  await pass(1_000);
  // Makes loading the list fail for the next choice. The second press on the same card further
  // down succeeds.
  app.setConditions('getlistitems', { rejection: text('DependencyFailure', 500) });
  await press(card('10102'));
  await pass(1_000);
  within(screen.getByRole('dialog')).getByText('Unable to load in-store view, please try later.');
  // The new store must not become the selected one before its list is there.
  expect(chosen()).toBe('Harborside');
  await press(card('10102'));
  await pass(1_000);
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(chosen()).toBe('Orchard Hill');
});

test('limits saved stores to ten, even with quick taps', async () => {
  const app = await withStores();
  const { pass } = showScreen(app, <StoreSelectionPage />);
  await act(() => app.do(fetchStoresList(true)));
  // The IDs 10101 to 10111, one more than the limit.
  const ids = Array.from({ length: 11 }, (_, at) => String(10101 + at));
  // No time passes between the taps, so the limit has to hold while earlier saves may still be
  // under way.
  for (const id of ids) await press(heart(id));
  screen.getByText('You are only allowed to subscribe to 10 stores at this time');
  await pass(1_000);
  const saved = () => app.sent(/\/subscribePlaceForGeofenceNotification/).length;
  // The eleventh tap must show the message without sending a request.
  expect(saved()).toBe(10);

  // Tapping a saved store removes it, which makes room for the one that was refused.
  await press(heart('10101'));
  await pass(1_000);
  await press(heart('10111'));
  await pass(1_000);
  expect(app.world.customers[ann.customerId]?.subscribedPlaceIds).toContain('place-10111');
});

test("doesn't search for an invalid postal code, and keeps the shown stores if a postal code has none", async () => {
  const app = await withStores();
  const { pass } = showScreen(app, <StoreSelectionPage />);
  await act(() => app.do(fetchStoresList(true)));
  // Drops the request of the first search, so that the empty list expected below speaks for the
  // invalid code alone.
  app.clearRequests();
  const search = async (code: string) => {
    // After a search the field may be closed, with a button in its place that shows the label or
    // the last code. It has to be pressed before typing.
    if (!screen.queryByRole('textbox')) await press(button(/^Search for US zip code|^\d+$/));
    fireEvent.change(screen.getByRole('textbox'), { target: { value: code } });
    fireEvent.keyDown(screen.getByRole('textbox'), { key: 'Enter' });
    await pass(1_000);
  };
  await search('5370');
  screen.getByText('This zip code is invalid');
  expect(app.sent('getallplaces')).toEqual([]);
  await search('99999');
  screen.getByText('No stores available in 99999');
  // The distance shows that the stores of the first search are still there.
  expect(within(card('10101')).getByText('0.4 mi')).toBeTruthy();
  await search(' 53562 '); // as pasted
  // The button carries the code without the spaces around it.
  button('53562');
  // Stores found by postal code show no distance, unlike those of the first search.
  expect(within(card('10103')).queryByText(/ mi$/)).toBeNull();
  await search('53562');
  screen.getByText('This zip code is already selected');
});

test('offers a retry and a way back after the first search has failed', async () => {
  const app = await withStores();
  const { pass } = showScreen(app, <StoreSelectionPage />);
  app.setConditions('getallplaces', { rejection: text('DependencyFailure', 500) }, 2);
  // Not awaited, so that the test can look at the page while the search still runs.
  void app.store.dispatch(fetchStoresList(true));
  await pass(10);
  // There is no way back on the page this early; the button is expected only later.
  expect(screen.queryByRole('button', { name: 'DONE' })).toBeNull();
  await pass(1_000);
  await press(button('Try again'));
  await pass(1_000);
  card('10101');
  await press(button('DONE'));
  expect(app.calls('APP_NAV')).toMatchObject([{ operation: 'back' }]);
});

test('a marketing link for notifications near stores requests the permissions at once, and only once', async () => {
  const flags = { ...host.flags, isGeofencePermissionsMarketingIngressEnabledSelector: true };
  const app = await createTestApp({ host: { ...host, permissions: { location: false, notifications: false } }, flags });
  // The link is handled before the screen appears, so the request has to come from opening the
  // list, without a press.
  app.store.dispatch(appLoad(() => {}, 'active', parseUrl('app://list?geofenceBanner=Y')));
  const { pass } = showScreen(app);
  await pass(100);
  screen.getByText(/^To get notified when you’re near a store/);
  const permissionRequests = () =>
    app.calls('LOCATION').filter(({ operation }) => operation === 'requestLocationPermission').length;
  expect(permissionRequests()).toBe(1);
  // Replaces the denied permissions with the preset's, so the press below can lead on to the store
  // page.
  app.settings.permissions = host.permissions;
  await press(button(/^Select the stores/));
  await pass(1_000);
  // Two in total: one on arrival and one after the press.
  expect(permissionRequests()).toBe(2);
  expect(app.calls('APP_NAV')).toMatchObject([{ operation: 'forward', args: ['StoreSelectionPage', {}] }]);
});

test('asks once for feedback on the notification that opened the app, when the menu opens', async () => {
  const app = await withStores();
  const { pass } = showScreen(app);
  app.store.dispatch(appLoad(() => {}, 'active', parseUrl('app://list?ref=nsl_geofencing&notificationId=n1')));
  const openMenu = () => press(screen.getByTestId('bottom_sheet_trigger'));
  await openMenu();
  await press(button('Thumbs down'));
  const name = "I'm not at Greyvale, I was driving by";
  // The first round finds the box unchecked and checks it; the second finds it checked and clears
  // it again.
  for (const checked of [false, true]) await press(screen.getByRole('checkbox', { name, checked }));
  await press(button('SUBMIT'));
  await pass(1_000);
  const ingress = 'Ingress_from_list_menu';
  const driving = { feedbackProperties: { ingressType: ingress, suggestion: 'driving_by' } };
  // Matching an array also fixes its length, so exactly three requests may go out, in this order.
  expect(app.sent('publishfeedback')).toMatchObject([
    { feedbackType: 0, feedbackProperties: { feedbackSignal: 'THUMBS_DOWN', ingresssType: ingress } },
    driving,
    driving,
  ]);
  screen.getByText('Thank you for your feedback');

  await openMenu();
  // The question doesn't come up by itself a second time, but the menu entry below still leads to
  // it.
  expect(screen.queryByRole('button', { name: 'Thumbs up' })).toBeNull();
  await press(button(/^Location Notification Feedback/));
  await press(button('Thumbs up'));
  // Unlike a thumbs down, which leads to the reasons, a thumbs up closes the sheet at once.
  expect(screen.queryByRole('dialog')).toBeNull();
});
