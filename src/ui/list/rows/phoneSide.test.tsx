import { render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
// By its full name: the tests' module resolution would take the browser's side.
import { createRowMotion, MovingRow } from './rowMotion.tsx';

test('on phones, a row tells the end of its last movement, and where a finger has caught it', () => {
  const motion = createRowMotion();
  render(<MovingRow motion={motion} gestures={undefined} testID="row" />);
  const onEnd = vi.fn();
  motion.place(30);
  expect(motion.halt()).toBe(30);
  motion.fade(0, () => onEnd('faded'));
  motion.slide(-80, () => onEnd('slid'));
  expect(motion.halt()).toBe(-80);
  expect(onEnd.mock.calls).toEqual([['faded'], ['slid']]);
  expect(screen.getByTestId('row')).toBeDefined();
});
