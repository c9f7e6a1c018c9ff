import { expect, test } from 'vitest';
import { isWithin } from './time';

test.each([
  ['just before', 900, true],
  ['too long before', 700, false],
  ['after it, because the clock has been set back', 300_000, false],
])('a time %s', (_, time, expected) => {
  expect(isWithin(300, time, { now: () => 1_000 })).toBe(expected);
});
