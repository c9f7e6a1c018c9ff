import { expect, type Page } from '@playwright/test';
import { presets } from '../dev/host/presets';
import { openScreen, resetWorld, row } from './app';
import { drag, dragFrom } from './drag';
import { centerOf, doubleTapAt, moveMouse, stopClock, tapAt, tapWhileMoving } from './quickTaps';
import { test } from './test';

const name = (page: Page, text: string) => row(page, text).getByText(text, { exact: true });
const deleteButton = (page: Page) => page.getByRole('button', { name: 'Delete' });

test('swiping a row right completes its item, and left shows "Delete", in one row at a time', async ({ page }) => {
  await openScreen(page);
  await drag(name(page, 'Whole milk'), { dx: 60 });
  await expect(row(page, 'Whole milk')).toBeVisible();
  await drag(name(page, 'Whole milk'), { dx: 150 });
  await expect(page.getByText('Whole milk moved to Completed.')).toBeVisible();
  await expect(row(page, 'Whole milk')).toBeHidden();

  await drag(name(page, 'Burger buns'), { dx: -70 });
  await expect(deleteButton(page)).toBeInViewport({ ratio: 1 });
  await drag(name(page, 'Spinach'), { dx: -70 });
  await expect(deleteButton(page)).toHaveCount(1);
  await expect(row(page, 'Spinach').locator(deleteButton(page))).toBeVisible();
  await deleteButton(page).click();
  await expect(row(page, 'Spinach')).toBeHidden();
  await expect(row(page, 'Burger buns')).toBeVisible();
});

test('a drag that starts as scrolling swipes no row, and closes the open one', async ({ page }) => {
  await resetWorld(page, 'large');
  await openScreen(page);
  const rows = page.getByRole('checkbox', { name: /unchecked/ });
  const middle = page.getByRole('group').nth(4);
  await drag(middle, { dx: -70 });
  await expect(deleteButton(page)).toBeVisible();
  const before = await rows.first().boundingBox();
  await drag(page.getByRole('group').nth(6), { dx: 120, dy: -200 });
  await expect.poll(async () => (await rows.first().boundingBox())?.y).not.toBe(before?.y);
  await expect(deleteButton(page)).toHaveCount(0);
  await expect(page.getByText(/moved to Completed/)).toHaveCount(0);
});

test('a toast does not block the header, and tapping "COMPLETED" shows the completed items', async ({ page }) => {
  await openScreen(page);
  await row(page, 'Spinach').getByRole('checkbox').press('Space');
  await expect(page.getByText('Spinach moved to Completed.')).toBeVisible();
  // Without `force`, Playwright would wait for elements that cover the control. A customer's tap doesn't.
  await page.getByTestId('bottom_sheet_trigger').click({ force: true });
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.getByText('COMPLETED (3)').click({ force: true });
  await expect(row(page, 'Spinach')).toBeVisible();
});

const pointings: [string, (page: Page, aim: { x: number; y: number }) => Promise<void>][] = [
  ['tap', tapAt],
  ['click', (page, aim) => moveMouse(page, aim).then(() => page.mouse.click(aim.x, aim.y))],
  ['swipe', (page, aim) => dragFrom(page, aim, { dx: 150 })],
];
for (const [pointing, pointAt] of pointings) {
  test(`a ${pointing}, but not a key, counts for the item that was there before the rows moved`, async ({ page }) => {
    await openScreen(page);
    const buns = row(page, 'Burger buns').getByRole('checkbox');
    await buns.click({ trial: true });
    const aim = await centerOf(buns);
    // Stop the page's clock: then the tap comes in time, even on a busy machine.
    await page.clock.setFixedTime(Date.now());
    // The "Poor connection" bar moves the rows down.
    await page.evaluate(() => window.devHost.set({ connected: false }));
    await expect.poll(async () => (await centerOf(buns)).y).not.toBe(aim.y);
    await row(page, 'Spinach').getByRole('checkbox').press('Enter');
    await expect(page.getByText('Spinach moved to Completed.')).toBeVisible();
    await pointAt(page, aim);
    await expect(page.getByText('Burger buns moved to Completed.')).toBeVisible();
    await expect(page.getByText('COMPLETED (4)')).toBeVisible();
  });
}

test('a double tap next to a sheet only closes it, and leaves what is below as it is', async ({ page }) => {
  await page.clock.install();
  await openScreen(page);
  const loaf = row(page, 'Sourdough loaf');
  const targets = [
    loaf.getByRole('checkbox'),
    name(page, 'Sourdough loaf'),
    loaf.getByRole('button'),
    page.getByRole('button', { name: /^Add Item/ }),
    page.getByRole('button', { name: /^Viewing options/ }),
  ];
  for (const target of targets) {
    const point = await centerOf(target);
    await page.getByRole('button', { name: /^Shopping List\./ }).click();
    // A new sheet ignores taps for a moment. This waits until it doesn't.
    await page.getByTestId('bottom_sheet_cancel_button').tap({ trial: true });
    // The second tap comes after the sheet has closed.
    await doubleTapAt(page, point);
    await expect(loaf).toBeVisible();
    await expect(page.getByRole('textbox').or(page.getByRole('dialog'))).toHaveCount(0);
  }
});

test('a tap counts for the item that was there before the rows above the list folded', async ({ page }) => {
  await page.clock.install();
  await resetWorld(page, 'large');
  await openScreen(page, presets.shopping.settings);
  const box = page.getByRole('checkbox', { name: /unchecked/ }).nth(8);
  await box.tap({ trial: true });
  const target = page.getByTestId((await box.getAttribute('data-testid')) ?? '');
  await stopClock(page);
  // They fold once the list has stopped scrolling.
  await page.getByTestId('section_list').evaluate((list) => list.scrollBy(0, 200));
  await tapWhileMoving(target, async () => {}, 60);
  await expect(target).toBeHidden();
});

test('a test tool can tap a control as soon as it has moved', async ({ page }) => {
  await openScreen(page);
  await drag(row(page, 'Sourdough loaf'), { dx: -150 });
  await deleteButton(page).tap();
  await expect(row(page, 'Sourdough loaf')).toBeHidden();
  // It is now where "Delete" was. A finger's tap would be ignored.
  await page.getByTestId('Burger buns_item_menu').tap();
  await expect(page.getByRole('dialog')).toBeVisible();
});

test('quick taps on a control that stays in place all count', async ({ page }) => {
  await page.clock.install();
  await openScreen(page);
  const header = page.getByRole('button', { name: /^COMPLETED/ });
  for (const isExpanded of ['true', 'false', 'true', 'false']) {
    await tapAt(page, await centerOf(header));
    await expect(header).toHaveAttribute('aria-expanded', isExpanded);
  }
});

test('a double tap on "Delete" changes nothing that moves up', async ({ page }) => {
  await page.clock.install();
  await openScreen(page);
  // The next menu button moves up when the first item goes, and the suggestions when the last one does.
  for (const item of ['Sourdough loaf', 'Spinach']) {
    await drag(row(page, item), { dx: -150 });
    await doubleTapAt(page, await centerOf(deleteButton(page)));
    await expect(row(page, item)).toBeHidden();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(page.getByRole('button', { name: '+ Ground coffee' })).toBeVisible();
  }
});
