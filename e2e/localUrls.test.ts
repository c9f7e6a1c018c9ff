import { expect } from '@playwright/test';
import { openScreen, row } from './app';
import { test } from './test';

test("images and frames of the marketplace's sites load from the page's own host", async ({ page, baseURL }) => {
  const requestedUrls = new Set<string>();
  page.on('request', (request) => {
    if (request.url().startsWith('http')) requestedUrls.add(request.url());
  });
  await openScreen(page);
  await expect(row(page, 'Spinach')).toBeVisible();
  await page.evaluate(() => {
    const site = 'https://media.corvane.example/products';
    const add = (tag: 'img' | 'iframe' | 'div') => document.body.appendChild(document.createElement(tag));
    add('img').setAttribute('src', `${site}/milk._SL1_.jpg`);
    Object.assign(new Image(), { src: `${site}/milk._SL2_.jpg` });
    Object.assign(add('div').style, { backgroundImage: `url("${site}/milk._SL3_.jpg")`, height: '9px' });
    add('iframe').setAttribute('src', `${site}/milk._SL4_.jpg`);
  });
  await expect
    .poll(() => [...requestedUrls].filter((address) => address.includes('milk')).sort())
    .toEqual([1, 2, 3, 4].map((size) => `${baseURL}/products/milk._SL${size}_.jpg`));
  expect([...requestedUrls].filter((address) => !address.startsWith(`${baseURL}/`))).toEqual([]);
});
