import type { Timers } from '~/platform/interfaces';
import type { Fetch, HttpRequest } from './fetch';
import { fetchWithBody } from './fetchWithBody';
import { messageOf } from './requestError';
import { retry, wait, withTimeout } from './timing';

const RETRY_DELAY_MS = 100;

export type FetchJsonOptions = {
  /** Prefix of all error messages. The dashboards search for it, and for `messages`. */
  readonly label: string;
  readonly messages: { readonly timedOut: string; readonly noResponse: string };

  readonly method: 'GET' | 'POST';
  readonly url: string;
  /** Builds the request. Called for each attempt. */
  prepare(): Promise<Omit<HttpRequest, 'method' | 'signal'>>;
  readonly attempts: number;
  /** For each attempt, in milliseconds. */
  readonly timeout: number;
  /** `true` aborts a request on timeout, so that it can't take effect later. Otherwise it continues unobserved. */
  readonly shouldAbortOnTimeout?: boolean;
  readonly acceptedStatus: readonly number[];
  /** Called at the start of each attempt. The returned function is called at its end, even after a timeout. */
  measure?(): (failure?: string) => void;
};

class TransportFailure extends Error {}

/**
 * Sends a request of an online-shopping client. Retries only after a lost connection, not after a timeout or an error
 * status. Resolves to the parsed JSON, or to `undefined` for status 204.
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
