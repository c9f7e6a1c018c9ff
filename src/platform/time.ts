import type { Clock, Timers } from './ports';

export const systemClock: Clock = { now: () => Date.now() };

export const systemTimers: Timers = {
  set: (callback, milliseconds) => setTimeout(callback, milliseconds),
  clear: (handle) => clearTimeout(handle as ReturnType<typeof setTimeout>),
};
