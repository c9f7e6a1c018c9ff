import { expect, test } from 'vitest';
import { categories, categorize, categoryName } from './categories';

test.each([
  ['Sourdough loaf', 'Bakery'],
  ['Burger buns', 'Bakery'],
  ['Plain yoghurt, the large tub, or two small ones if the large is sold out', 'Dairy'],
  ['apple juice', 'Beverages'],
  ['Tomatoes', 'Produce'],
  ['strawberries', 'Produce'],
  ['Chopped tomatoes', 'Baking & Cooking'],
  ['Cream for the cake', 'Dairy'],
  ['Eggs', 'Dairy'],
  ['Zxqj 3000', 'Other'],
  ['', 'Other'],
])('"%s" belongs to %s', (name, category) => {
  expect(categoryName(categorize(name))).toBe(category);
});

test('"Other" is the last category', () => {
  expect(categories.at(-1)?.value).toBe('Other');
});
