/*
 * Checks the assembled keyword dictionary as a whole, through the same function that gives the app
 * its suggestions. The test covers the form, order and uniqueness of the keywords, then the size
 * of each category, so adding, removing or moving a keyword means updating the numbers here.
 */
import { expect, test } from 'vitest';
import { getAutocompleteSuggestions } from './trie';

/** Don't rename the categories: the service uses the same names. */
const counts = {
  'Alcoholic Beverages': 103,
  Bakery: 260,
  'Baking & Cooking': 41,
  'Baking & Cooking Other': 28,
  'Baking Ingredients & Supplies': 586,
  'Beans & Grains': 3,
  Beverages: 37,
  'Breakfast & Cereal': 22,
  'Candy & Chocolate': 104,
  'Canned Goods, Jarred Goods, & Soups': 264,
  Cereal: 131,
  'Chips, Crackers, Cookies, & Mixed Nuts': 277,
  'Cleaning & Laundry': 444,
  'Coffee, Tea, & Hot Chocolate': 122,
  Condiments: 10,
  Dairy: 27,
  'Dairy, Cheese, & Eggs': 566,
  Deli: 3,
  'Deli Meats': 47,
  'Deli Other': 57,
  Dips: 36,
  'Dried Beans, Grains, Rice, & Seeds': 147,
  'Fresh Fruits & Vegetables': 598,
  'Fresh Herbs': 40,
  Frozen: 326,
  Gifts: 52,
  Household: 48,
  'Household Other': 1239,
  'Meat & Seafood': 318,
  Other: 671,
  'Other Beverages': 279,
  'Other Snacks': 84,
  'Packaged Fresh Fruits & Vegetables': 71,
  'Pasta & Noodles': 131,
  'Pasta Sauces': 19,
  'Personal Care': 529,
  Pharmacy: 412,
  'Pickled Vegetables': 41,
  Produce: 11,
  'Quick Breakfast Items': 80,
  'Refrigerated Baking': 23,
  'Salad Toppers': 7,
  'Sauces & Dressing': 215,
  'Smart Home Devices': 80,
  'Snacks (Chips, Crackers, Cookies)': 33,
  'Spices & Seasonings': 224,
  Spreads: 56,
};

test('the dictionary has 8,902 unique, well-formed and sorted keywords', () => {
  const entries = getAutocompleteSuggestions();
  const keywords = entries.map(({ keyword }) => keyword);
  // A set drops repeats, so this alone would miss a duplicate. The expected counts by category
  // also add up to 8902, which rules one out.
  expect(new Set(keywords).size).toBe(8902);
  // Allows 2 to 49 characters in one to seven words with single spaces between them. Filtering,
  // instead of testing each keyword, makes a failure list the offending ones.
  expect(
    keywords.filter((keyword) => !/^(?=.{2,49}$)[a-z0-9ñéóú’&%?.-]+( [a-z0-9ñéóú’&%?.-]+){0,6}$/.test(keyword)),
  ).toEqual([]);
  // Letters first, then digits.
  const isNumbered = (keyword: string) => /^\d/.test(keyword);
  // The default sort puts digits before letters, so the numbered keywords are moved behind the
  // others.
  const sorted = keywords.toSorted();
  expect(keywords).toEqual([...sorted.filter((keyword) => !isNumbered(keyword)), ...sorted.filter(isNumbered)]);

  const counted: Record<string, number> = {};
  for (const { category } of entries) counted[category] = (counted[category] ?? 0) + 1;
  expect(counted).toEqual(counts);
});
