import { expect, test } from 'vitest';
import { getCustomTime, getDaysFromLastActiveDate } from './days';

const HOUR = 3_600_000;

test('counts calendar days for dates, and 24-hour days for elapsed time', () => {
  const now = new Date(2026, 2, 1, 15, 30).getTime();
  expect(getCustomTime(-1, 0, 0, 0, 0, now)).toBe(new Date(2026, 1, 28).getTime());
  expect(getCustomTime(-30, 8, 5, 0, 0, now)).toBe(new Date(2026, 0, 30, 8, 5).getTime());
  expect([23, 25, 48].map((hours) => getDaysFromLastActiveDate(now - hours * HOUR, now))).toEqual([0, 1, 2]);
});
