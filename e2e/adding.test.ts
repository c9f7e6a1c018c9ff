import { expect, type Page } from '@playwright/test';
import { openScreen, readQueue, readRequests, resetWorld, row } from './app';
import { doubleTap, tapAfterMove } from './quickTaps';
import { test } from './test';

async function openField(page: Page, preset: string) {
  await page.goto(`/?panel=0&host=${preset}`);
  await page.getByRole('button', { name: /^Add Item/ }).tap();
  const field = page.getByRole('textbox', { name: 'Add Item' });
  await expect(field).toBeFocused();
  return field;
}

test('tapping a completion adds an item and keeps the keyboard open', async ({ page }) => {
  const field = await openField(page, 'completion');
  for (const [letters, keyword, item] of [
    ['co', 'coffee', 'Coffee'],
    ['chicken bre', 'chicken breast', 'Chicken breast'],
  ] as const) {
    await page.keyboard.type(letters);
    await page.getByRole('button', { name: keyword, exact: true }).tap();
    await expect(field).toBeFocused();
    await expect(field).toHaveValue('');
    await expect(page.getByText(`${item} added to list.`)).toBeVisible();
  }
  await page.getByText('Close', { exact: true }).tap();
  await expect(row(page, 'Coffee')).toBeVisible();
  await expect(row(page, 'Chicken breast')).toBeVisible();
});

test('a quick tap in the sheet adds what the customer aimed at, or nothing', async ({ page }) => {
  await resetWorld(page, 'empty');
  const field = await openField(page, 'completion');
  const button = (name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true });
  const tapBoth = (first: string, second: string) =>
    tapAfterMove(button(second), async () => {
      await button(first).tap();
      await expect(button(first)).toBeHidden();
    });
  await tapBoth('+ Eggs', '+ Bread');
  await field.fill('mil');
  // The tap on "milk" closes the completions.
  await tapBoth('milk', 'almond milk');
  await field.fill('ri');
  await tapAfterMove(button('rice'), async () => {
    await field.fill('bre');
    await expect(button('bread')).toBeVisible();
  });
  await page.getByText('Close', { exact: true }).click();
  for (const item of ['Bread', 'Eggs', 'Milk', 'Rice']) await expect(row(page, item)).toBeVisible();
  await expect(page.getByRole('group')).toHaveCount(4);
});

test('suggestion cards have images in the resolution of the device', async ({ page }) => {
  await openField(page, 'cards');
  const dialog = page.getByRole('dialog');
  const bananas = dialog.getByRole('group', { name: 'Bananas' });
  await bananas.first().getByRole('button').tap();
  await expect(bananas.getByText('Added to list')).toHaveCount(2);
  const sizes = dialog.getByRole('group').locator('img');
  await expect
    .poll(() => sizes.evaluateAll((all) => all.map((image) => (image as HTMLImageElement).naturalWidth).includes(0)))
    .toBe(false);
  const width = 132 * (await page.evaluate(() => devicePixelRatio));
  await expect(bananas.first().locator('img')).toHaveAttribute('src', new RegExp(`banana._SL${width}_`));
  expect((await readRequests(page)).some(({ path }) => path.includes('addlistitem'))).toBe(true);
});

test('a double tap on a suggestion adds nothing else', async ({ page }) => {
  await page.clock.install();
  await resetWorld(page, 'empty');
  await openScreen(page);
  for (const keyword of ['Milk', 'Bread']) {
    await doubleTap(page.getByRole('button', { name: `+ ${keyword}` }));
    await expect(row(page, keyword)).toBeVisible();
  }
  await expect(page.getByRole('button', { name: /^SUGGESTED/ })).toHaveAttribute('aria-expanded', 'true');
  await expect(page.locator('textarea, input')).toHaveCount(0);
  const added = (await readRequests(page)).filter(({ path }) => path.includes('addlistitem'));
  expect(added).toHaveLength(2);
});

test('a double tap on "See more recommendations" shows more, but adds none', async ({ page }) => {
  await page.clock.install();
  await resetWorld(page, 'empty');
  await openScreen(page);
  await doubleTap(page.getByRole('button', { name: 'See more recommendations' }));
  await expect(page.getByRole('button', { name: /^\+ / })).toHaveCount(12);
  expect((await readRequests(page)).filter(({ path }) => path.includes('addlistitem'))).toEqual([]);
});

test('keys add one suggestion right after another', async ({ page }) => {
  await resetWorld(page, 'empty');
  await openScreen(page);
  await page.clock.setFixedTime(Date.now());
  for (const [keyword, key] of [
    ['Milk', 'Enter'],
    ['Bread', 'Enter'],
    ['Eggs', 'Space'],
  ] as const) {
    await page.getByRole('button', { name: `+ ${keyword}` }).press(key);
    await expect(row(page, keyword)).toBeVisible();
  }
});

test('adds an item once if the response is lost', async ({ page }) => {
  await resetWorld(page, 'empty');
  await openScreen(page);
  await page.request.post('/dev/faults', { data: { route: 'addlistitem', times: 1, drop: true, afterEffect: true } });
  await page.getByRole('button', { name: '+ Milk' }).tap();
  await expect(row(page, 'Milk')).toBeVisible();
  await expect.poll(() => readQueue(page)).toEqual([]);
  const additions = (await readRequests(page)).filter(({ path }) => path.includes('addlistitem'));
  expect(additions.map(({ status }) => status)).toEqual([0]);
});
