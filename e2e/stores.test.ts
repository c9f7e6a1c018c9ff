import { expect, type Page } from '@playwright/test';
import { presets } from '../dev/host/presets';
import { holdRequests, openScreen, readRequests, row } from './app';
import { drag } from './drag';
import { test } from './test';

const link = (page: Page) => page.getByTestId('Store_selection_link');
const store = (page: Page, id: string) => page.getByTestId(`store_information_card_place-${id}`);

test('a store choice and a completed item both count while the list is being read slowly', async ({ page }) => {
  await openScreen(page, presets.stores.settings);
  await expect(row(page, 'Spinach')).toBeVisible();
  // Make sure that the list is being read when the customer chooses.
  const sendReads = await holdRequests(page, /getlistitems/);
  const slowRead = page.waitForRequest(/getlistitems/);
  await link(page).click();
  await expect(store(page, '10102')).toBeVisible();
  await slowRead;
  await store(page, '10102').click();
  await page.getByTestId('bottom_sheet_cancel_button').click();
  await row(page, 'Spinach').getByRole('checkbox').click();
  sendReads();
  await expect(link(page)).toHaveText('In-Store Greyvale Orchard Hill');
  await expect(page.getByText('AISLE 3').first()).toBeVisible();
  await expect(page.getByText('COMPLETED (3)')).toBeVisible();
  await expect(page.getByText('Unable to load')).toHaveCount(0);
  const fetches = (await readRequests(page)).filter(({ path }) => path.includes('getlistitems'));
  expect(fetches.at(-1)?.headers['x-crvn-ns-context']).toContain('"storeId":"10102","storeIdType":"GVMBusinessUnit"');

  await page.reload();
  await expect(link(page)).toHaveText('In-Store Greyvale Orchard Hill');
});

test('the page of stores is as wide as the screen', async ({ page }) => {
  await openScreen(page, presets.stores.settings);
  await page.getByRole('button', { name: /^Select the stores/ }).click();
  await expect(page.getByRole('button', { name: 'DONE' })).toBeVisible();
  // Phones make the window larger if the page overflows.
  expect(await page.evaluate(() => innerWidth)).toBe(page.viewportSize()?.width);
});

test('the Tab key moves to the page of stores, not through the list behind it', async ({ page }) => {
  await openScreen(page, presets.stores.settings);
  await page.getByRole('button', { name: /^Select the stores/ }).press('Enter');
  await expect(page.getByRole('button', { name: 'DONE' })).toBeVisible();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Search for US zip code' })).toBeFocused();
});

test('stores next to the button "DONE" can be tapped', async ({ page }) => {
  await openScreen(page, presets.stores.settings);
  await page.getByRole('button', { name: /^Select the stores/ }).click();
  const button = await page.getByRole('button', { name: 'DONE' }).boundingBox();
  const isStoreAt = (y: number) =>
    page.evaluate((top) => !!document.elementFromPoint(100, top)?.closest('[data-testid^="store_information"]'), y);
  // Only one of these points can be in the gap between two stores.
  const top = button?.y ?? 0;
  await expect.poll(async () => (await isStoreAt(top - 3)) || (await isStoreAt(top - 17))).toBe(true);
});

test("a finger can swipe through the store's products in an item's menu", async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await openScreen(page, presets.stores.settings);
  await link(page).click();
  await store(page, '10102').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByText(/^AISLE/).first()).toBeVisible();
  await page.getByTestId('Sourdough loaf_item_menu').click();
  const sheet = page.getByRole('dialog');
  const second = sheet.getByText(/, organic/);
  await expect(second).not.toBeInViewport({ ratio: 1 });
  // The sheet ignores touches while it opens. Don't wait for a product to react: that can already scroll the row.
  await sheet.getByRole('button', { name: 'Edit' }).tap({ trial: true });
  await drag(sheet.getByText('$4.09'), { dx: -200 });
  await expect(second).toBeInViewport({ ratio: 1 });
});
