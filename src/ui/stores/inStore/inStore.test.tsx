/*
 * Covers the in-store parts of an item at three levels: a whole test app with a chosen store, the
 * two aisle components on their own, and toProductDetails as a plain function. In the app test the
 * order matters: the stores must be loaded before one can be chosen, and the item's menu must be
 * open before its products and the feedback question can be found.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { setStoreForInStoreView } from '~/actions/stores/chooseStore';
import { fetchStoresList } from '~/actions/stores/findStores';
import { initLocalizedResources } from '~/resources/current';
import { presets } from '../../../../dev/host/presets';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp } from '../../../../dev/testing/testApp';
import { AisleLocationText, TabAisleLocationText } from './AisleText';
import { toProductDetails } from './productDetails';

const { settings: host } = presets.stores;
/**
 * The override comes after the spread, so it wins over the preset's value.
 */
const flags = { ...host.flags, isListItemCardDesignEnabled: false };
const press = (element: HTMLElement) => act(async () => fireEvent.click(element));

test("an item shows its aisle in the store, and its menu the store's products", async () => {
  const app = await createTestApp({ items: ['Olive oil', 'Milk', 'Birthday wish'], host, flags });
  await app.do(fetchStoresList(true));
  // With no store in the list, expect.fail() throws, so the test stops here and not at a later,
  // less clear step.
  await app.do(setStoreForInStoreView(app.state().store.storeList?.[0] ?? expect.fail()));
  const { pass } = showScreen(app);
  await pass(1_000);
  screen.getByText('AISLE 6 or AISLE 9');
  await press(screen.getByTestId('Olive oil_item_menu'));
  for (const text of ['Olive oil, organic', 'Save 15%', 'IN STOCK', 'AISLE 6']) screen.getAllByText(text);

  // Forgets the earlier requests, so the events checked below come only from the touches and
  // thumbs that follow.
  app.clearRequests();
  const touch = { changedTouches: [{ identifier: 1 }], touches: [{ identifier: 1 }] };
  // Three touches, yet one event is expected, because the carousel records each event name once.
  for (let time = 0; time < 3; time++) fireEvent.touchStart(screen.getByText('Olive oil, organic'), touch);
  screen.getByText('Did you find Olive oil in-store?');
  await press(screen.getByRole('button', { name: 'Thumbs up' }));
  // The row already has its answer, so this press must neither change the thanks nor send an
  // event.
  await press(screen.getByRole('button', { name: 'Thumbs down' }));
  screen.getByText('Got it, thanks for your feedback.');
  await pass(1_000);
  const events = app.sent('logevents').map((event) => (event as { eventName: string }).eventName);
  // Sorting makes the check independent of the order of sending. No drag ends in this test, so
  // there is no event for the end of a scroll.
  expect(events.filter((name) => name.startsWith('In_store')).sort()).toEqual([
    'In_store_keyword_feedback',
    'In_store_product_recommendations_scrolled',
  ]);
});

/**
 * Only B1 has aisles of its own; B2 stands for a brand without an entry in the map.
 */
const both = {
  formattedLocation: 'AISLE 3 or AISLE 4',
  allBrandRecommendationDetails: { productRecommendationMap: {}, processFormattedLocationMap: { B1: 'AISLE 4' } },
};
// The last two columns are the expected texts in the app and in the tab. They differ for B2: the
// app shows the item's full location, the tab nothing.
test.each([
  ['a brand with its own aisles', both, 'B1', {}, 'AISLE 4', 'AISLE 4'],
  ['another brand', both, 'B2', {}, 'AISLE 3 or AISLE 4', ''],
  ['a completed item', { ...both, completed: true }, 'B1', {}, '', ''],
  ['without the in-store view', both, 'B1', { displayInStoreView: false }, '', ''],
  ['a local market', { ...both, completed: true }, 'B1', { isJ4InstoreModeEnabled: true }, '', 'AISLE 3 or AISLE 4'],
  ['an item without aisles', {}, 'B1', {}, '', ''],
])('the aisle of %s', (_, item, brandId, more, inApp, inTab) => {
  initLocalizedResources('en_US');
  // The row's own values come last and replace the defaults before them.
  const inputs = { item: item as never, brandId, displayInStoreView: true, isJ4InstoreModeEnabled: false, ...more };
  expect(render(<AisleLocationText {...inputs} />).container.textContent).toBe(inApp);
  expect(render(<TabAisleLocationText {...inputs} />).container.textContent).toBe(inTab);
});

test('reads products with missing fields', () => {
  const nothing = { csin: '', title: '', buyPrice: '', listPrice: '', pricePerUnit: '', savingsInPercent: '' };
  const unknown = { ...nothing, itemImageUrl: '', dealBadgeUrl: '', availability: '', aisle: '' };
  for (const product of [
    undefined,
    {},
    { badgeList: [{}], catalogInformation: { imageList: [] }, selectedOffer: null },
  ])
    expect(toProductDetails(product)).toEqual(unknown);
  // Line breaks go first and leave no space, so "half" and "gallon" join. The space before the
  // other break remains, and the three spaces shrink to one.
  expect(toProductDetails({ catalogInformation: { title: 'Whole \r\nmilk,   half\ngallon' } }).title).toBe(
    'Whole milk, halfgallon',
  );
});
