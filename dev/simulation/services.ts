/** The mock services behind a simulated network, whose conditions the caller sets for each request. */
import type { Fetch, HttpRequest } from '~/sdk/http/fetch';
import { toLocalUrl } from '../host/localUrls';
import { handle, isServicePath } from '../services/handle';
import { bodyText, queryOf, type ServiceRequest, type ServiceResponse, text } from '../services/http';
import type { World } from '../services/world';
import { worlds } from '../services/worlds';
import type { VirtualTime } from './virtualTime';

export type NetworkConditions = {
  requestDelayMs: number;
  responseDelayMs: number;
  /** The request never arrives. */
  isRequestLost?: boolean;
  /** The service carries out the request, but its response never arrives. */
  isResponseLost?: boolean;
  /** Sent by the service instead of carrying out the request. */
  rejection?: ServiceResponse;
};

/** Whether the request sends an analytics event. */
export const isSink = ({ path }: ServiceRequest): boolean =>
  path.endsWith('logevents') || path.endsWith('publishamplitude');

export class SimulatedServices {
  readonly world: World;
  private ids = 0;

  constructor(readonly time: VirtualTime) {
    this.world = worlds.empty(this.dependencies);
  }

  readonly dependencies = { now: () => this.time.now, newId: () => `id-${(++this.ids).toString(36)}` };

  /** Carries out the request at the current time and returns the response. */
  response(request: ServiceRequest): ServiceResponse {
    // Handling events would take half the time of a history.
    if (isSink(request)) return text('OK');
    return handle(this.world, request, this.dependencies);
  }

  /** `onRequest` is called when the service responds, `onResponse` when the response reaches the app or is lost. */
  createFetch(
    getConditions: (request: ServiceRequest) => NetworkConditions,
    onRequest?: (request: ServiceRequest, response: ServiceResponse) => void,
    onResponse?: (request: ServiceRequest, response: ServiceResponse, isReceived: boolean) => void,
  ): Fetch {
    return async (url, options) => {
      const request = readRequest(url, options);
      const { requestDelayMs, responseDelayMs, isRequestLost, isResponseLost, rejection } = getConditions(request);
      let isAborted = false;
      options.signal?.addEventListener('abort', () => {
        isAborted = true;
      });
      await this.time.sleep(requestDelayMs);
      // A request that was aborted in flight never reaches the service.
      if (isRequestLost || isAborted) return this.fail(responseDelayMs);
      const response = rejection ?? this.response(request);
      onRequest?.(request, response);
      const body = bodyText(response);
      await this.time.sleep(responseDelayMs);
      onResponse?.(request, response, !isResponseLost && !isAborted);
      return isResponseLost ? this.fail(0) : asResponse(response, body);
    };
  }

  private async fail(after: number): Promise<never> {
    await this.time.sleep(after);
    throw new TypeError('Network request failed');
  }
}

export function readRequest(url: string, { method, headers, body }: HttpRequest): ServiceRequest {
  const { pathname, searchParams } = new URL(toLocalUrl(url), 'http://localhost');
  if (!isServicePath(pathname)) throw new Error(`No mock service has the address ${url}`);
  const lowerCase = Object.fromEntries(Object.entries(headers).map(([name, value]) => [name.toLowerCase(), value]));
  const parsed = body === undefined ? undefined : JSON.parse(body);
  return { method, path: pathname, query: queryOf(searchParams), headers: lowerCase, body: parsed };
}

export const asResponse = ({ status, headers }: ServiceResponse, body: string) => ({
  ok: status >= 200 && status < 300,
  status,
  headers: { get: (name: string) => headers[name.toLowerCase()] ?? null },
  text: async () => body,
});
