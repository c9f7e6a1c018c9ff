import type { Timers } from '~/platform/interfaces';
import { wait, withTimeout } from '~/sdk/http/timing';

/**
 * While start-up waits, the page hides the stored lists. Looking up a link's store or list can take over 20 s, and a
 * host call may never return.
 */
const MAX_WAIT_MS = 5_000;

/** Use it for everything that start-up waits for but can do without. */
export const withStartTimeout = <T>(timers: Timers, pending: Promise<T>): Promise<T> =>
  withTimeout(timers, pending, MAX_WAIT_MS);

/** Resolves on timeout. Use it if start-up must end when `pending` rejects, but can go on without its result. */
export const waitAtStart = (timers: Timers, pending: Promise<void>): Promise<void> =>
  Promise.race([pending, wait(timers, MAX_WAIT_MS)]);
