import type { Timers } from '~/platform/interfaces';
import { withTimeout } from '~/sdk/http/timing';

/**
 * While start-up waits, the page hides the stored lists. Looking up a link's store or list can take over 20 s, and a
 * host call may never return.
 */
const MAX_WAIT_MS = 5_000;

/** Use it for everything that start-up waits for but can do without. */
export const withStartTimeout = <T>(timers: Timers, pending: Promise<T>): Promise<T> =>
  withTimeout(timers, pending, MAX_WAIT_MS);
