import type { Timers } from '~/platform/interfaces';
import type { KOVARecorder } from '../config/kovaRecorder';
import type { Fetch, HttpHeaders, HttpRequest } from './fetch';
import { type Attempts, fetchRetryTimeout, type ResponseWithBody } from './fetchWithBody';
import { isHtmlPage, NETWORK_ERROR, RequestError } from './requestError';

export const CONTENT_TYPE_HEADER = 'Content-Type';
export const CONTENT_TYPE = { APP_JSON: 'application/json' } as const;

/** Sends requests. Every failure becomes a `RequestError` whose message callers can compare. */
export class NetworkClient {
  constructor(private readonly device: { fetch: Fetch; timers: Timers }) {}

  /** `attempts` is 1 for a creation or clear: its outcome must be looked up before it may be sent again. */
  makeCall(
    counter: KOVARecorder,
    url: string,
    method: string,
    contentType: string,
    _operationName: string,
    headers: HttpHeaders,
    body?: unknown,
    attempts?: Attempts,
  ): Promise<unknown> {
    const request: HttpRequest = { method, headers: { [CONTENT_TYPE_HEADER]: contentType, ...headers } };
    if (body !== undefined) request.body = JSON.stringify(body);
    return this.buildResponse(counter, url, request, attempts);
  }

  async buildResponse(counter: KOVARecorder, url: string, request: HttpRequest, attempts?: Attempts): Promise<unknown> {
    const response = await fetchRetryTimeout(this.device, url, request, undefined, attempts).catch(() => {
      counter.recordStatus(false);
      throw NETWORK_ERROR;
    });
    // With an HTML page, not even a deletion has succeeded: the request has not reached the service.
    if (response.isOk && !isHtmlPage(response.text)) {
      counter.recordStatus(true);
      return readBody(response, true);
    }
    const wasRetried = response.attempt > 1;
    const body = readBody(response, wasRetried);
    counter.recordStatus(false);
    throw new RequestError(getFailureMessage(body), wasRetried, response.status);
  }
}

/** Returns `undefined` for an empty body, such as the response to a deletion. Its content type can still be JSON. */
function readBody({ status, isJson, text }: ResponseWithBody, mayHaveSucceeded: boolean): unknown {
  if (!text) return undefined;
  if (!isJson || isHtmlPage(text)) return text;
  try {
    return JSON.parse(text);
  } catch {
    throw new RequestError('The response is not valid JSON', mayHaveSucceeded, status);
  }
}

function getFailureMessage(body: unknown): string {
  if (body === undefined) return '';
  return typeof body === 'object' ? JSON.stringify(body) : String(body);
}
