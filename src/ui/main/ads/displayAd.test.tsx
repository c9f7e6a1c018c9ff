import { fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { isFromSite } from '~/platform/allowedOrigins';
import * as webPages from '~/platform/WebPage';
import { HOSTS } from '~/sdk/services/hosts';
import { loadApp } from '~/start/loadApp';
import { storeList } from '../../../../dev/services/lists/lists';
import { ann } from '../../../../dev/services/people';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp } from '../../../../dev/testing/testApp';
import { touch } from '../../../../dev/testing/touch';
import { readAdMessage } from './adPage';

const noInstruction = { hideComponent: false };

test.each([
  ['{"csin":"C1","keyword":"Oat drink"}', { product: { csin: 'C1', keyword: 'Oat drink' }, hideComponent: false }],
  [
    '{"csin":"C1","keyword":"Tea","hideComponent":true}',
    { product: { csin: 'C1', keyword: 'Tea' }, hideComponent: true },
  ],
  ['{"csin":"C1"}', noInstruction],
  ['{"csin":["C1"],"keyword":{}}', noInstruction],
  ['{"hideComponent":"yes"}', noInstruction],
  ['null', noInstruction],
  ['{', noInstruction],
])('reads the message %s', (text, message) => expect(readAdMessage(text)).toEqual(message));

test('accepts messages only from the marketplace', () => {
  const site = 'https://www.corvane.example/';
  const addresses = ['https://WWW.corvane.example/page?a', 'http://www.corvane.example/', 'about:blank', ''];
  const others = ['https://www.corvane.example.evil.example/', 'https://www.corvane.example@evil.example/'];
  expect([...addresses, ...others].map((address) => isFromSite(address, site))).toEqual([
    true,
    ...Array(5).fill(false),
  ]);
});

test('an advertisement adds its product once, records its creative, and hides itself', async () => {
  const app = await createTestApp({ items: ['Milk'], flags: { isBannerAdFeatureEnabled: true } });
  const { pass } = showScreen(app);
  await pass(1_000);
  const frame = screen.getByTestId<HTMLIFrameElement>(/-DisplayAdWebview$/);
  const postMessage = (message: object, source: Window | null) =>
    fireEvent(window, new MessageEvent('message', { data: JSON.stringify(message), source }));

  const product = { csin: 'C1', keyword: 'Oat drink' };
  postMessage(product, window);
  postMessage({ csin: 'C1' }, frame.contentWindow);
  expect(app.rows()).toEqual(['Milk']);
  postMessage({ ...product, hideComponent: true }, frame.contentWindow);
  await pass(0);
  expect(app.rows()).toEqual(['Milk', 'Oat drink']);
  expect(frame.isConnected).toBe(true);
  expect(getComputedStyle(screen.getByTestId('DisplayAdMainView')).display).toBe('none');

  await pass(10_000);
  expect(app.writes()).toHaveLength(1);
  expect(app.item('Oat drink')).toMatchObject({ csinInfo: { csin: 'C1' }, itemType: 'CSIN' });
  expect(app.sent('logevents')).toContainEqual(expect.objectContaining({ clickEventType: 'Ads_cta_oat-drink-1' }));
});

test('a tap counts for the item that was under the finger before an advertisement appeared', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const app = await createTestApp({ items: ['Milk', 'Bread'], flags: { isBannerAdFeatureEnabled: true } });
  // Unit tests have no layout: the second item is at the top until the advertisement moves all down.
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockImplementation(function (this: HTMLElement) {
    const index = screen.queryAllByRole('checkbox').indexOf(this);
    return new DOMRect(0, (index - (screen.queryByTestId('DisplayAdMainView') ? 0 : 1)) * 50, 50, 50);
  });
  const { pass } = showScreen(app);
  await pass(1_000);
  const checkboxes = screen.getAllByRole('checkbox');
  touch(checkboxes[0] ?? expect.fail());
  expect(checkboxes.map((box) => box.getAttribute('aria-disabled'))).toEqual([null, 'true']);
});

test('a page of another site, to which the advertisement has navigated, adds nothing', async () => {
  const show = vi.spyOn(webPages, 'WebPage');
  const app = await createTestApp({ items: ['Milk'], flags: { isBannerAdFeatureEnabled: true } });
  const { pass } = showScreen(app);
  await pass(1_000);
  // Browsers always report the first URL, so act as the web view of a phone.
  const { onMessage } = show.mock.lastCall?.[0] ?? {};
  for (const [sender, keyword] of [
    ['https://ads.evil.example/', 'Gold'],
    [`${HOSTS.US.production}/`, 'Oat drink'],
  ] as const) {
    onMessage?.(JSON.stringify({ csin: keyword, keyword }), sender);
    await pass(1_000);
  }
  expect(app.rows()).toEqual(['Milk', 'Oat drink']);
});

test('requests advertisements only where they show', async () => {
  const adRequests = async (isBannerAdFeatureEnabled: boolean, isPicnic = false) => {
    const app = await createTestApp({ flags: { isBannerAdFeatureEnabled } });
    if (isPicnic) {
      const at = { world: app.world, now: app.time.now, newId: () => 'picnic' };
      storeList(at, { listId: 'picnic', listName: 'Picnic', customerId: ann.customerId, isDefault: false });
      await app.do(onFetchAllItems('Get_list_items'));
      await app.do(onSwitchList('picnic'));
    }
    await app.do(loadApp());
    const { pass, leave } = showScreen(app);
    await pass(1_000);
    leave();
    return app.requests.map(({ path }) => path.match(/loadads|getad/)?.[0]).filter(Boolean);
  };
  expect(await adRequests(false)).toEqual([]);
  expect(await adRequests(true)).toEqual(['loadads', 'getad']);
  expect(await adRequests(true, true)).toEqual(['loadads']);
});
