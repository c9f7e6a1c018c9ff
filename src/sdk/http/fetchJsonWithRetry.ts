import type { Timers } from '~/platform/interfaces';
import type { Fetch, HttpRequest } from './fetch';
import { fetchWithBody } from './fetchWithBody';
import { messageOf } from './requestError';
import { retry, wait, withTimeout } from './timing';

const RETRY_DELAY_MS = 100;

export type FetchJsonOptions = {
  /** Begins the texts of all failures. The dashboards know a client by it, and by these two. */
  readonly label: string;
  readonly messages: { readonly timedOut: string; readonly noResponse: string };

  readonly method: 'GET' | 'POST';
  readonly url: string;
  /** Called for each attempt. */
  prepare(): Promise<Omit<HttpRequest, 'method' | 'signal'>>;
  readonly attempts: number;
  /** Of one attempt, in milliseconds. */
  readonly timeout: number;
  /** An attempt that takes too long goes on, and nobody hears of it any more: true ends it, so that it changes nothing. */
  readonly shouldAbortOnTimeout?: boolean;
  readonly acceptedStatus: readonly number[];
  /** Called as an attempt begins. What it returns hears how the attempt ended, also one that took too long. */
  measure?(): (failure?: string) => void;
};

class TransportFailure extends Error {}

/**
 * The request of all clients that online shopping uses. Only one that nobody answered goes out again; all else fails at
 * once. Returns the JSON of the answer; nothing where the answer says that it has no content.
 */
export async function fetchJsonWithRetry(
  { fetch, timers }: { readonly fetch: Fetch; readonly timers: Timers },
  {
    label,
    messages,
    method,
    url,
    prepare,
    attempts,
    timeout,
    shouldAbortOnTimeout,
    acceptedStatus,
    measure,
  }: FetchJsonOptions,
): Promise<unknown> {
  async function send(request: HttpRequest, end?: (failure?: string) => void) {
    try {
      const response = await fetchWithBody(fetch, url, request).catch((error) => {
        throw new TransportFailure(messageOf(error));
      });
      if (!acceptedStatus.includes(response.status)) {
        throw new Error(`${label}#fetch failure when calling ${method} ${url}`);
      }
      const content: unknown = response.status === 204 ? undefined : JSON.parse(response.text);
      end?.();
      return content;
    } catch (error) {
      end?.(messageOf(error));
      throw error;
    }
  }

  const attempt = async () => {
    const end = measure?.();
    const controller = shouldAbortOnTimeout ? new AbortController() : undefined;
    const request = { method, ...(await prepare()), ...(controller && { signal: controller.signal }) };
    return withTimeout(timers, send(request, end), timeout, () => {
      controller?.abort();
      return new Error(`${label}#fetch ${messages.timedOut} of ${timeout} when calling ${method} ${url}`);
    });
  };

  try {
    const shouldRetry = (error: unknown, number: number) => error instanceof TransportFailure && number < attempts;
    return await retry(attempt, shouldRetry, () => wait(timers, RETRY_DELAY_MS));
  } catch (error) {
    if (!(error instanceof TransportFailure)) throw error;
    throw new Error(`${label}#fetch ${messages.noResponse} - ${method} ${url} ${error.message}.`);
  }
}
