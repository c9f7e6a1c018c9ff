import type { HostSettings } from './settings';
import { addressHere } from './sites';

/** Some settings of the customer come from the maker's services: those set on this page are laid over the answers. */
const fromServices = {
  getpreferences: ({ treatments }: HostSettings) => ({ trivexTreatments: treatments }),
  getremotesettings: ({ remoteSettings }: HostSettings) => ({ remoteSettings }),
};

/** The device's network, whose requests go to the stand-in services. */
export function createNetwork(settings: () => HostSettings) {
  const send = window.fetch.bind(window);
  let reception = new AbortController();
  const isConnected = () => !reception.signal.aborted;

  window.fetch = async (input, init) => {
    if (input instanceof Request) return send(input, init); // none of the screen's
    const address = addressHere(String(input));
    const signal = init?.signal ? AbortSignal.any([reception.signal, init.signal]) : reception.signal;
    return layOver(await send(address, { ...init, signal }), address, settings());
  };
  Object.defineProperty(navigator, 'onLine', {
    configurable: true,
    get: () => isConnected() && Reflect.get(Navigator.prototype, 'onLine', navigator),
  });

  return {
    setConnected(shallConnect: boolean) {
      if (shallConnect === isConnected()) return;
      if (shallConnect) reception = new AbortController();
      // Requests under way are lost as well, with the error that phones give.
      else reception.abort(new TypeError('Network request failed'));
      window.dispatchEvent(new Event(shallConnect ? 'online' : 'offline'));
    },
  };
}

/** The services' answer, with what the settings have for it. */
export async function layOver(answer: Response, address: string, settings: HostSettings): Promise<Response> {
  const operation = Object.entries(fromServices).find(([name]) => address.includes(`/${name}`));
  if (!operation || !answer.ok) return answer;
  const body: Record<string, object> = await answer.json();
  for (const [name, values] of Object.entries(operation[1](settings))) body[name] = { ...body[name], ...values };
  return Response.json(body);
}
