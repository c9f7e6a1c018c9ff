import { KOVARecorder } from '../config/kovaRecorder';
import { SDKModuleInjectionManager } from '../config/moduleInjection';
import { SDKSessionData } from '../config/sessionData';
import type { SdkPorts, SdkTools } from '../config/tools';
import { SDKTrivexConfig } from '../config/trivexConfig';
import type { Fetch } from '../http/fetch';
import { createLane } from '../http/lane';
import { NetworkClient } from '../http/networkClient';
import { createMetrics } from '../metrics/startMetrics';
import { createAuthTokenGetter } from '../services/authToken';
import { createListServices } from '../services/clients';

/** Builds one complete set. It works as soon as the host's modules and the configuration have been put into it. */
export function createSdkTools(ports: SdkPorts): SdkTools {
  // Taken out of its record: a browser's fetch refuses to be called as the method of anything but the window.
  const { clock, timers, randomBytes, getState, isOnline, getOwner, fetch: send } = ports;
  const modules = new SDKModuleInjectionManager();
  const fetch: Fetch = async (url, request) => {
    const response = await send(url, request);
    ports.onAnswered(response.ok);
    return response;
  };
  const kova: SdkTools['kova'] = {
    start: (name, startTime = clock.now(), outcomeNames) =>
      new KOVARecorder({ clock, modules }, name, startTime, outcomeNames),
  };
  const base = {
    clock,
    timers,
    randomBytes,
    fetch,
    getState,
    isOnline,
    getOwner,
    modules,
    kova,
    sessionData: new SDKSessionData(modules),
    trivexConfig: new SDKTrivexConfig(),
    networkClient: new NetworkClient({ fetch, timers }),
    eventLane: createLane(2),
    authTokenGetter: createAuthTokenGetter(modules.getAuthService, ports),
  };
  const services = createListServices(base);
  return { ...base, services, metrics: createMetrics({ ...base, services }) };
}
