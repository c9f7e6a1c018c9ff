import type { HostSettings } from './settings';

/** Some settings of the customer come from the maker's services: those set on this page are laid over the answers. */
const fromServices = {
  getpreferences: ({ treatments }: HostSettings) => ({ trivexTreatments: treatments }),
  getremotesettings: ({ remoteSettings }: HostSettings) => ({ remoteSettings }),
};

/**
 * The device's network. The screen asks the maker's sites by their full addresses; here the stand-in services answer
 * for them all, at the page's own address.
 */
export function createNetwork(settings: () => HostSettings) {
  const send = window.fetch.bind(window);
  let reception = new AbortController();

  window.fetch = async (input, init) => {
    const { pathname, search } = new URL(input instanceof Request ? input.url : input, location.href);
    const signal = init?.signal ? AbortSignal.any([reception.signal, init.signal]) : reception.signal;
    const answer = await send(pathname + search, { ...init, signal });
    for (const [operation, chosen] of Object.entries(fromServices))
      if (answer.ok && pathname.includes(`/${operation}`)) return layOver(answer, chosen(settings()));
    return answer;
  };
  Object.defineProperty(navigator, 'onLine', { configurable: true, get: () => !reception.signal.aborted });

  return {
    setConnected(isConnected: boolean) {
      if (isConnected === navigator.onLine) return;
      if (isConnected) reception = new AbortController();
      // Requests under way are lost as well, with the error that phones give.
      else reception.abort(new TypeError('Network request failed'));
      window.dispatchEvent(new Event(isConnected ? 'online' : 'offline'));
    },
  };
}

async function layOver(answer: Response, chosen: Record<string, Record<string, string> | undefined>) {
  const body: Record<string, object> = await answer.json();
  for (const [name, values] of Object.entries(chosen)) body[name] = { ...body[name], ...values };
  return Response.json(body);
}
