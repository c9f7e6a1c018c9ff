import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createNetwork } from './network';

const asked: string[] = [];
let answer: (address: string, init?: RequestInit) => Promise<Response>;
const realFetch = window.fetch;

beforeEach(() => {
  asked.length = 0;
  answer = async () => Response.json({});
  window.fetch = (address, init) => {
    asked.push(String(address));
    return answer(String(address), init);
  };
});
afterEach(() => {
  window.fetch = realFetch;
  Reflect.deleteProperty(navigator, 'onLine');
});

test("the maker's sites are answered at the page's own address", async () => {
  createNetwork(() => ({}));
  await fetch('https://www.corvane.example/norrashoppinglists/api/getlistitems?a=1');
  expect(asked).toEqual(['/norrashoppinglists/api/getlistitems?a=1']);
});

test('settings of the customer are laid over what the service answers', async () => {
  answer = async () => Response.json({ remoteSettings: { isJ4Eligible: 'false', isTolloOwner: 'true' } });
  createNetwork(() => ({ remoteSettings: { isJ4Eligible: 'true' } }));
  const settings = await (await fetch('https://any.example/api/getremotesettings')).json();
  expect(settings).toEqual({ remoteSettings: { isJ4Eligible: 'true', isTolloOwner: 'true' } });
});

test('without a network requests fail, also those under way, until it is back', async () => {
  const heard = vi.fn();
  window.addEventListener('offline', heard, { once: true });
  answer = (_, init) =>
    new Promise((_, reject) => {
      init?.signal?.addEventListener('abort', () => reject(init.signal?.reason));
    });
  const network = createNetwork(() => ({}));
  const underWay = fetch('/api/slow');
  network.setConnected(false);
  await expect(underWay).rejects.toThrow('Network request failed');
  expect([navigator.onLine, heard.mock.calls.length]).toEqual([false, 1]);

  answer = async () => Response.json({});
  network.setConnected(true);
  await expect(fetch('/api/slow')).resolves.toBeDefined();
  expect(navigator.onLine).toBe(true);
});
