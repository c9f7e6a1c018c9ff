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

/** Builds one complete set. It works as soon as the host's modules and the configuration have been put into it. */
export function createSdkTools(dependencies: SdkDependencies): SdkTools {
  // Taken out of its record: a browser's fetch refuses to be called as the method of anything but the window.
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
    authTokenGetter: createAuthTokenGetter(modules.getAuthService, dependencies),
  };
  const services = createListServices(base);
  return { ...base, services, metrics: createMetrics({ ...base, services }) };
}
