import type { Clock, Timers, Unsubscribe } from './interfaces';

/** One day in milliseconds. */
export const DAY = 86_400_000;

export const systemClock: Clock = { now: () => Date.now() };

/** Whether `time` was less than `duration` milliseconds ago. Not if the device's clock has been set back since then. */
export function isWithin(duration: number, time: number, clock = systemClock): boolean {
  const elapsed = clock.now() - time;
  return elapsed >= 0 && elapsed < duration;
}

export const systemTimers: Timers = {
  set: (callback, milliseconds) => setTimeout(callback, milliseconds),
  clear: (handle) => clearTimeout(handle as ReturnType<typeof setTimeout>),
};

/** Calls `callback` every `period` milliseconds, for the first time after one period. */
export function repeat(timers: Timers, period: number, callback: () => void): Unsubscribe {
  let timer = timers.set(next, period);
  function next() {
    timer = timers.set(next, period);
    callback();
  }
  return () => timers.clear(timer);
}
