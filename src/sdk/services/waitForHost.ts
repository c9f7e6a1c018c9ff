import type { Timers } from '~/platform/interfaces';
import { RequestError } from '../http/requestError';
import { STATUS } from '../http/status';
import { withTimeout } from '../http/timing';

/** Long enough for a host that first renews the access token. */
const MAX_WAIT_MS = 30_000;

/**
 * Rejects on timeout as if there were no network: nothing has been sent, so the request can simply be repeated. Use it
 * for everything that a request needs from the host. Otherwise, a single call that never returns can block the list
 * until the next start.
 */
export const waitForHost = <T>(timers: Timers, pending: Promise<T>): Promise<T> =>
  withTimeout(timers, pending, MAX_WAIT_MS, () => new RequestError(STATUS.NETWORK_FAILURE.text, false));
