export type ConcurrencyLimiter = <T>(send: () => Promise<T>) => Promise<T>;

/** Runs at most `maxConcurrent` calls at a time; the others wait in order. */
export function createConcurrencyLimiter(maxConcurrent: number): ConcurrencyLimiter {
  let inFlight = 0;
  const pending: (() => void)[] = [];
  return async (send) => {
    if (inFlight < maxConcurrent) inFlight++;
    else await new Promise<void>((resolve) => pending.push(resolve));
    try {
      return await send();
    } finally {
      // The next call takes over this slot.
      const next = pending.shift();
      if (next) next();
      else inFlight--;
    }
  };
}
