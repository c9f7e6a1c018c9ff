import type { Timers } from '~/platform/interfaces';
import type { Fetch, HttpRequest } from './fetch';
import { retryWithBackoff, withTimeout } from './timing';

/** An answer with its whole body: one that breaks off half-way is no answer. */
export type ResponseWithBody = { isOk: boolean; status: number; isJson: boolean; text: string };

export async function fetchWithBody(fetch: Fetch, url: string, request: HttpRequest): Promise<ResponseWithBody> {
  const response = await fetch(url, request);
  const isJson = response.headers.get('Content-Type')?.includes('application/json') ?? false;
  return { isOk: response.ok, status: response.status, isJson, text: await response.text() };
}

export type Attempts = 1 | 2;
type Device = { fetch: Fetch; timers: Timers };

/** Any answer ends the attempts, a refusal too. `attempt` tells which of them was answered. */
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
      const answer = await withTimeout(timers, pending, timeout, () => {
        // Left running, it could still change something after its successor has.
        controller.abort();
        return new Error('Timed out');
      });
      return { ...answer, attempt };
    },
    { retries: attempts - 1, delay: 100, factor: 2 },
  );
