import { expect } from '@playwright/test';
import { holdRequests } from './app';
import { test } from './test';

test('"Start over" restores the lists, and shows the onboarding again', async ({ page }) => {
  // In this window the phone is scaled. Playwright must hit its controls, too.
  await page.setViewportSize({ width: 1280, height: 600 });
  await page.goto('/');
  const screen = page.frameLocator('iframe');
  await screen.getByRole('button', { name: 'Next' }).click();
  await screen.getByRole('button', { name: 'Done' }).click();
  const spinach = screen.getByRole('group', { name: 'Spinach', exact: true });
  await spinach.getByRole('checkbox').click();
  await expect(spinach).toBeHidden();

  await page.getByRole('button', { name: 'Start over' }).click();
  await screen.getByRole('button', { name: 'Next' }).click();
  await screen.getByRole('button', { name: 'Done' }).click();
  await expect(spinach).toBeVisible();
});

test('in a window of 1280x720, the phone is shorter instead of scaled', async ({ page }) => {
  await page.setViewportSize({ width: 1280, height: 720 });
  await page.goto('/');
  const phone = page.getByTitle('The shopping list');
  await expect(phone).toBeInViewport({ ratio: 1 });
  const borders = 24;
  expect((await phone.boundingBox())?.width).toBe(390 + borders);
});

test('the tablet leaves space for the panel in a narrow window', async ({ page }) => {
  await page.setViewportSize({ width: 1000, height: 1300 });
  await page.goto('/');
  await page.getByRole('button', { name: 'Tablet' }).click();
  await expect(page.getByTitle('The shopping list')).toBeInViewport({ ratio: 1 });
  await expect(page.getByRole('complementary')).toBeInViewport({ ratio: 1 });
});

test('the page shows the screen alone once its window is as narrow as a phone', async ({ page }) => {
  await page.setViewportSize({ width: 1280, height: 720 });
  await page.goto('/');
  await expect(page.getByRole('complementary')).toBeVisible();
  await page.setViewportSize({ width: 390, height: 844 });
  await page.getByRole('button', { name: 'Next' }).click();
});

test('a reload keeps the size of the device', async ({ page }) => {
  await page.setViewportSize({ width: 1280, height: 900 });
  await page.goto('/');
  const tablet = page.getByRole('button', { name: 'Tablet' });
  await tablet.click();
  await page.getByRole('button', { name: 'Tips' }).click();
  await page.reload();
  await expect(tablet).toHaveAttribute('aria-pressed', 'true');
});

test('the phone next to the panel is no tablet: it shows where the customer shops online', async ({ page }) => {
  await page.setViewportSize({ width: 1280, height: 900 });
  await page.goto('/');
  const screen = page.frameLocator('iframe');
  await expect(screen.getByRole('button', { name: 'Next' })).toBeVisible();
  await page.getByRole('button', { name: 'Shopping online: member', exact: true }).click();
  await expect(screen.getByText('Greyvale to Home')).toBeVisible();
});

test('a checkbox of the panel changes at once, even if the screen has to reload', async ({ page }) => {
  await page.setViewportSize({ width: 1280, height: 720 });
  await page.goto('/');
  await expect(page.frameLocator('iframe').getByRole('button', { name: 'Next' })).toBeVisible();
  await page.getByLabel('Member').check(); // throws if the box is still empty after the click
});

test('of two presets that are clicked while the screen loads, the last one counts', async ({ page }) => {
  await page.setViewportSize({ width: 1280, height: 720 });
  const loadScreen = await holdRequests(page, /panel=0/);
  await page.goto('/', { waitUntil: 'commit' });
  await page.getByRole('button', { name: 'Tips' }).click();
  await page.getByRole('button', { name: 'Shopping online: member', exact: true }).click();
  loadScreen();
  await expect(page.frameLocator('iframe').getByText('Greyvale to Home')).toBeVisible();
});
