import { expect, test, vi } from 'vitest';
import { createSwipeableManager } from './swipeableManager';
import { getSwipeOutcome, isSwipe, limitPosition, type SwipeOutcome } from './swipeRules';

test.each<[string, { x: number; speed?: number; from?: number }, SwipeOutcome]>([
  ['completes the item beyond the distance to the right', { x: 111 }, 'checkOff'],
  ['closes the row before that distance', { x: 109 }, 'close'],
  ['completes the item after a quick flick', { x: 40, speed: 1 }, 'checkOff'],
  ['closes the row if the finger moves back', { x: 111, speed: -0.5 }, 'close'],
  ['opens the row to the left', { x: -41 }, 'open'],
  ['only closes an open row, however fast the flick', { x: 30, speed: 3, from: -80 }, 'close'],
])('lifting the finger %s', (_, { x, speed = 0, from = 0 }, expected) => {
  expect(getSwipeOutcome(x, speed, from, 80)).toBe(expected);
});

test('a row follows sideways movements, and resists or stops at the end of its range', () => {
  expect([isSwipe(9, 5), isSwipe(-9, 5), isSwipe(9, 7), isSwipe(8, 0)]).toEqual([true, true, false, false]);
  const completed = { min: -80, max: 0 };
  expect([-50, -80, -120, 60].map((x) => limitPosition(x, completed))).toEqual([-50, -80, -90, 0]);
  expect([-50, -120, 60].map((x) => limitPosition(x, { ...completed, isStrict: true }))).toEqual([-50, -80, 0]);
});

test('only one row is open at a time, and a scroll event closes it', () => {
  const { recenterAndSetSwipeable, getActiveSwipeable } = createSwipeableManager();
  const [first, second] = [{ recenter: vi.fn() }, { recenter: vi.fn() }];
  recenterAndSetSwipeable(first);
  recenterAndSetSwipeable(first);
  expect(first.recenter).not.toHaveBeenCalled();
  recenterAndSetSwipeable(second);
  expect(first.recenter).toHaveBeenCalledOnce();
  recenterAndSetSwipeable({ nativeEvent: { contentOffset: { y: 10 } } });
  recenterAndSetSwipeable(null);
  expect(second.recenter).toHaveBeenCalledOnce();
  expect(getActiveSwipeable()).toBeUndefined();
});
