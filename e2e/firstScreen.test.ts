import { expect } from '@playwright/test';
import { openScreen } from './app';
import { test } from './test';

test('whoever is not signed in is told what the list is for', async ({ page }) => {
  await openScreen(page);
  await expect(page.getByText('The Shopping List makes your trip to Greyvale Market easy.')).toBeVisible();
});
