import { toLocalUrl } from './localUrls';
import type { HostSettings } from './settings';

/** Some settings of the customer come from the maker's services: those set on this page are laid over the answers. */
const responseOverrides = {
  getpreferences: ({ treatments }: HostSettings) => ({ trivexTreatments: treatments }),
  getremotesettings: ({ remoteSettings }: HostSettings) => ({ remoteSettings }),
};

/** The device's network, whose requests go to the stand-in services. */
export function createNetwork(settings: () => HostSettings) {
  const send = window.fetch.bind(window);
  let connection = new AbortController();
  const isConnected = () => !connection.signal.aborted;

  window.fetch = async (input, init) => {
    if (input instanceof Request) return send(input, init); // none of the screen's
    const address = toLocalUrl(String(input));
    const signal = init?.signal ? AbortSignal.any([connection.signal, init.signal]) : connection.signal;
    return overrideResponse(await send(address, { ...init, signal }), address, settings());
  };
  Object.defineProperty(navigator, 'onLine', {
    configurable: true,
    get: () => isConnected() && Reflect.get(Navigator.prototype, 'onLine', navigator),
  });

  return {
    setConnected(shouldConnect: boolean) {
      if (shouldConnect === isConnected()) return;
      if (shouldConnect) connection = new AbortController();
      // Requests under way are lost as well, with the error that phones give.
      else connection.abort(new TypeError('Network request failed'));
      window.dispatchEvent(new Event(shouldConnect ? 'online' : 'offline'));
    },
  };
}

/** The services' answer, with what the settings have for it. */
export async function overrideResponse(response: Response, address: string, settings: HostSettings): Promise<Response> {
  const operation = Object.entries(responseOverrides).find(([name]) => address.includes(`/${name}`));
  if (!operation || !response.ok) return response;
  const body: Record<string, object> = await response.json();
  for (const [name, values] of Object.entries(operation[1](settings))) body[name] = { ...body[name], ...values };
  return Response.json(body);
}
