import type { Timers } from '~/platform/interfaces';
import type { Fetch, HttpRequest } from './fetch';
import { retryWithBackoff, withTimeout } from './timing';

/** A response with its complete body. If the connection breaks while the body is read, there is no response. */
export type ResponseWithBody = { isOk: boolean; status: number; isJson: boolean; text: string };

export async function fetchWithBody(fetch: Fetch, url: string, request: HttpRequest): Promise<ResponseWithBody> {
  const response = await fetch(url, request);
  const isJson = response.headers.get('Content-Type')?.includes('application/json') ?? false;
  return { isOk: response.ok, status: response.status, isJson, text: await response.text() };
}

export type Attempts = 1 | 2;
type Device = { fetch: Fetch; timers: Timers };

/**
 * Retries only without a response: a rejection ends the attempts, too. `attempt` is the number of the attempt that got
 * the response.
 */
export const fetchRetryTimeout = (
  { fetch, timers }: Device,
  url: string,
  request: HttpRequest,
  timeout = 10_000,
  attempts: Attempts = 2,
): Promise<ResponseWithBody & { attempt: number }> =>
  retryWithBackoff(
    timers,
    async (attempt) => {
      const controller = new AbortController();
      const pending = fetchWithBody(fetch, url, { ...request, signal: controller.signal });
      const response = await withTimeout(timers, pending, timeout, () => {
        // Abort it: a late request could overwrite its retry.
        controller.abort();
        return new Error('Timed out');
      });
      return { ...response, attempt };
    },
    { retries: attempts - 1, delay: 100, factor: 2 },
  );
