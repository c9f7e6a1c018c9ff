import { expect, test, vi } from 'vitest';
import { memoize } from './memoize';

test('the thirty texts asked last are remembered, however often they were asked; a pending answer is shared', () => {
  const search = vi.fn(async (text: string) => text);
  const remembered = memoize(search);
  const pending = remembered('first');
  expect(remembered('first')).toBe(pending);
  for (let count = 1; count < 30; count++) remembered(`text ${count}`);
  expect(remembered('first')).toBe(pending);
  expect(search).toHaveBeenCalledTimes(30);
  remembered('one more');
  expect(remembered('first')).not.toBe(pending);
});
