import { expect, type Page } from '@playwright/test';
import { openScreen, readQueue, readRequests, resetWorld, row } from './app';
import { doubleTap } from './quickTaps';
import { test } from './test';

const getTurnEvents = async (page: Page) =>
  (await readRequests(page))
    .filter(({ path }) => path.endsWith('/logevents'))
    .flatMap(({ body }) => /"(SWIPE_\w+|BACK_BUTTON|Click_ftux_\w+)"/.exec(JSON.stringify(body))?.[1] ?? []);

test('buttons and arrow keys turn the pages of the tour, each with its own event', async ({ page }) => {
  await resetWorld(page, 'empty');
  await openScreen(page, { flags: { isFTUXV2Enabled: true } });
  const first = page.getByRole('heading', { name: /^Build/ });
  const second = page.getByRole('heading', { name: /^Easy ways/ });
  const start = page.getByRole('button', { name: /^Let's get started!/ });
  await start.click();
  await expect(second).toBeInViewport({ ratio: 1 });
  await page.getByTestId('back_button').click();
  await expect(first).toBeInViewport({ ratio: 1 });
  await start.press('ArrowRight');
  await expect(second).toBeInViewport({ ratio: 1 });
  await page.getByRole('button', { name: /^Next/ }).press('ArrowLeft');
  await expect(first).toBeInViewport({ ratio: 1 });
  const turns = ['Click_ftux_start_button', 'BACK_BUTTON', 'SWIPE_NEXT', 'SWIPE_PREVIOUS'];
  await expect.poll(() => getTurnEvents(page)).toEqual(turns);
});

test('a double tap on the first button of the tour turns only one page', async ({ page }) => {
  await page.clock.install();
  await resetWorld(page, 'empty');
  await openScreen(page, { flags: { isFTUXV2Enabled: true } });
  await doubleTap(page.getByRole('button', { name: /^Let's get started!/ }));
  await expect(page.getByRole('heading', { name: /^Easy ways/ })).toBeInViewport({ ratio: 1 });
});

test('large text leaves the pictures of the tour whole', async ({ page }) => {
  await resetWorld(page, 'empty');
  await openScreen(page, { flags: { isFTUXV2Enabled: true }, textScale: 2 });
  const picture = page
    .getByLabel(/^Image\. /)
    .first()
    .locator('[style*="background-image"]');
  await expect(picture).toHaveCSS('background-size', 'contain');
});

test('a tap on a control with a tip works, and a tap elsewhere only closes the tip', async ({ page }) => {
  const tip = page.getByRole('button', { name: /^Tap here/ });
  const day = 24 * 60 * 60_000;
  const flags = { isTooltipEnabledSelector: true, isTooltipConfigT1Selector: true };
  await openScreen(page, { flags });
  const box = await page.getByTestId('Sourdough loaf_checkbox').boundingBox();
  if (!box) throw new Error('The list has no first row');
  await expect(tip).toContainText('mark complete');
  await expect(tip).toBeInViewport({ ratio: 1 });
  await page.touchscreen.tap(box.x + 26, box.y + box.height / 2);
  await expect(tip).toBeHidden();
  await expect(row(page, 'Sourdough loaf')).toBeHidden();
  // Wait until the change has the service's time. A pending one has the phone's time, which is two days ahead below.
  await expect.poll(() => readQueue(page)).not.toContain('UpdateListItemActivity');

  await openScreen(page, { flags, clock: Date.now() + 2 * day });
  await expect(tip).toContainText('share your list');
  await expect(tip).toBeInViewport({ ratio: 1 });
  await page.touchscreen.tap(200, 500);
  await expect(tip).toBeHidden();
  expect(await page.evaluate(() => window.devHost.calls('Share'))).toEqual([]);
});

test('the arrow of a bubble stays between its rounded corners at every width', async ({ page }) => {
  await openScreen(page);
  const icon = page.getByRole('button', { name: /^Suggestions are based/ });
  const bubble = page.getByRole('alert').filter({ hasText: /^Suggestions are based/ });
  for (const width of [390, 667, 820, 1180]) {
    await page.setViewportSize({ width, height: 820 });
    await icon.click();
    expect(await bubble.evaluate(getArrowMargin)).toBeGreaterThan(8);
    await page.mouse.click(5, 5);
    await expect(bubble).toBeHidden();
  }
});

/** Returns the distance from the arrow to the nearer end of its bubble. */
function getArrowMargin(bubble: Element): number {
  const siblings = [...(bubble.parentElement?.children ?? [])];
  const arrow = siblings.find((view) => getComputedStyle(view).transform !== 'none')?.getBoundingClientRect();
  const { left, right } = bubble.getBoundingClientRect();
  return arrow ? Math.min(arrow.left - left, right - arrow.right) : Number.NaN;
}
