import { expect, test } from 'vitest';
import { buildRenderableDiscountPercentOff, buildRenderablePrice } from './prices';

test.each([
  ['USD', 2, 'POUND', '$2.00/lb'],
  ['GBP', 2, 'UNIT', '£2'],
  ['CHF', 3.5, 'BUNCH', '$3.5/bunch'],
  ['EUR', 1.5, undefined, '€1.50'],
  ['USD', 0, 'UNIT', undefined],
  ['USD', undefined, 'UNIT', undefined],
])('formats %s %s per %s as %s', (currency, amount, unit, expected) => {
  expect(buildRenderablePrice(currency, amount, unit)).toBe(expected);
});

test.each([
  [2, 3, '33%'],
  [3, 3, '0%'],
  [3, 2, '-50%'],
  [3, 0, undefined],
  [undefined, 3, undefined],
])('the discount of %s from %s is %s', (buying, regular, expected) => {
  expect(buildRenderableDiscountPercentOff(buying, regular)).toBe(expected);
});
