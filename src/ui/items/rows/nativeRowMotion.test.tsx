import { fireEvent, render, screen } from '@testing-library/react';
import { View } from 'react-native';
import { expect, test, vi } from 'vitest';
import { ListControlsContext } from './listControls';
// With its extension: without it, tests resolve to the `.web` file.
import { createRowMotion, MovingRow } from './rowMotion.tsx';
import { swipeableManager } from './swipeableManager';
import { useSwipe } from './useSwipe';

test('on phones, movements of a row call back when they end, and a stopped slide returns the position', () => {
  const motion = createRowMotion();
  render(<MovingRow motion={motion} gestures={undefined} testID="row" />);
  const onEnd = vi.fn();
  motion.place(30);
  expect(motion.stopSlide()).toBe(30);
  motion.fade(0, () => onEnd('faded'));
  motion.slide(-80, () => onEnd('slid'));
  expect(motion.stopSlide()).toBe(-80);
  expect(onEnd.mock.calls).toEqual([['faded'], ['slid']]);
  expect(screen.getByTestId('row')).toBeDefined();
});

const motion = createRowMotion();
const options = { range: { min: -80, max: 0 }, buttonWidth: 80, exitDistance: 390, onCheckOff() {} };
const Row = () => <View {...useSwipe(motion, options).gestures} testID="row" />;

test.each<[string, (leave: () => void) => void]>([
  ['the finger lifts', () => touch('touchEnd', 140)],
  ['the row unmounts', (leave) => leave()],
])('a swipe keeps the list from scrolling until %s', (_, end) => {
  const setScrollLocked = vi.fn();
  const { unmount } = render(
    <ListControlsContext value={{ setScrollLocked }}>
      <Row />
    </ListControlsContext>,
  );
  touch('touchStart', 200);
  touch('touchMove', 195);
  expect(setScrollLocked).not.toHaveBeenCalled();
  touch('touchMove', 140);
  expect(setScrollLocked.mock.calls).toEqual([[true]]);
  end(unmount);
  expect(setScrollLocked.mock.calls).toEqual([[true], [false]]);
});

test('a row swiped open stays open if the list has scrolled under the finger, but closes when it scrolls later', () => {
  render(<Row />);
  const scroll = () => swipeableManager.recenterAndSetSwipeable({});
  touch('touchStart', 200);
  touch('touchMove', 140);
  scroll();
  touch('touchMove', 130);
  touch('touchEnd', 130);
  expect(motion.stopSlide()).toBe(-80);
  scroll();
  expect(motion.stopSlide()).toBe(0);
});

function touch(type: 'touchStart' | 'touchMove' | 'touchEnd', pageX: number) {
  const target = screen.getByTestId('row');
  const finger = { identifier: 1, target, pageX, pageY: 300, clientX: pageX, clientY: 300 };
  fireEvent[type](target, { touches: type === 'touchEnd' ? [] : [finger], changedTouches: [finger] });
}
