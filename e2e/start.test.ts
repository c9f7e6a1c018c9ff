import { expect, type Page } from '@playwright/test';
import { presets } from '../dev/host/presets';
import { openNewScreen, openScreen, readQueue, readRequests, row } from './app';
import { doubleTap, stopClock } from './quickTaps';
import { test } from './test';

const invitation = 'To use this feature, head to the account tab and sign in with your Corvane account.';

const emit = (page: Page, name: string, payload?: unknown) =>
  page.evaluate(([event, content]) => window.devHost.emit(event, content), [name, payload] as const);
const set = (page: Page, changes: Record<string, unknown>) =>
  page.evaluate((settings) => window.devHost.set(settings), changes);
const reads = async (page: Page) =>
  (await readRequests(page)).filter(({ path }) => path.includes('getlistitems')).length;

test('the first visit shows the onboarding once, then the list, and polls with a single poller', async ({ page }) => {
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

  // Both pages have read the list, and share one poller. Stop the clock before counting: a slow page may have polled.
  await expect.poll(() => reads(page)).toBeGreaterThanOrEqual(2);
  await stopClock(page);
  const before = await reads(page);
  for (const turn of [1, 2, 3]) {
    await page.clock.runFor(10_000);
    await expect.poll(() => reads(page)).toBe(before + turn);
    // Wait for this read to end: the next one wouldn't start during it.
    await expect.poll(() => readQueue(page)).not.toContain('GetListItemsActivity');
  }
  await page.clock.resume();

  await page.reload();
  await expect(page.getByText('Spinach')).toBeVisible();
  await emit(page, 'OnNavigateIn');
  await page.clock.runFor(1_000);
  await expect(page.getByText('Spinach')).toBeVisible();
});

test('an item that the app adds before the first visit is on the list after the onboarding', async ({ page }) => {
  await openNewScreen(page, { shown: false });
  await expect(page.getByText('Spinach')).toBeVisible();
  await emit(page, 'AddItem', { name: 'Tea' });
  await emit(page, 'OnNavigateIn');
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(row(page, 'Tea')).toBeVisible();
});

for (const pointer of ['finger', 'mouse'] as const) {
  test(`double taps of a ${pointer} turn one page of the onboarding, and add nothing`, async ({ page }) => {
    await page.clock.install();
    await openNewScreen(page);
    await doubleTap(page.getByRole('button', { name: 'Next' }), pointer);
    await expect(page.getByRole('heading', { name: '3 ways to add items' })).toBeInViewport({ ratio: 1 });
    await doubleTap(page.getByRole('button', { name: 'Done' }), pointer);
    await expect(page.getByText('Spinach')).toBeVisible();
    // On phones, this suggestion lies behind the button.
    await expect(page.getByRole('button', { name: '+ Cheddar cheese' })).toBeVisible();
  });
}

test('arrow keys turn the pages of the onboarding, and its button fits on a small phone', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 480 });
  await openNewScreen(page, { textScale: 2 });
  await expect(page.getByRole('button', { name: 'Next' })).toBeInViewport({ ratio: 1 });
  await page.getByTestId('OnboardingView').press('Tab');
  await page.keyboard.press('ArrowRight');
  await expect(page.getByRole('button', { name: 'Done' })).toBeInViewport({ ratio: 1 });

  // Rotate once the scrolling has ended. At more than twice the width, the old scroll position is on the first page.
  const scrollOffset = () => page.evaluate(() => Math.max(...Array.from(document.all, (one) => one.scrollLeft)));
  await expect.poll(scrollOffset).toBe(320);
  await page.setViewportSize({ width: 700, height: 320 });
  await expect(page.getByText('Tap it')).toBeInViewport();
  await expect(page.getByRole('button', { name: 'Done' })).toBeInViewport({ ratio: 1 });
  await page.keyboard.press('ArrowLeft');
  await expect(page.getByRole('button', { name: 'Next' })).toBeVisible();
});

test('signing in shows the list, and signing out hides it', async ({ page }) => {
  await openScreen(page, { user: null });
  await expect(page.getByText(invitation)).toBeVisible();
  await emit(page, 'UserSignedIn');
  await expect(page.getByText('Spinach')).toBeVisible();
  await emit(page, 'UserSignedOut');
  await expect(page.getByText(invitation)).toBeVisible();
});

test('a signed-out customer can sign in to a custom host', async ({ page }) => {
  await openScreen(page, { ...presets.notes.settings, user: null });
  const signIn = page.getByRole('button', { name: 'Sign in as Ann' });
  await signIn.click();
  await expect(page.getByText('Spinach')).toBeVisible();
  await expect(signIn).toBeHidden();
  await set(page, { user: null });
  await expect(signIn).toBeVisible();
});

test('the error page brings back the list', async ({ page }) => {
  await openScreen(page);
  await expect(page.getByText('Spinach')).toBeVisible();
  await emit(page, 'Global_exception');
  await expect(page.getByRole('heading', { name: 'Oh snap!' })).toBeVisible();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText('Spinach')).toBeVisible();
});

test('an item added offline survives a restart and is sent once', async ({ page }) => {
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

test('two windows of a browser store their changes separately', async ({ page, context }) => {
  await openScreen(page);
  await expect(page.getByText('Spinach')).toBeVisible();
  await set(page, { connected: false });
  await emit(page, 'AddItem', { name: 'Kale' });
  await expect(page.getByText('Kale')).toBeVisible();

  const other = await context.newPage();
  // `flags` starts a custom host: the chain's shell would show its onboarding in a new window.
  await openScreen(other, { user: 'sam', flags: {} });
  await expect(other.getByText('Your list is empty!')).toBeVisible();
  await page.reload();
  await expect(page.getByText('Kale')).toBeVisible();
});

test('shows a new customer nothing of the previous one', async ({ page }) => {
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

test('a custom host shows the list through the v2 API', async ({ page }) => {
  await openScreen(page, { flags: { isListSdkV2Enabled: true } });
  await expect(page.getByText('Spinach')).toBeVisible();
  expect((await readRequests(page)).some(({ path }) => path.endsWith('/items/fetch'))).toBe(true);
});

test('shows the list in a browser without notifications, such as that of an iPhone', async ({ page }) => {
  await page.addInitScript(() => Reflect.deleteProperty(window, 'Notification'));
  await openScreen(page);
  await expect(page.getByText('Spinach')).toBeVisible();
});
