import { expect } from '@playwright/test';
import { presets } from '../dev/host/presets';
import { openScreen, readRequests } from './app';
import { test } from './test';

test.skip(({ viewport }) => (viewport?.width ?? 0) > 600, 'Tablets have no such bar.');

test('a choice on a slow line is made, though the sheet is put away before it is', async ({ page }) => {
  await openScreen(page, presets.shopping.settings);
  await page.getByRole('button', { name: 'Change to pickup or in-store view' }).click();
  await page.request.post('/dev/faults', { data: { route: 'address-change', times: 1, delayMs: 2000 } });
  await page.getByRole('button', { name: /^Sam’s place/ }).click();
  await expect(page.getByTestId('spinner')).toBeVisible();
  await page.getByTestId('bottom_sheet_cancel_button').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByText('Greyvale to Home')).toBeVisible();
  await expect(page.getByText('Greyvale to Sam’s place')).toBeVisible();

  // The choice is there after a new start, and the marketplace holds the same: nothing is written again.
  await page.reload();
  await expect(page.getByText('Greyvale to Sam’s place')).toBeVisible();
  const writes = (await readRequests(page)).filter(({ path }) => path.endsWith('address-change.html'));
  expect(writes.map(({ query }) => query.addressId)).toEqual(['sams-place']);
});
