import { toLocalUrl } from './localUrls';
import type { HostSettings } from './settings';
import { setSessionCookie } from './siteSession';

/** The services decide on treatments and remote settings. The host's settings replace single values in responses. */
const responseOverrides = {
  getpreferences: ({ treatments }: HostSettings) => ({ trivexTreatments: treatments }),
  getremotesettings: ({ remoteSettings }: HostSettings) => ({ remoteSettings }),
};

/** Replaces `window.fetch` by one that sends all requests to the mock services, and fails while disconnected. */
export function createNetwork(settings: () => HostSettings) {
  const send = window.fetch.bind(window);
  let connection = new AbortController();
  const isConnected = () => !connection.signal.aborted;
  const isBrowserOnline = (): boolean => Reflect.get(Navigator.prototype, 'onLine', navigator);
  // Without any network, browsers report that they are offline, but still reach services on the same machine.
  const hasOnlyLocalServices = !isBrowserOnline();

  window.fetch = async (input, init) => {
    if (input instanceof Request) return send(input, init); // never sent by the screen
    const address = toLocalUrl(String(input));
    // All windows share the cookie, and another one may have signed in another customer.
    if (init?.credentials === 'include') setSessionCookie(settings());
    const signal = init?.signal ? AbortSignal.any([connection.signal, init.signal]) : connection.signal;
    return overrideResponse(await send(address, { ...init, signal }), address, settings());
  };
  Object.defineProperty(navigator, 'onLine', {
    configurable: true,
    get: () => isConnected() && (hasOnlyLocalServices || isBrowserOnline()),
  });

  return {
    setConnected(shouldConnect: boolean) {
      if (shouldConnect === isConnected()) return;
      if (shouldConnect) connection = new AbortController();
      // Requests in flight fail, too, with the same error as on phones.
      else connection.abort(new TypeError('Network request failed'));
      window.dispatchEvent(new Event(shouldConnect ? 'online' : 'offline'));
    },
  };
}

/** Returns the response with the values from the settings, if it is one of `responseOverrides`. */
export async function overrideResponse(response: Response, address: string, settings: HostSettings): Promise<Response> {
  const operation = Object.entries(responseOverrides).find(([name]) => address.includes(`/${name}`));
  if (!operation || !response.ok) return response;
  const body: Record<string, object> = await response.json();
  for (const [name, values] of Object.entries(operation[1](settings))) body[name] = { ...body[name], ...values };
  return Response.json(body);
}
