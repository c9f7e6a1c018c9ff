import { DAY } from '~/platform/time';

/** A time of day as the customer's clock has it, so many days from today. */
export function getCustomTime(
  dayOffset: number,
  hours: number,
  minutes: number,
  seconds: number,
  milliseconds: number,
  now = Date.now(),
): number {
  const date = new Date(now);
  date.setDate(date.getDate() + dayOffset);
  return date.setHours(hours, minutes, seconds, milliseconds);
}

/** Whole days of 24 hours since then. */
export const getDaysFromLastActiveDate = (time: number, now = Date.now()): number => Math.floor((now - time) / DAY);
