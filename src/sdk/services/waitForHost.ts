import type { TimerHandle, Timers } from '~/platform/interfaces';
import { RequestError } from '../http/requestError';
import { STATUS } from '../http/status';
import { withTimeout } from '../http/timing';

/** Long enough for a host that first renews the access token. */
const MAX_WAIT_MS = 30_000;

/** Short: the customer's change shows only afterwards. */
const MAX_WAIT_FOR_DETAILS_MS = 2_000;

/**
 * Rejects on timeout as if there were no network: nothing has been sent, so the request can simply be repeated. Use it
 * for everything that a request needs from the host. Otherwise, a single call that never returns can block the list
 * until the next start.
 */
export const waitForHost = <T>(timers: Timers, pending: Promise<T>): Promise<T> =>
  withTimeout(timers, pending, MAX_WAIT_MS, () => new RequestError(STATUS.NETWORK_FAILURE.text, false));

/** For details that a request can do without. Resolves to `undefined` if the host fails or takes too long. */
export const waitForHostDetails = <T>(timers: Timers, pending: Promise<T>): Promise<T | undefined> =>
  withTimeout(timers, pending, MAX_WAIT_FOR_DETAILS_MS).catch(() => undefined);

/**
 * Asks again every 30 seconds, and settles with the first response. Use it for what the page can't open without: the
 * host may be slow, or never respond to one of the calls.
 */
export function askUntilHostResponds<T>(timers: Timers, ask: () => Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    let timer: TimerHandle;
    async function askOnce() {
      timer = timers.set(askOnce, MAX_WAIT_MS);
      try {
        resolve(await ask());
      } catch (error) {
        reject(error);
      } finally {
        timers.clear(timer);
      }
    }
    void askOnce();
  });
}
