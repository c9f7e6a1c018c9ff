import { createSdkTools } from '~/sdk/facade/createSdkTools';
import type { Fetch, HttpRequest } from '~/sdk/http/fetch';
import { createSdkConfig } from '~/sdk/services/createSdkConfig';
import type { RootState } from '~/sdk/state/rootState';
import { ann, people } from '../services/people';
import { createServices } from '../services/server';
import { setHostModules } from '../simulation/hostModules';

type SentRequest = HttpRequest & { url: string };

/**
 * Creates the tools of the list SDK for a device where Ann is signed in, with mock services of its own. Tests can read
 * its requests and counters, and sign in another customer. They pass a `fetch` if the service must return something
 * unusual.
 */
export function createSdkDevice({ fetch }: { fetch?: Fetch } = {}) {
  const services = createServices();
  const device = {
    services,
    sent: [] as SentRequest[],
    /** Operational counters by name. */
    counters: {} as Record<string, number>,
    signedIn: ann.directedId,
    owner: undefined as string | undefined,
    state: undefined as RootState | undefined,
  };

  const fetchFromServices: Fetch = async (url, request) => services.request(url, request);
  const tools = createSdkTools({
    clock: { now: Date.now },
    timers: { set: setTimeout, clear: (timer) => clearTimeout(timer as number) },
    randomBytes: (count) => crypto.getRandomValues(new Uint8Array(count)),
    fetch: async (url, request) => {
      device.sent.push({ ...request, url });
      return (fetch ?? fetchFromServices)(url, request);
    },
    getState: () => device.state,
    isOnline: () => true,
    getQueueOwner: () => device.owner,
    onCustomerChange: (directedId) => {
      device.owner = directedId;
    },
    onResponse: () => {},
  });

  const getSignedIn = () => people.find(({ directedId }) => directedId === device.signedIn);
  setHostModules(tools.modules, getSignedIn, (name, count) => {
    device.counters[name] = (device.counters[name] ?? 0) + count;
  });
  tools.modules.setSDKConfig(createSdkConfig(tools, false, false, {}));
  return Object.assign(device, { tools });
}
