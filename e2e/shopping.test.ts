import { expect } from '@playwright/test';
import { presets } from '../dev/host/presets';
import { holdRequests, openScreen, readRequests } from './app';
import { test } from './test';

test.skip(({ viewport }) => (viewport?.width ?? 0) > 600, 'Tablets do not show this bar.');

test('a choice counts even if the sheet is closed before the slow service responds', async ({ page }) => {
  await openScreen(page, presets.shopping.settings);
  await page.getByRole('button', { name: 'Change to pickup or in-store view' }).click();
  const sendChoice = await holdRequests(page, /address-change/);
  await page.getByRole('button', { name: /^Sam’s place/ }).click();
  await expect(page.getByTestId('spinner')).toBeVisible();
  await page.getByTestId('bottom_sheet_cancel_button').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByText('Greyvale to Home')).toBeVisible();
  sendChoice();
  await expect(page.getByText('Greyvale to Sam’s place')).toBeVisible();

  // The choice survives a restart. The marketplace has it, too, so it isn't sent again.
  await page.reload();
  await expect(page.getByText('Greyvale to Sam’s place')).toBeVisible();
  const writes = (await readRequests(page)).filter(({ path }) => path.endsWith('address-change.html'));
  expect(writes.map(({ query }) => query.addressId)).toEqual(['sams-place']);
});

test('"Shop your list" opens the order page, which leads back to the list', async ({ page }) => {
  await openScreen(page, presets.shopping.settings);
  // Before the customer's location is known, the button opens the store selector.
  await expect(page.getByText('Greyvale to Home')).toBeVisible();
  await page.getByRole('button', { name: /^Shop your list/ }).click();
  await expect(page.frameLocator('iframe').getByText('Whole milk')).toBeVisible();
  await page.getByRole('button', { name: 'Back to the list' }).click();
  await expect(page.getByText('Greyvale to Home')).toBeVisible();
});
