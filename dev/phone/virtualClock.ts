/**
 * The timers and the date of a simulated phone. Time passes only while a check waits, so a busy machine can't make the
 * check time out.
 */
import { repeat } from '~/platform/time';
import { VirtualTime } from '../simulation/virtualTime';

type Callback = (...values: unknown[]) => void;

export type VirtualClock = ReturnType<typeof createVirtualClock>;

export function createVirtualClock() {
  const time = new VirtualTime();
  const { timers, stop } = time.createTimers();

  return {
    now: () => time.now,
    /** Lets this time pass, and runs all timers that are due by then. */
    pass: (milliseconds: number) => time.pass(milliseconds),
    setTimeout: (callback: () => void, delay: number) => timers.set(callback, delay),
    /** Cancels all timers, now and later. */
    stop,

    /** What a script expects to find in its global scope. */
    globals: {
      setTimeout: (callback: Callback, delay = 0, ...values: unknown[]) => timers.set(() => callback(...values), delay),
      clearTimeout: timers.clear,
      // With an interval of 0 ms, virtual time would never advance.
      setInterval: (callback: Callback, delay = 0, ...values: unknown[]) =>
        repeat(timers, Math.max(delay, 1), () => callback(...values)),
      clearInterval: (stopInterval?: () => void) => stopInterval?.(),
      requestAnimationFrame: (callback: (now: number) => void) => timers.set(() => callback(time.now), 16),
      cancelAnimationFrame: timers.clear,
      nativePerformanceNow: () => time.now,
    },
    /** Wraps a script's `Date`, so that it returns virtual time as the current time. */
    wrapDate: (RealDate: DateConstructor): DateConstructor =>
      new Proxy(RealDate, {
        construct: (_, values) => new RealDate(...((values.length > 0 ? values : [time.now]) as [number])),
        get: (_, name) => (name === 'now' ? () => time.now : Reflect.get(RealDate, name)),
      }),
  };
}
