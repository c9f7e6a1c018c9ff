import { expect, type Page } from '@playwright/test';
import { openNewScreen, openScreen, readQueue, readRequests } from './app';
import { test } from './test';

const invitation = 'To use this feature, head to the account tab and sign in with your Corvane account.';

const emit = (page: Page, name: string, payload?: unknown) =>
  page.evaluate(([event, content]) => window.devHost.emit(event, content), [name, payload] as const);
const set = (page: Page, changes: Record<string, unknown>) =>
  page.evaluate((settings) => window.devHost.set(settings), changes);
const reads = async (page: Page) =>
  (await readRequests(page)).filter(({ path }) => path.includes('getlistitems')).length;

test('the first visit: the list loads, the onboarding is gone through once, and the list is there', async ({
  page,
}) => {
  await page.clock.install();
  await openNewScreen(page, { shown: false });
  await expect(page.getByText('Spinach')).toBeVisible();

  await emit(page, 'OnNavigateIn');
  await expect(page.getByRole('heading', { name: 'How to use your shopping list' })).toBeInViewport();
  const next = page.getByRole('button', { name: 'Next' });
  await next.focus();
  await next.press('Enter');
  await expect(page.getByRole('heading', { name: '3 ways to add items' })).toBeInViewport({ ratio: 1 });
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByText('Spinach')).toBeVisible();

  // Each of the two pages has read the list; they share one poller. Until its clock stands still, a slow page polls by itself.
  await expect.poll(() => reads(page)).toBeGreaterThanOrEqual(2);
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 1_000));
  const before = await reads(page);
  for (const turn of [1, 2, 3]) {
    await page.clock.runFor(10_000);
    await expect.poll(() => reads(page)).toBe(before + turn);
    // The next one would not begin beside it.
    await expect.poll(() => readQueue(page)).not.toContain('GetListItemsActivity');
  }
  await page.clock.resume();

  await page.reload();
  await expect(page.getByText('Spinach')).toBeVisible();
  await emit(page, 'OnNavigateIn');
  await page.clock.runFor(1_000);
  await expect(page.getByText('Spinach')).toBeVisible();
});

test('the onboarding is turned by touch and by keys, and its button stays in reach on a small phone', async ({
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 480 });
  await openNewScreen(page, { textScale: 2 });
  await expect(page.getByRole('button', { name: 'Next' })).toBeInViewport({ ratio: 1 });
  await page.getByTestId('OnboardingView').press('Tab');
  await page.keyboard.press('ArrowRight');
  await expect(page.getByRole('button', { name: 'Done' })).toBeInViewport({ ratio: 1 });
  await page.keyboard.press('ArrowLeft');
  await expect(page.getByRole('button', { name: 'Next' })).toBeVisible();
});

test('whoever signs in finds their list, and whoever signs out leaves it', async ({ page }) => {
  await openScreen(page, { user: null });
  await expect(page.getByText(invitation)).toBeVisible();
  await emit(page, 'UserSignedIn');
  await expect(page.getByText('Spinach')).toBeVisible();
  await emit(page, 'UserSignedOut');
  await expect(page.getByText(invitation)).toBeVisible();
});

test('after an error the customer tries again', async ({ page }) => {
  await openScreen(page);
  await expect(page.getByText('Spinach')).toBeVisible();
  await emit(page, 'Global_exception');
  await expect(page.getByRole('heading', { name: 'Oh snap!' })).toBeVisible();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText('Spinach')).toBeVisible();
});

test('a killed app comes back without network as it was, and sends what waited once', async ({ page }) => {
  await openScreen(page);
  await expect(page.getByText('Spinach')).toBeVisible();
  await set(page, { connected: false });
  await expect(page.getByText('Poor connection.')).toBeVisible();
  await emit(page, 'AddItem', { name: 'Kale' });
  await expect(page.getByText('Kale')).toBeVisible();

  await page.reload();
  await expect(page.getByText('Spinach')).toBeVisible();
  await expect(page.getByText('Kale')).toBeVisible();
  await set(page, { connected: true });
  await expect(page.getByText('Poor connection.')).toBeHidden();
  const additions = async () => (await readRequests(page)).filter(({ path }) => path.includes('addlistitem'));
  await expect.poll(async () => (await additions()).map(({ status }) => status)).toEqual([200]);
});

test('the next customer sees nothing of the former one', async ({ page }) => {
  await openScreen(page, { user: 'ann' });
  await expect(page.getByText('Spinach')).toBeVisible();
  await set(page, { user: 'sam' });
  await expect(page.getByText('Spinach')).toBeHidden();
  const customers = () =>
    page.evaluate(() => {
      const { list } = window.devHost.state() as {
        list: { allLists: Map<string, { listInfo: { customerId: string } }> };
      };
      return [...new Set([...list.allLists.values()].map(({ listInfo }) => listInfo.customerId))];
    });
  await expect.poll(customers).toEqual(['A1SAM']);
});

test('a host without pages of its own shows the list through the second interface', async ({ page }) => {
  await openScreen(page, { flags: { isListSdkV2Enabled: true } });
  await expect(page.getByText('Spinach')).toBeVisible();
  expect((await readRequests(page)).some(({ path }) => path.endsWith('/items/fetch'))).toBe(true);
});
