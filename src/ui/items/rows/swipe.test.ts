import { expect, test, vi } from 'vitest';
import { createSwipeableManager } from './swipeableManager';
import { getSwipeOutcome, isSwipe, type SwipeOutcome, withRubberBand } from './swipeRules';

test.each<[string, { x: number; speed?: number; from?: number }, SwipeOutcome]>([
  ['far enough to the right it is checked off', { x: 111 }, 'checkOff'],
  ['not so far it comes back', { x: 109 }, 'close'],
  ['a quick flick is far enough', { x: 40, speed: 1 }, 'checkOff'],
  ['unless it goes back', { x: 111, speed: -0.5 }, 'close'],
  ['to the left it opens', { x: -41 }, 'open'],
  ['an open row is only closed, however hard', { x: 30, speed: 3, from: -80 }, 'close'],
])('a row is let go: %s', (_, { x, speed = 0, from = 0 }, expected) => {
  expect(getSwipeOutcome(x, speed, from, 80)).toBe(expected);
});

test('a row follows a finger that goes sideways, and hardly beyond its range', () => {
  expect([isSwipe(9, 5), isSwipe(-9, 5), isSwipe(9, 7), isSwipe(8, 0)]).toEqual([true, true, false, false]);
  const completed = { min: -80, max: 0 };
  expect([-50, -80, -120, 60].map((x) => withRubberBand(x, completed))).toEqual([-50, -80, -90, 0]);
});

test('one row is open at a time, and whatever is no row closes it', () => {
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
