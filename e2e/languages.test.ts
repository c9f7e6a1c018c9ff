import { expect } from '@playwright/test';
import { presets } from '../dev/host/presets';
import { openScreen } from './app';
import { test } from './test';

test('where the longest texts are largest and the phone is small, the sheet scrolls to what does not fit', async ({
  page,
}) => {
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

test('an answer that differs from the others only in its last words is shown whole', async ({ page }) => {
  await openScreen(page, { ...presets.stores.settings, locale: 'de_DE', textScale: 2 });
  await page.getByTestId('Store_selection_link').click();
  await page.getByTestId('store_information_card_place-10102').click();
  await expect(page.getByText('AISLE 3').first()).toBeVisible();
  await page.getByTestId('Sourdough loaf_item_menu').click();
  await page.getByRole('button', { name: 'Thumbs down' }).click();
  const answers = page.getByRole('radio');
  await expect(answers).toHaveCount(3);
  const cut = await answers.evaluateAll((all) =>
    all.flatMap(({ children }) => [...children]).filter((part) => part.scrollHeight > part.clientHeight + 1),
  );
  expect(cut).toHaveLength(0);
});
