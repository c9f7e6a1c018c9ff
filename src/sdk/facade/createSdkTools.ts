import { createConcurrencyLimiter } from '~/sdk/http/concurrencyLimiter';
import { createMetrics } from '~/sdk/metrics/createMetrics';
import { KOVARecorder } from '../config/kovaRecorder';
import { SDKModuleInjectionManager } from '../config/moduleInjection';
import { SDKSessionData } from '../config/sessionData';
import type { SdkDependencies, SdkTools } from '../config/tools';
import { SDKTrivexConfig } from '../config/trivexConfig';
import type { Fetch } from '../http/fetch';
import { NetworkClient } from '../http/networkClient';
import { createAuthTokenGetter } from '../services/authToken';
import { createListServices } from '../services/clients';
import { waitForHost } from '../services/waitForHost';

/**
 * Creates the dependencies of one SDK instance. They work once the host's modules and the configuration have been set.
 */
export function createSdkTools(dependencies: SdkDependencies): SdkTools {
  // Destructure `fetch`: browsers reject it as a method of any object but `window`.
  const { clock, timers, randomBytes, getState, isOnline, getQueueOwner, fetch: send } = dependencies;
  const modules = new SDKModuleInjectionManager();
  const fetch: Fetch = async (url, request) => {
    const response = await send(url, request);
    dependencies.onResponse(response.ok);
    return response;
  };
  const kova: SdkTools['kova'] = {
    start: (name, startTime = clock.now(), outcomeSuffixes) =>
      new KOVARecorder({ clock, modules }, name, startTime, outcomeSuffixes),
  };
  const getToken = createAuthTokenGetter(modules.getAuthService, dependencies);
  const base = {
    clock,
    timers,
    randomBytes,
    fetch,
    getState,
    isOnline,
    getQueueOwner,
    modules,
    kova,
    sessionData: new SDKSessionData(modules),
    trivexConfig: new SDKTrivexConfig(),
    networkClient: new NetworkClient({ fetch, timers }),
    limitEventRequests: createConcurrencyLimiter(2),
    authTokenGetter: (customer?: string) => waitForHost(timers, getToken(customer)),
  };
  const services = createListServices(base);
  return { ...base, services, metrics: createMetrics({ ...base, services }) };
}
