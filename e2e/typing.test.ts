import { expect } from '@playwright/test';
import { openScreen, readRequests, row } from './app';
import { centerOf, tapAt } from './quickTaps';
import { test } from './test';

const groceries = ['Oat milk', 'Lemons', 'Rice', 'Tea', 'Salt', 'Soap', 'Leeks', 'Honey', 'Candles', 'Dill'];

test('ten items can be typed in a row without a tap', async ({ page }) => {
  await openScreen(page);
  await page.getByRole('button', { name: /^Add Item/ }).tap();
  const field = page.getByRole('textbox', { name: 'Add Item' });
  await expect(field).toBeFocused();
  for (const item of groceries) {
    await page.keyboard.type(item);
    await page.keyboard.press('Enter');
  }
  await expect(field).toBeFocused();
  await expect(field).toHaveValue('');
  await page.keyboard.type('x'.repeat(51));
  await expect(field).toHaveValue('x'.repeat(50));
  await expect
    .poll(async () => (await readRequests(page)).filter(({ path }) => path.includes('addlistitem')).length)
    .toBe(groceries.length);
});

test('an item can be renamed in its row, or from its menu by keyboard alone', async ({ page }) => {
  await openScreen(page);
  await row(page, 'Spinach').getByText('Spinach').tap();
  await expect(page.getByRole('textbox', { name: 'Spinach' })).toBeFocused();
  await page.keyboard.press('ControlOrMeta+A');
  await page.keyboard.type('Kale');
  await page.keyboard.press('Enter');
  const kale = row(page, 'Kale');
  await expect(kale.getByText('Updated a few seconds ago')).toBeVisible();

  await kale.getByRole('button', { name: /^Three bullets/ }).press('Enter');
  await page.getByRole('button', { name: /^Edit/ }).press('Enter');
  await expect(page.getByRole('textbox', { name: 'Kale' })).toBeFocused();
  await page.keyboard.press('End');
  await page.keyboard.type(', red');
  await page.keyboard.press('Enter');
  await expect(row(page, 'Kale, red')).toBeVisible();
});

const isTextSelected = ({ selectionStart, selectionEnd, value }: HTMLInputElement) =>
  selectionStart === 0 && selectionEnd === value.length;

test('a typed quantity replaces the previous one', async ({ page }) => {
  await openScreen(page, { flags: { isQuantityFeatureEnabled: true } });
  const spinach = row(page, 'Spinach');
  for (const quantity of ['2', '35']) {
    await spinach.getByRole('button', { name: /^Three bullets/ }).tap();
    await page.getByRole('button', { name: /^Quantity/ }).tap();
    const field = page.getByRole('textbox', { name: 'Quantity' });
    await expect(field).toBeFocused();
    await expect.poll(() => field.evaluate(isTextSelected)).toBe(true); // a moment after the focus
    await page.keyboard.type(quantity, { delay: 50 });
    await page.keyboard.press('Enter');
    await expect(spinach.getByText(quantity, { exact: true })).toBeVisible();
  }
});

test('a tap on the next item to rename opens its field, although the renamed one moves', async ({ page }) => {
  await page.clock.install();
  await openScreen(page);
  await row(page, 'Burger buns').getByText('Burger buns').tap();
  await expect(page.getByRole('textbox', { name: 'Burger buns' })).toBeFocused();
  await page.keyboard.press('End');
  await page.keyboard.type(', 6');
  await tapAt(page, await centerOf(row(page, 'Sourdough loaf').getByText('Sourdough loaf')));
  await expect(page.getByRole('textbox', { name: 'Sourdough loaf' })).toBeFocused();
  await expect(row(page, 'Burger buns, 6').getByText('Updated a few seconds ago')).toBeVisible();
});

test('a name being typed keeps its field, in sight, while items are added above it', async ({ page }) => {
  await openScreen(page);
  await row(page, 'Spinach').getByText('Spinach').tap();
  const field = page.getByRole('textbox', { name: 'Spinach' });
  await expect(field).toBeFocused();
  for (const [index, letter] of [...' and a red kale'].entries()) {
    await page.evaluate((name) => window.devHost.emit('AddItem', { name }), `Bread ${index}`);
    await page.keyboard.type(letter, { delay: 50 });
  }
  await expect(page.getByRole('heading', { name: 'BAKERY' })).not.toBeInViewport();
  await expect(field).toHaveValue('Spinach and a red kale');
  await expect(field).toBeInViewport({ ratio: 1 });
});
