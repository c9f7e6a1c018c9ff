import { expect, test, vi } from 'vitest';
import { memoize } from './memoize';

test('caches the last 30 different searches, and shares a pending one', () => {
  const search = vi.fn(async (text: string) => text);
  const memoized = memoize(search);
  const pending = memoized('first');
  expect(memoized('first')).toBe(pending);
  for (let count = 1; count < 30; count++) memoized(`text ${count}`);
  expect(memoized('first')).toBe(pending);
  expect(search).toHaveBeenCalledTimes(30);
  memoized('one more');
  expect(memoized('first')).not.toBe(pending);
});
