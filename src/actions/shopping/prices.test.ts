import { expect, test } from 'vitest';
import { buildRenderableDiscountPercentOff, buildRenderablePrice } from './prices';

test.each([
  ['USD', 2, 'POUND', '$2.00/lb'],
  ['GBP', 2, 'UNIT', '£2'],
  ['CHF', 3.5, 'BUNCH', '$3.5/bunch'],
  ['EUR', 1.5, undefined, '€1.50'],
  ['USD', 0, 'UNIT', undefined],
  ['USD', undefined, 'UNIT', undefined],
])('%s %s for a %s reads %s', (currency, amount, unit, text) => {
  expect(buildRenderablePrice(currency, amount, unit)).toBe(text);
});

test.each([
  [2, 3, '33%'],
  [3, 3, '0%'],
  [3, 2, '-50%'],
  [3, 0, undefined],
  [undefined, 3, undefined],
])('%s in place of %s saves %s', (buying, regular, text) => {
  expect(buildRenderableDiscountPercentOff(buying, regular)).toBe(text);
});
