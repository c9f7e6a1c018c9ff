import { expect, test } from 'vitest';
import { bannerManager } from './notices';

test('shows banners on the page opened last, and on the one below after it closes', () => {
  const seen: string[] = [];
  const page = (name: string) => ({ renderBanner: () => void seen.push(name) });
  const closeList = bannerManager.register(page('list'));
  const closeStores = bannerManager.register(page('stores'));
  bannerManager.renderBanner({ message: 'Saved' });
  closeStores();
  bannerManager.renderBanner({ message: 'Saved' });
  closeList();
  bannerManager.renderBanner({ message: 'Saved' });
  expect(seen).toEqual(['stores', 'list']);
});
