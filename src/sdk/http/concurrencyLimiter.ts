/** Sends what may wait, one after another. */
export type ConcurrencyLimiter = <T>(send: () => Promise<T>) => Promise<T>;

/** Lets so many through at a time; the others follow in the order in which they came. */
export function createConcurrencyLimiter(maxConcurrent: number): ConcurrencyLimiter {
  let inFlight = 0;
  const pending: (() => void)[] = [];
  return async (send) => {
    if (inFlight < maxConcurrent) inFlight++;
    else await new Promise<void>((resolve) => pending.push(resolve));
    try {
      return await send();
    } finally {
      // Who comes next takes this place over.
      const next = pending.shift();
      if (next) next();
      else inFlight--;
    }
  };
}
