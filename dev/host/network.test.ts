import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createNetwork } from './network';
import { setSessionCookie } from './siteSession';

const requestedUrls: string[] = [];
let respond: (address: string, init?: RequestInit) => Promise<Response>;
const realFetch = window.fetch;

beforeEach(() => {
  requestedUrls.length = 0;
  respond = async () => Response.json({});
  window.fetch = (address, init) => {
    requestedUrls.push(String(address));
    return respond(String(address), init);
  };
});
afterEach(() => {
  window.fetch = realFetch;
  Reflect.deleteProperty(navigator, 'onLine');
});

test("redirects requests for the marketplace's sites to the page's own origin", async () => {
  createNetwork(() => ({}));
  await fetch('https://www.corvane.example/norrashoppinglists/api/getlistitems?a=1');
  expect(requestedUrls).toEqual(['/norrashoppinglists/api/getlistitems?a=1']);
});

test("the host's remote settings replace those in the service's response", async () => {
  respond = async () => Response.json({ remoteSettings: { isJ4Eligible: 'false', isTolloOwner: 'true' } });
  createNetwork(() => ({ remoteSettings: { isJ4Eligible: 'true' } }));
  const settings = await (await fetch('https://any.example/api/getremotesettings')).json();
  expect(settings).toEqual({ remoteSettings: { isJ4Eligible: 'true', isTolloOwner: 'true' } });
});

test('sends the session of its own customer after another window has signed in another one', async () => {
  createNetwork(() => ({ user: { name: 'ann', isSolvo: false } }));
  setSessionCookie({ user: { name: 'sam', isSolvo: false } });
  await fetch('https://www.corvane.example/gp/orbel/get-address-selections.html', { credentials: 'include' });
  expect(document.cookie).toContain('token-of-ann');
});

test('offline, requests fail, including those in flight', async () => {
  const onOffline = vi.fn();
  window.addEventListener('offline', onOffline, { once: true });
  respond = (_, init) =>
    new Promise((_, reject) => {
      init?.signal?.addEventListener('abort', () => reject(init.signal?.reason));
    });
  const network = createNetwork(() => ({}));
  const pendingRequest = fetch('/api/slow');
  network.setConnected(false);
  await expect(pendingRequest).rejects.toThrow('Network request failed');
  expect([navigator.onLine, onOffline.mock.calls.length]).toEqual([false, 1]);

  respond = async () => Response.json({});
  network.setConnected(true);
  await expect(fetch('/api/slow')).resolves.toBeDefined();
  expect(navigator.onLine).toBe(true);
});

test('is online if the page loads on a machine without a network', () => {
  const reported = vi.spyOn(Navigator.prototype, 'onLine', 'get').mockReturnValue(false);
  const network = createNetwork(() => ({}));
  expect(navigator.onLine).toBe(true);
  network.setConnected(false);
  expect(navigator.onLine).toBe(false);
  reported.mockRestore();
});
