import { expect, type Page } from '@playwright/test';
import { test } from './test';

/** Real touches, since a browser may take a drag for its own scrolling before the sheet hears of it. */
async function drag(page: Page, element: string, distance: number): Promise<void> {
  const box = await page.getByRole('dialog').getByText(element, { exact: true }).boundingBox();
  if (!box) throw new Error(`"${element}" is not on the screen`);
  const x = box.x + 10;
  const y = box.y + box.height / 2;
  const finger = await page.context().newCDPSession(page);
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }] });
  for (const share of [0.1, 0.25, 0.5, 0.75, 1])
    await finger.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x, y: y + share * distance }] });
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

test('the sheet is pulled up, lets its content scroll, comes down again and closes', async ({ page }) => {
  await page.goto('/?gallery');
  await page.getByRole('button', { name: 'Long list' }).click();
  const sheet = page.getByRole('dialog');
  const title = sheet.getByRole('heading', { name: 'Change category' });
  const window = page.viewportSize()?.height ?? 0;
  const restsAt = (share: number) =>
    expect.poll(async () => (window - ((await title.boundingBox())?.y ?? 0)) / window).toBeCloseTo(share, 2);
  await restsAt(0.5);

  await drag(page, 'Category 3', 100);
  await restsAt(0.5);
  await drag(page, 'Category 3', -60);
  await restsAt(0.9);
  await drag(page, 'Category 5', -150);
  await expect(sheet.getByText('Category 1', { exact: true })).not.toBeInViewport();
  await drag(page, 'Category 6', 200);
  await expect(sheet.getByText('Category 1', { exact: true })).toBeInViewport();
  await restsAt(0.9);
  await drag(page, 'Category 3', 101);
  await restsAt(0.5);
  await drag(page, 'Category 3', 101);
  await expect(sheet).toBeHidden();
});

test('the keyboard is enough: it opens the sheet, stays in it and comes back from it', async ({ page }) => {
  await page.goto('/?gallery');
  const opener = page.getByRole('button', { name: 'Item menu' });
  await opener.press('Enter');
  await expect(page.getByRole('button', { name: 'Change category. Button' })).toBeFocused();
  await expect(opener).toBeHidden();
  await page.keyboard.press('Shift+Tab');
  await expect(page.getByTestId('bottom_sheet_cancel_button')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(opener).toBeFocused();
});
