import { expect, type Page } from '@playwright/test';
import { presets } from '../dev/host/presets';
import { openScreen, resetWorld, row } from './app';
import { drag } from './drag';
import { test } from './test';

const suggestions = (page: Page) => page.getByRole('button', { name: /^\+ / });

/** Returns name and position of each row in view. */
const visibleRows = (page: Page) =>
  page
    .getByRole('group')
    .evaluateAll((rows) =>
      rows
        .map((one) => ({ name: one.getAttribute('aria-label') ?? '', y: Math.round(one.getBoundingClientRect().y) }))
        .filter(({ y }) => y > 250 && y < innerHeight),
    );

test('completing one of a thousand items moves up the rows below, without scrolling the list', async ({ page }) => {
  await resetWorld(page, 'large');
  await openScreen(page);
  await expect(page.getByRole('checkbox').first()).toBeVisible();
  await page.getByTestId('section_list').evaluate((list) => {
    list.scrollTop = 20_000;
  });
  await expect.poll(async () => (await visibleRows(page)).length).toBeGreaterThan(5);
  const before = await visibleRows(page);
  const completed = before[2]?.name ?? '';
  await row(page, completed).getByRole('checkbox').click();
  await expect(row(page, completed)).toHaveCount(0);
  const after = await visibleRows(page);
  expect(after.map(({ y }) => y)).toEqual(before.map(({ y }) => y));
  expect(after.map(({ name }) => name).slice(0, -1)).toEqual(
    before.map(({ name }) => name).filter((name) => name !== completed),
  );
});

test('pulling down the list shows what another device has changed', async ({ page }) => {
  await openScreen(page, { flags: { isPollerDisabledSelector: true } });
  await expect(row(page, 'Spinach')).toBeVisible();
  const { lists } = await (await page.request.get('/dev/world')).json();
  const list = Object.values<{ items: Record<string, { name: string }> }>(lists).find(({ items }) =>
    Object.values(items).some(({ name }) => name === 'Spinach'),
  );
  for (const item of Object.values(list?.items ?? {})) if (item.name === 'Spinach') item.name = 'Chard';
  await resetWorld(page, { lists });
  await drag(page.getByText('Burger buns'), { dy: 50 });
  await drag(page.getByText('Burger buns'), { dy: 250 });
  await expect(row(page, 'Chard')).toBeVisible();
});

test('an empty list shows six suggestions without scrolling, and adds one with a single tap', async ({ page }) => {
  await resetWorld(page, 'empty');
  await openScreen(page);
  await expect(page.getByText('Your list is empty!')).toBeVisible();
  await expect(suggestions(page)).toHaveCount(6);
  await expect(page.getByRole('button', { name: 'See more recommendations' })).toBeInViewport({ ratio: 1 });
  await page.getByRole('button', { name: '+ Milk' }).click();
  await expect(row(page, 'Milk')).toBeVisible();
  await expect(page.getByText('Your list is empty!')).toBeHidden();
});

test('endless suggestions fill the page at once, and load more while it scrolls', async ({ page }) => {
  await resetWorld(page, 'empty');
  await openScreen(page, { treatments: { GVM_NORRA_SHOPPING_LIST_RECS_PILLS_CX_273140: 'T3' } });
  const cards = page.getByTestId('Recommendation_container');
  await expect(cards.last()).not.toBeInViewport();
  const count = await cards.count();
  await cards.last().scrollIntoViewIfNeeded();
  await expect.poll(() => cards.count()).toBeGreaterThan(count);
});

test('an item dragged to another category stays there after a reload', async ({ page }) => {
  await openScreen(page, { flags: { isShoppingListDragDropEnabled: true } });
  await drag(page.getByText('Whole milk'), { dy: -120, holdMs: 700 });
  const firstNames = () =>
    page.getByTestId(/_row$/).evaluateAll((rows) => rows.slice(0, 3).map((one) => one.ariaLabel));
  await expect.poll(firstNames).toEqual(['Sourdough loaf', 'Whole milk', 'Burger buns']);
  await page.reload();
  await expect.poll(firstNames).toEqual(['Sourdough loaf', 'Whole milk', 'Burger buns']);
});

test('the rows above the list fold as it scrolls down, and unfold as it scrolls up', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 500 });
  await openScreen(page, presets.shopping.settings);
  const chip = page.getByText('Sort by: Newest to oldest');
  await expect(chip).toBeInViewport({ ratio: 1 });
  const scrollTo = (offset: number) =>
    page.getByTestId('section_list').evaluate((list, top) => {
      list.scrollTop = top;
    }, offset);
  await scrollTo(200);
  await expect(chip).not.toBeInViewport();
  await scrollTo(100);
  await expect(chip).toBeInViewport({ ratio: 1 });
});
