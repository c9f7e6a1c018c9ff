import { expect, type Page } from '@playwright/test';
import { presets } from '../dev/host/presets';
import { openScreen, row } from './app';
import { test } from './test';

const { settings } = presets.sharing;
const openSheet = (page: Page) => page.getByTestId('share_list_button').click();

test('an invitation opens the shared list, which the customer can leave again', async ({ page }) => {
  await openScreen(page, settings);
  await expect(page.getByRole('alert')).toHaveText("You have joined Sam's Picnic");
  await expect(page.getByRole('button', { name: /^Sam's Picnic\./ })).toBeVisible();
  await expect(row(page, 'Strawberries')).toBeVisible();

  await openSheet(page);
  await page.getByRole('button', { name: /^Leave Shopping List/ }).click();
  await expect(page.getByRole('alert')).toHaveText("You have left Sam Okafor's Shopping List");
  await expect(page.getByRole('button', { name: /^Shopping List\./ })).toBeVisible();
});

for (const isListSdkV2Enabled of [false, true]) {
  const api = isListSdkV2Enabled ? 'v2' : 'v1';
  test(`the owner of a list can reach all collaborators on a small phone (${api} API)`, async ({ page }) => {
    await page.setViewportSize({ width: 375, height: 667 });
    await openScreen(page, { flags: { ...settings.flags, isListSdkV2Enabled } });
    await page.getByRole('button', { name: /^Shopping List\./ }).click();
    await page.getByText('Sunday barbecue').click();
    await openSheet(page);
    const people = page.getByLabel(/^Collaborator name: /);
    await expect(people.nth(1)).toBeInViewport({ ratio: 1 });
    await people.first().hover();
    await page.mouse.wheel(0, 200);
    await expect(people.nth(2)).toBeInViewport({ ratio: 1 });
  });
}

test('the sharing sheet fits on a small phone, and asks before it disables the link', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await openScreen(page, { ...settings, url: 'app://list?listId=sunday-barbecue', textScale: 1.5 });
  await openSheet(page);
  await expect(page.getByLabel('Collaborator name: Sam Okafor')).toBeInViewport();
  await expect(page.getByRole('button', { name: /^Send a copy/ })).toBeInViewport({ ratio: 1 });

  const turnOff = page.getByRole('button', { name: /^Disable Share Link/ });
  const confirmation = page.getByRole('alertdialog', { name: 'Turn off list sharing?' });
  await turnOff.click();
  await page.keyboard.press('Escape');
  await expect(confirmation).toBeHidden();
  await turnOff.click();
  await confirmation.getByRole('button', { name: 'Turn off' }).click();
  await expect(page.getByRole('alert')).toHaveText('Link Deleted. Your list privacy is now private.');
  await expect(page.getByRole('dialog')).toBeHidden();
});
