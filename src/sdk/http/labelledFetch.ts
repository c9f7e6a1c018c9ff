import type { Timers } from '~/platform/ports';
import { exchange } from './exchange';
import type { Fetch, HttpRequest } from './fetch';
import { messageOf } from './requestError';
import { retry, wait, withTimeout } from './timing';

const PAUSE = 100;

export type LabelledRequest = {
  /** Begins the texts of all failures. The dashboards know a client by it, and by these two. */
  readonly label: string;
  readonly texts: { readonly tooLate: string; readonly unanswered: string };

  readonly method: 'GET' | 'POST';
  readonly url: string;
  /** Called for each attempt. */
  prepare(): Promise<Omit<HttpRequest, 'method' | 'signal'>>;
  readonly attempts: number;
  /** Of one attempt, in milliseconds. */
  readonly timeout: number;
  /** An attempt that takes too long goes on, and nobody hears of it any more: true ends it, so that it changes nothing. */
  readonly isCancelledLate?: boolean;
  readonly acceptedStatus: readonly number[];
  /** Called as an attempt begins. What it returns hears how the attempt ended, also one that took too long. */
  measure?(): (failure?: string) => void;
};

class TransportFailure extends Error {}

/**
 * The request of all clients that online shopping uses. Only one that nobody answered goes out again; all else fails at
 * once. Returns the JSON of the answer; nothing where the answer says that it has no content.
 */
export async function labelledFetch(
  { fetch, timers }: { readonly fetch: Fetch; readonly timers: Timers },
  { label, texts, method, url, prepare, attempts, timeout, isCancelledLate, acceptedStatus, measure }: LabelledRequest,
): Promise<unknown> {
  async function send(request: HttpRequest, end?: (failure?: string) => void) {
    try {
      const answer = await exchange(fetch, url, request).catch((error) => {
        throw new TransportFailure(messageOf(error));
      });
      if (!acceptedStatus.includes(answer.status)) {
        throw new Error(`${label}#fetch failure when calling ${method} ${url}`);
      }
      const content: unknown = answer.status === 204 ? undefined : JSON.parse(answer.text);
      end?.();
      return content;
    } catch (error) {
      end?.(messageOf(error));
      throw error;
    }
  }

  const attempt = async () => {
    const end = measure?.();
    const controller = isCancelledLate ? new AbortController() : undefined;
    const request = { method, ...(await prepare()), ...(controller && { signal: controller.signal }) };
    return withTimeout(timers, send(request, end), timeout, () => {
      controller?.abort();
      return new Error(`${label}#fetch ${texts.tooLate} of ${timeout} when calling ${method} ${url}`);
    });
  };

  try {
    const isUnanswered = (error: unknown, number: number) => error instanceof TransportFailure && number < attempts;
    return await retry(attempt, isUnanswered, () => wait(timers, PAUSE));
  } catch (error) {
    if (!(error instanceof TransportFailure)) throw error;
    throw new Error(`${label}#fetch ${texts.unanswered} - ${method} ${url} ${error.message}.`);
  }
}
