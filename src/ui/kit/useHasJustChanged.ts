import { useLayoutEffect, useRef } from 'react';
import { isWithin, systemClock } from '~/platform/time';

/** Returns a function that tells whether `value` has changed within the last `periodMs`. */
export function useHasJustChanged(value: unknown, periodMs: number): () => boolean {
  const last = useRef({ value, changedAt: Number.NEGATIVE_INFINITY });
  useLayoutEffect(() => {
    if (value !== last.current.value) last.current = { value, changedAt: systemClock.now() };
  }, [value]);
  return () => isWithin(periodMs, last.current.changedAt);
}
