/** Random choices. The same seed gives the same ones. */
export type Random = ReturnType<typeof createRandom>;

export function createRandom(seed: number) {
  let state = seed >>> 0;
  const next = () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  return {
    /** Returns `true` with this probability. */
    chance: (probability: number) => next() < probability,
    /** Returns a whole number from 0 to `limit - 1`. */
    below: (limit: number) => Math.floor(next() * limit),
    between: (least: number, most: number) => least + Math.floor(next() * (most - least + 1)),
    pick: <T>(entries: readonly T[]): T | undefined => entries[Math.floor(next() * entries.length)],
    bytes: (count: number) => Uint8Array.from({ length: count }, () => Math.floor(next() * 256)),
  };
}
