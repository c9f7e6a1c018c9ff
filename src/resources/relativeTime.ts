import type { Unsubscribe } from '~/platform/interfaces';
import { momentLocale } from './current';
import { type Language, relativeTimeForms } from './relativeTimeForms';

const minute = 60_000;
const hour = 60 * minute;
const day = 24 * hour;

const units = [
  ['year', 365 * day],
  ['month', 30 * day],
  ['day', day],
  ['hour', hour],
  ['minute', minute],
] as const;

/** Returns a text such as "5 minutes ago". Clocks differ, so a future time is treated as just past. */
export function relativeTime(time: number, now = Date.now()): string {
  const forms = relativeTimeForms[momentLocale().slice(0, 2) as Language];
  const elapsed = now - time;
  for (const [unit, length] of units) {
    if (elapsed < length) continue;
    const count = Math.floor(elapsed / length);
    const [one, several] = forms[unit];
    return count === 1 ? one : several.replace('{n}', String(count));
  }
  return forms.seconds;
}

const listeners = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;

/** Calls the listener once a minute. All listeners share one timer, which runs only while there are any. */
export function onMinutePassed(listener: () => void): Unsubscribe {
  listeners.add(listener);
  timer ??= setInterval(() => {
    for (const notify of listeners) notify();
  }, minute);
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    clearInterval(timer);
    timer = undefined;
  };
}
