import { expect, type Locator } from '@playwright/test';
import { presets } from '../dev/host/presets';
import { openNewScreen, openScreen, row } from './app';
import { test } from './test';

async function dragWithMouse(from: Locator, dx: number, dy: number) {
  const { mouse } = from.page();
  await from.hover();
  await mouse.down();
  const box = await from.boundingBox();
  if (!box) throw new Error(`${from} is not on the screen`);
  await mouse.move(box.x + box.width / 2 + dx, box.y + box.height / 2 + dy, { steps: 10 });
  await from.page().waitForTimeout(120); // Otherwise the drag ends as a flick.
  await mouse.up();
  await from.page().waitForTimeout(500);
}

test('dragging a row or a sheet with the mouse does not press the control below it', async ({ page }) => {
  await openScreen(page);
  await dragWithMouse(row(page, 'Burger buns').getByText('Burger buns', { exact: true }), -70, 0);
  await expect(page.getByRole('button', { name: 'Delete' })).toBeInViewport({ ratio: 1 });

  await page.getByTestId('Spinach_item_menu').click();
  const edit = page.getByRole('dialog').getByRole('button', { name: 'Edit' });
  await dragWithMouse(edit, 0, -40);
  await expect(edit).toBeVisible();
});

test('the mouse scrolls a carousel', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await openScreen(page, presets.stores.settings);
  await page.getByTestId('Store_selection_link').click();
  const store = page.getByRole('dialog').getByText('Orchard Hill');
  await expect(store).not.toBeInViewport();
  await dragWithMouse(page.getByText('State Street', { exact: true }), -200, 0);
  await expect(store).toBeInViewport();
});

test('the mouse can turn a page of the onboarding right after a drag that was too short', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await openNewScreen(page);
  const title = page.getByRole('heading', { name: 'How to use your shopping list' });
  await dragWithMouse(title, -40, 0);
  await dragWithMouse(title, -300, 0);
  await expect(page.getByRole('button', { name: 'Done' })).toBeVisible();
});

test('the wheel scrolls a sheet that has not been dragged up', async ({ page }) => {
  await openScreen(page);
  await page.getByTestId('Spinach_item_menu').click();
  await page.getByRole('button', { name: /^Change category/ }).click();
  const category = (name: string) => page.getByRole('dialog').getByText(name, { exact: true });
  await category('Deli').hover();
  await expect(category('Other')).toBeAttached(); // The list renders its last rows a moment after the first.
  await expect(category('Other')).not.toBeInViewport();
  await page.mouse.wheel(0, 2000);
  await expect(category('Other')).toBeInViewport({ ratio: 1 });
});
