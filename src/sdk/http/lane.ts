/** Sends what may wait, one after another. */
export type Lane = <T>(send: () => Promise<T>) => Promise<T>;

/** Lets so many through at a time; the others follow in the order in which they came. */
export function createLane(width: number): Lane {
  let underWay = 0;
  const waiting: (() => void)[] = [];
  return async (send) => {
    if (underWay < width) underWay++;
    else await new Promise<void>((resolve) => waiting.push(resolve));
    try {
      return await send();
    } finally {
      // Who comes next takes this place over.
      const next = waiting.shift();
      if (next) next();
      else underWay--;
    }
  };
}
