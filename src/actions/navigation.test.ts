import { expect, test } from 'vitest';
import { HOSTS } from '~/sdk/services/hosts';
import { createTestApp, type TestApp } from '../../dev/testing/testApp';
import { onClickShopOnCorvane, onGotoSharedListWebViewPage, onGotoWishListPage } from './navigation';
import type { AppThunk } from './thunk';

test.each([
  ['a search', (app) => onClickShopOnCorvane(app.item('Mac & cheese'), 0), '/s/?field-keywords=Mac%20%26%20cheese'],
  ['a wish list', () => onGotoWishListPage('a/b?c'), '/vq/wishlist/ls/a%2Fb%3Fc'],
  ['all wish lists', () => onGotoWishListPage(), '/vq/wishlist/ls/lol'],
  ['a shared list', () => onGotoSharedListWebViewPage('x#y'), '/nsl/live/x%23y'],
] satisfies [string, (app: TestApp) => AppThunk, string][])('lets the host open %s', async (_, open, path) => {
  const app = await createTestApp({ items: ['Mac & cheese'] });
  await app.do(open(app));
  expect(app.calls('APP_NAV').map(({ args }) => args)).toEqual([[HOSTS.US.production + path]]);
});
