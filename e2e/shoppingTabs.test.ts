import { expect, type Page } from '@playwright/test';
import { HOSTS } from '~/sdk/services/hosts';
import { presets } from '../dev/host/presets';
import { holdRequests, openScreen, readRequests, row } from './app';
import { centerOf, tapAfterMove } from './quickTaps';
import { test } from './test';

const openTab = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^\\w+ ${name}. Tab`) }).click();
const orderPages = async (page: Page) => (await readRequests(page)).filter(({ path }) => path.endsWith('omgHome'));

test('the order page opens the cart, and reloads only if the items have changed', async ({ page }) => {
  await openScreen(page, presets.tabs.settings);
  await openTab(page, 'Greyvale');
  const order = page.frameLocator('iframe');
  await expect(order.getByText('Whole milk')).toBeVisible();
  await order.getByRole('button', { name: 'Go to cart' }).dblclick();
  const cart = `${HOSTS.US.production}/cart/localmarket?clmBrandId=BRANDGVM000000000001`;
  await expect(page.getByText(cart)).toBeVisible();
  await page.getByRole('button', { name: 'Back to the list' }).click();

  await openTab(page, 'Your List');
  await openTab(page, 'Greyvale');
  await page.waitForTimeout(1_000);
  expect(await orderPages(page)).toHaveLength(1);

  await openTab(page, 'Your List');
  await row(page, 'Whole milk').getByRole('checkbox').click();
  await expect(row(page, 'Whole milk')).toBeHidden();
  await openTab(page, 'Greyvale');
  await expect(order.getByText('Whole milk')).toBeHidden();
  await expect(order.getByText('Spinach')).toBeVisible();
  expect(await orderPages(page)).toHaveLength(2);
});

test('choosing another list loads the order page once', async ({ page }) => {
  await openScreen(page, presets.tabs.settings);
  await openTab(page, 'Greyvale');
  const order = page.frameLocator('iframe');
  await expect(order.getByText('Whole milk')).toBeVisible();
  await page.getByRole('button', { name: /^Shopping List\./ }).click();
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /Sunday barbecue\./ })
    .click();
  await expect(order.getByText('Lemonade')).toBeVisible();
  await page.waitForTimeout(1_000);
  expect(await orderPages(page)).toHaveLength(2);
});

test('a long name leaves space for the brand logo in the menu of an item', async ({ page }) => {
  await openScreen(page, presets.tabs.settings);
  await openTab(page, 'Greyvale');
  await openTab(page, 'Your List');
  await page.getByTestId(/^Plain yoghurt.*_item_menu$/).click();
  const logo = page.getByRole('dialog').getByRole('heading').first().locator('xpath=following-sibling::*[1]');
  await expect(logo).toBeInViewport({ ratio: 1 });
});

test('a tap in the menu of an item counts for the row that was there before the products arrived', async ({ page }) => {
  await openScreen(page, presets.tabs.settings);
  await openTab(page, 'Greyvale');
  await openTab(page, 'Your List');
  const sendProducts = await holdRequests(page, /getProductRecommendations/i);
  await page.getByTestId(/^Whole milk.*_item_menu$/).click();
  const edit = page.getByRole('dialog').getByRole('button', { name: /^Edit/ });
  await tapAfterMove(edit, async () => {
    const { y } = await centerOf(edit);
    sendProducts();
    await expect.poll(async () => (await centerOf(edit)).y).not.toBe(y);
  });
  await expect(page.getByRole('textbox')).toHaveValue('Whole milk');
});

test('an order page opened while a change is in flight shows it later', async ({ page }) => {
  await openScreen(page, presets.tabs.settings);
  const sendChange = await holdRequests(page, /updatelistitem/);
  await row(page, 'Whole milk').getByRole('checkbox').click();
  await expect(row(page, 'Whole milk')).toBeHidden();
  await openTab(page, 'Greyvale');
  const order = page.frameLocator('iframe');
  await expect(order.getByText('Whole milk')).toBeVisible();
  sendChange();
  await expect(order.getByText('Whole milk')).toBeHidden();
  await expect(order.getByText('Spinach')).toBeVisible();
});

test('the list keeps its scroll position while tabs with another sorting are open', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 500 });
  await openScreen(page, presets.tabsInStore.settings);
  const list = page.getByTestId('section_list').locator('visible=true');
  await expect(row(page, 'Whole milk')).toBeVisible();
  await list.evaluate((element) => {
    element.scrollTop = 260;
  });
  // Give the closed tab time to re-render: it must not take over the sorting of the open one.
  for (const name of ['Greyvale', 'Your List', 'Greyvale', 'Your List']) {
    await openTab(page, name);
    await page.waitForTimeout(500);
  }
  expect(await list.evaluate(({ scrollTop }) => scrollTop)).toBe(260);
});

test('the open tab is shown whole on a narrow phone', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await page.goto('/?panel=0&host=tabs');
  for (const name of ['Ketterby', 'Your List']) {
    const tab = page.getByText(name, { exact: true });
    await tab.click({ position: { x: name === 'Ketterby' ? 4 : 50, y: 10 } });
    await expect(tab).toBeInViewport({ ratio: 1 });
  }
});
