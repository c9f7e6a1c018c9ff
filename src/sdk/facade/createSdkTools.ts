import { createConcurrencyLimiter } from '~/sdk/http/concurrencyLimiter';
import { createMetrics } from '~/sdk/metrics/createMetrics';
import { KOVARecorder } from '../config/kovaRecorder';
import { SDKModuleInjectionManager } from '../config/moduleInjection';
import type { AuthTokenGetter } from '../config/sdkConfig';
import { SDKSessionData } from '../config/sessionData';
import type { SdkDependencies, SdkTools } from '../config/tools';
import { SDKTrivexConfig } from '../config/trivexConfig';
import type { Fetch } from '../http/fetch';
import { NetworkClient } from '../http/networkClient';
import { messageOf } from '../http/requestError';
import { STATUS } from '../http/status';
import { createAuthTokenGetter } from '../services/authToken';
import { createListServices } from '../services/clients';

/**
 * Creates the dependencies of one SDK instance. They work once the host's modules and the configuration have been set.
 */
export function createSdkTools(dependencies: SdkDependencies): SdkTools {
  // Destructure `fetch`: browsers reject it as a method of any object but `window`.
  const { clock, timers, randomBytes, getState, isOnline, getQueueOwner, fetch: send } = dependencies;
  const modules = new SDKModuleInjectionManager();
  const getToken = createAuthTokenGetter(modules.getAuthService, dependencies);
  let canGetToken = true;
  const authTokenGetter: AuthTokenGetter = async (customer) => {
    try {
      const token = await getToken(customer);
      canGetToken = true;
      return token;
    } catch (error) {
      canGetToken = messageOf(error) !== STATUS.NETWORK_FAILURE.text;
      throw error;
    }
  };
  const fetch: Fetch = async (url, request) => {
    const response = await send(url, request);
    // Analytics events need no token. Their responses would switch to online, where the next read fails and records
    // another event: an endless loop.
    if (canGetToken) dependencies.onResponse(response.ok);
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
    authTokenGetter,
  };
  const services = createListServices(base);
  return { ...base, services, metrics: createMetrics({ ...base, services }) };
}
