import { expect, test } from 'vitest';
import {
  catchUpDrag,
  draggedHeight,
  fractionOrDefault,
  getReleaseAction,
  type ReleaseAction,
  shouldCaptureDrag,
} from './sheetRules';

const atInitial = { initial: 200, maximum: 600, settled: 200 };
const atMaximum = { ...atInitial, settled: 600 };
const fixed = { initial: 300, maximum: 300, settled: 300 };
/** Resized below its initial height, to fit above a keyboard. */
const lowered = { initial: 600, maximum: 500, settled: 500 };

test('replaces a height out of range with the fallback instead of clamping it', () => {
  const requested = [undefined, 0, 0.1, 0.9, 0.95, 1];
  expect(requested.map((fraction) => fractionOrDefault(fraction, 0.25))).toEqual([0.25, 0.25, 0.1, 0.9, 0.25, 0.25]);
});

test.each<[string, typeof atInitial, boolean, [dx: number, dy: number], boolean]>([
  ['a tap that slips 25 points is no drag', atInitial, false, [5, 20], false],
  ['26 points down are a drag', atInitial, false, [5, 21], true],
  ['26 points up are a drag', atInitial, false, [0, -26], true],
  ['a sideways drag belongs to the content', atInitial, false, [40, 39], false],
  ['at the maximum an upward drag scrolls the content', atMaximum, false, [0, -50], false],
  ['at the maximum a downward drag moves the sheet', atMaximum, false, [0, 26], true],
  ['at the maximum a downward drag scrolls scrolled content', atMaximum, true, [0, 50], false],
])('%s', (_, heights, isScrolled, [dx, dy], expected) => {
  expect(shouldCaptureDrag(heights, isScrolled, { dx, dy })).toBe(expected);
});

test.each<[string, typeof atInitial, number, ReleaseAction]>([
  ['100 points down are too short', atInitial, 100, 'springBack'],
  ['101 points down close the sheet', atInitial, 101, 'hide'],
  ['any upward drag opens it fully', atInitial, -1, 'toMaximum'],
  ['from the maximum it returns to its initial height', atMaximum, 101, 'toInitial'],
  ['at the maximum an upward drag springs back', atMaximum, -300, 'springBack'],
  ['a sheet with a fixed height closes', fixed, 101, 'hide'],
  ['a sheet with a fixed height lets its content scroll', fixed, -1, 'toMaximum'],
  ['a lowered sheet closes instead of rising', lowered, 101, 'hide'],
])('releasing a drag: %s', (_, heights, dy, expected) => {
  expect(getReleaseAction(heights, dy)).toBe(expected);
});

test('the sheet follows the finger and stretches beyond its maximum', () => {
  expect([50, 0, -399].map((dy) => draggedHeight(atInitial, dy))).toEqual([150, 200, 599]);
  expect(draggedHeight(atInitial, -400)).toBe(620);
  expect(draggedHeight({ ...lowered, settled: 600 }, 20)).toBe(580);
});

test('catches up with a drag captured from the content without a jump', () => {
  expect([26, 39, 52, 80].map((dy) => catchUpDrag(dy, 26))).toEqual([0, 26, 52, 80]);
  expect([-26, -39, -52, 10].map((dy) => catchUpDrag(dy, -26))).toEqual([0, -26, -52, 10]);
  expect([0, 1, -1].map((dy) => catchUpDrag(dy, 0))).toEqual([0, 1, -1]);
});
