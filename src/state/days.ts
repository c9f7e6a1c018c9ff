import { DAY } from '~/platform/time';

/** Returns a time of day in the device's time zone, `dayOffset` days from today. */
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

/** Returns a time of today in the device's time zone. */
export const getCurrentTime = (hours: number, minutes: number, seconds: number, milliseconds: number): number =>
  getCustomTime(0, hours, minutes, seconds, milliseconds);

/** Returns the number of full 24-hour days since `time`. */
export const getDaysFromLastActiveDate = (time: number, now = Date.now()): number => Math.floor((now - time) / DAY);
