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
/** Made lower than it was opened, to fit above a keyboard. */
const lowered = { initial: 600, maximum: 500, settled: 500 };

test('a height out of range is replaced, not brought into range', () => {
  const requested = [undefined, 0, 0.1, 0.9, 0.95, 1];
  expect(requested.map((fraction) => fractionOrDefault(fraction, 0.25))).toEqual([0.25, 0.25, 0.1, 0.9, 0.25, 0.25]);
});

test.each<[string, typeof atInitial, boolean, [dx: number, dy: number], boolean]>([
  ['25 points are a tap that slipped', atInitial, false, [5, 20], false],
  ['26 points are a drag, down', atInitial, false, [5, 21], true],
  ['or up', atInitial, false, [0, -26], true],
  ['a sideways drag is the content’s', atInitial, false, [40, 39], false],
  ['at the maximum an upward drag scrolls the content', atMaximum, false, [0, -50], false],
  ['a downward one moves the sheet', atMaximum, false, [0, 26], true],
  ['unless the content is scrolled', atMaximum, true, [0, 50], false],
])('%s', (_, heights, isScrolled, [dx, dy], expected) => {
  expect(shouldCaptureDrag(heights, isScrolled, { dx, dy })).toBe(expected);
});

test.each<[string, typeof atInitial, number, ReleaseAction]>([
  ['100 points down are too few', atInitial, 100, 'springBack'],
  ['101 close the sheet', atInitial, 101, 'hide'],
  ['the least upward drag opens it fully', atInitial, -1, 'toMaximum'],
  ['from the maximum it goes back to where it began', atMaximum, 101, 'toInitial'],
  ['it has nowhere to go up from there', atMaximum, -300, 'springBack'],
  ['a sheet of one height closes', fixed, 101, 'hide'],
  ['and lets its content scroll', fixed, -1, 'toMaximum'],
  ['a lowered sheet closes instead of rising', lowered, 101, 'hide'],
])('let go: %s', (_, heights, dy, expected) => {
  expect(getReleaseAction(heights, dy)).toBe(expected);
});

test('the sheet follows the finger and stretches beyond its maximum', () => {
  expect([50, 0, -399].map((dy) => draggedHeight(atInitial, dy))).toEqual([150, 200, 599]);
  expect(draggedHeight(atInitial, -400)).toBe(620);
  expect(draggedHeight({ ...lowered, settled: 600 }, 20)).toBe(580);
});

test('a drag taken from the content is caught up with, without a jump', () => {
  expect([26, 39, 52, 80].map((dy) => catchUpDrag(dy, 26))).toEqual([0, 26, 52, 80]);
  expect([-26, -39, -52, 10].map((dy) => catchUpDrag(dy, -26))).toEqual([0, -26, -52, 10]);
  expect([0, 1, -1].map((dy) => catchUpDrag(dy, 0))).toEqual([0, 1, -1]);
});
