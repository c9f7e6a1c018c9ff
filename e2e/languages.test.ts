import { expect } from '@playwright/test';
import { presets } from '../dev/host/presets';
import { openScreen } from './app';
import { test } from './test';

test('a sheet scrolls if a long language in large text does not fit on a small phone', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  const { flags } = presets.sharing.settings;
  await openScreen(page, { flags, url: 'app://list?listId=sunday-barbecue', locale: 'ta_IN', textScale: 2 });
  await page.getByTestId('share_list_button').click();
  const sendCopy = page.getByRole('dialog').getByRole('button', { name: /^நகலை அனுப்புக/ });
  await expect(sendCopy).not.toBeInViewport();
  await page.mouse.move(160, 300);
  await expect(async () => {
    await page.mouse.wheel(0, 300);
    await expect(sendCopy).toBeInViewport({ ratio: 1, timeout: 100 });
  }).toPass();
});

test('does not truncate feedback options that differ only in their last words', async ({ page }) => {
  await openScreen(page, { ...presets.stores.settings, locale: 'de_DE', textScale: 2 });
  await page.getByTestId('Store_selection_link').click();
  await page.getByTestId('store_information_card_place-10102').click();
  await expect(page.getByText('AISLE 3').first()).toBeVisible();
  await page.getByTestId('Sourdough loaf_item_menu').click();
  await page.getByRole('button', { name: 'Thumbs down' }).click();
  const options = page.getByRole('radio');
  await expect(options).toHaveCount(3);
  const truncated = await options.evaluateAll((all) =>
    all.flatMap(({ children }) => [...children]).filter((part) => part.scrollHeight > part.clientHeight + 1),
  );
  expect(truncated).toHaveLength(0);
});

test('keeps a long word in the title whole on a small phone with large text', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await openScreen(page, { ...presets.staff.settings, locale: 'de_DE', textScale: 2 });
  const countLines = (title: Element) => {
    const range = document.createRange();
    range.selectNodeContents(title);
    return range.getClientRects().length;
  };
  const title = page.getByText('Einkaufsliste', { exact: true });
  await expect.poll(() => title.evaluate(countLines)).toBe(1);
});
