import { expect, type Locator, type Page } from '@playwright/test';
import { openScreen, resetWorld } from './app';
import { test } from './test';

const title = (page: Page) => page.getByRole('button', { name: /^Shopping List\. Heading\./ });
const options = (page: Page) => page.getByRole('button', { name: /^Viewing options/ });
const calls = (page: Page, module: string) => page.evaluate((name) => window.devHost.calls(name), module);

async function boxOf(locator: Locator) {
  const box = await locator.boundingBox();
  if (!box) throw new Error(`${locator} is not on the screen`);
  return { ...box, middle: box.x + box.width / 2, end: box.x + box.width };
}

test('title, chips and rows start at the same edge, and all menu buttons are in one column', async ({ page }) => {
  await openScreen(page);
  await expect(options(page)).toBeVisible();
  const width = page.viewportSize()?.width ?? 0;
  const edge = Math.max(18, 0.0466 * width);

  const name = await boxOf(title(page).getByText('Shopping List'));
  const chip = await boxOf(page.getByText('Sort by: Newest to oldest').locator('..'));
  const box = await boxOf(page.getByRole('checkbox').first());
  expect(Math.abs(name.x - edge)).toBeLessThanOrEqual(1);
  expect(Math.abs(chip.x - edge)).toBeLessThanOrEqual(1.5);
  expect(box.x).toBeLessThanOrEqual(edge);

  const headerMenu = await boxOf(page.getByTestId('bottom_sheet_trigger'));
  const rowMenu = await boxOf(page.getByTestId('Spinach_item_menu'));
  expect(Math.abs(headerMenu.middle - rowMenu.middle)).toBeLessThanOrEqual(1);
  expect(Math.abs(width - headerMenu.middle - 25 - (edge - 18))).toBeLessThanOrEqual(1);
});

test('a restart keeps the sorting, but clears the filters', async ({ page }) => {
  await openScreen(page);
  await options(page).click();
  await page.getByRole('button', { name: /^A to Z\./ }).click();
  await page.getByRole('button', { name: /^Last 24 hours/ }).click();
  await page.getByRole('button', { name: /^Show 5 results/ }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByText('Added: Last 24 hours')).toBeVisible();
  await page.reload();
  await expect(page.getByText('Sort by: A to Z')).toBeVisible();
  await expect(page.getByText('Added: Last 24 hours')).toBeHidden();
});

test('the list is shared as text, or copied if there is no share sheet', async ({ page, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await openScreen(page);
  await expect(page.getByText('Spinach')).toBeVisible();
  const share = page.getByRole('button', { name: /^Share -/ });
  const text = /^Ann's Norra Shopping List\n\n1\. Sourdough loaf\n(.+\n){3}5\. Plain yoghurt/;
  await share.click();
  await expect.poll(() => calls(page, 'Share')).toMatchObject([{ args: [{ text: expect.stringMatching(text) }] }]);
  await page.getByRole('alertdialog').getByRole('button', { name: 'Share' }).click();

  await page.evaluate(() => Reflect.set(navigator, 'share', undefined));
  // The button ignores a second tap for a second.
  await page.waitForTimeout(1_000);
  await share.click();
  await expect(page.getByText('Copied. You can paste it anywhere.')).toBeVisible();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(text);
});

test('the last of many lists can be opened from the menu', async ({ page }) => {
  const { lists } = await (await page.request.get('/dev/world')).json();
  const more = Array.from({ length: 12 }, (_, index) => ({
    ...lists.pharmacy,
    listId: `list-${index}`,
    listName: `List ${index}`,
  }));
  await resetWorld(page, { lists: { ...lists, ...Object.fromEntries(more.map((list) => [list.listId, list])) } });
  await openScreen(page);
  await title(page).click();
  await page.getByRole('button', { name: /\. List 11\./ }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByRole('button', { name: /^List 11\. Heading\./ })).toBeVisible();
});

test('all controls stay visible on a small phone with the largest text', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await openScreen(page, { textScale: 2 });
  for (const name of [/^Share -/, /^Viewing options/]) {
    await expect(page.getByRole('button', { name })).toBeInViewport({ ratio: 1 });
  }
  await expect(page.getByTestId('bottom_sheet_trigger')).toBeInViewport({ ratio: 1 });
  await options(page).click();
  await page.getByRole('button', { name: /^Last 7 days/ }).click();
  await expect(page.getByRole('button', { name: /^Clear Filters/ })).toBeInViewport({ ratio: 1 });
  await page.getByRole('button', { name: /^Oldest to newest\./ }).click();
  await page.getByRole('button', { name: /^Show \d+ results/ }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('menus show their rows in landscape, even if the phone is rotated while they are open', async ({ page }) => {
  await openScreen(page);
  await page.getByTestId('bottom_sheet_trigger').click();
  const menuRow = page.getByRole('button', { name: /^Group by Categories/ });
  await expect(menuRow).toBeInViewport({ ratio: 1 });
  await page.setViewportSize({ width: 844, height: 390 });
  await expect(menuRow).toBeInViewport({ ratio: 1 });
  await page.keyboard.press('Escape');
  await page.getByTestId('bottom_sheet_trigger').click();
  await expect(menuRow).toBeInViewport({ ratio: 1 });
});
