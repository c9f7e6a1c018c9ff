import { expect } from '@playwright/test';
import { presets } from '../dev/host/presets';
import { openScreen } from './app';
import { drag } from './drag';
import { doubleTap, stopClock, tapAt, tapWhileMoving } from './quickTaps';
import { test } from './test';

test('a sheet can be dragged up, scrolled, dragged down and closed', async ({ page }) => {
  await page.goto('/?gallery');
  await page.getByRole('button', { name: 'Long list' }).click();
  const sheet = page.getByRole('dialog');
  const window = page.viewportSize()?.height ?? 0;
  // The close button ends where the sheet begins.
  const topEdge = async () => {
    const { y = 0, height = 0 } = (await page.getByTestId('bottom_sheet_cancel_button').boundingBox()) ?? {};
    return y + height;
  };
  const expectSheetHeight = (share: number) =>
    expect.poll(async () => (window - (await topEdge())) / window).toBeCloseTo(share, 2);
  const row = (name: string) => sheet.getByText(name, { exact: true });
  await expectSheetHeight(0.5);

  await drag(row('Category 3'), { dy: 100 });
  await expectSheetHeight(0.5);
  await drag(row('Category 3'), { dy: -60 });
  await expectSheetHeight(0.9);
  await drag(row('Category 5'), { dy: -150 });
  await expect(row('Category 1')).not.toBeInViewport();
  await drag(row('Category 6'), { dy: 200 });
  await expect(row('Category 1')).toBeInViewport();
  await expectSheetHeight(0.9);
  await drag(row('Category 3'), { dy: 101 });
  await expectSheetHeight(0.5);
  await drag(row('Category 3'), { dy: 101 });
  await expect(sheet).toBeHidden();
});

test('a sheet opened by keyboard keeps the focus, and returns it when it closes', async ({ page }) => {
  await page.goto('/?gallery');
  const opener = page.getByRole('button', { name: 'Item menu' });
  await opener.press('Enter');
  await expect(opener).toBeHidden();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Change category. Button' })).toBeFocused();
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Shift+Tab');
  await expect(page.getByTestId('bottom_sheet_cancel_button')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(opener).toBeFocused();
});

test('a double tap opens a sheet without choosing anything in it', async ({ page }) => {
  await page.clock.install();
  await openScreen(page);
  await doubleTap(page.getByTestId('Spinach_item_menu'));
  await doubleTap(page.getByRole('button', { name: /^Change category/ }));
  await expect(page.getByRole('dialog', { name: 'Change category' })).toBeInViewport();
  await expect(page.getByText('Spinach moved to')).toHaveCount(0);
});

test('a tap on the edge of a row counts for this row as soon as the sheet is open', async ({ page }) => {
  await page.clock.install();
  await openScreen(page);
  await page.getByTestId('Whole milk_item_menu').tap();
  const edit = page.getByTestId('Whole milk_edit');
  await edit.tap({ trial: true });
  const { x = 0, y = 0 } = (await edit.boundingBox()) ?? {};
  await tapAt(page, { x: x + 150, y: y + 2 });
  await expect(page.getByRole('textbox')).toHaveValue('Whole milk');
});

test('a tap on "Edit" while the sheet rises for the keyboard does not delete the item', async ({ page }) => {
  await page.clock.install();
  await openScreen(page, presets.notes.settings);
  await page.getByTestId('Whole milk_item_menu').tap();
  const edit = page.getByTestId('Whole milk_edit');
  await edit.tap({ trial: true });
  await stopClock(page);
  await tapWhileMoving(edit, () => page.getByRole('textbox').focus(), 30);
  await page.waitForTimeout(500);
  await expect(page.getByTestId('Whole milk_checkbox')).toHaveCount(1);
});
