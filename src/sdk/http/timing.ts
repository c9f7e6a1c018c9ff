import type { Timers } from '~/platform/interfaces';

export const wait = (timers: Timers, milliseconds: number) =>
  new Promise<void>((resolve) => timers.set(resolve, milliseconds));

/** Settles like `pending`, or rejects on timeout with the error from `onTimeout`, which can also abort the work. */
export function withTimeout<T>(
  timers: Timers,
  pending: Promise<T>,
  milliseconds: number,
  onTimeout = () => new Error('Timed out'),
): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = timers.set(() => reject(onTimeout()), milliseconds);
    pending.then(resolve, reject).finally(() => timers.clear(timer));
  });
}

/** Attempts are numbered from 1. Rejects with the error of the last one. */
export async function retry<T>(
  attempt: (number: number) => Promise<T>,
  shouldRetry: (error: unknown, number: number) => boolean,
  pause: (number: number) => Promise<void>,
): Promise<T> {
  for (let number = 1; ; number += 1) {
    try {
      return await attempt(number);
    } catch (error) {
      if (!shouldRetry(error, number)) throw error;
      await pause(number);
    }
  }
}

/** Retries with growing pauses: (factor^k - 1) × delay after the k-th failure. */
export const retryWithBackoff = <T>(
  timers: Timers,
  attempt: (number: number) => Promise<T>,
  { retries, delay, factor }: { retries: number; delay: number; factor: number },
): Promise<T> =>
  retry(
    attempt,
    (_, number) => number <= retries,
    (number) => wait(timers, Math.max(0, (factor ** number - 1) * delay)),
  );
