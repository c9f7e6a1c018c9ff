/*
 * Holds the catalogue of the mock marketplace and finds products by the free text of a list item.
 * Matching relies on the `words` of each product and not on its title, so a product can be found
 * only by the words it is given here.
 */
import type { Grocery } from '../images/groceries';

/** A product that the grocery brands sell online. */
export type Product = {
  csin: string;
  title: string;
  /** Any of them finds the product. Singular, in lower case. */
  words: readonly string[];
  image: Grocery;
  price: number;
  /**
   * Present only on a discounted product, where it is the higher of the two prices.
   */
  regularPrice?: number;
  /** The prices are for one piece, or for a pound. */
  unit: 'UNIT' | 'POUND';
  isPickupOnly?: boolean;
};

/**
 * `words` is one string, separated by single spaces. Without a regular price the key is left out
 * altogether instead of being set to undefined. `details` is spread last, so that `{ unit: 'POUND'
 * }` can replace the default unit.
 */
const product = (
  csin: string,
  title: string,
  words: string,
  image: Grocery,
  [price, regularPrice]: readonly [number, number?],
  details: Partial<Product> = {},
): Product => ({
  csin,
  title,
  words: words.split(' '),
  image,
  price,
  ...(regularPrice && { regularPrice }),
  unit: 'UNIT',
  ...details,
});

export const products: readonly Product[] = [
  product('C01', 'Ground coffee, medium roast, 12 oz bag', 'coffee', 'coffee', [7.49, 8.99]),
  product('C02', 'Ground coffee, dark roast, 12 oz bag', 'coffee', 'coffee', [6.25]),
  product('C03', 'Cold brew coffee on tap, 1 gal keg', 'coffee', 'coffee', [24], { isPickupOnly: true }),
  product('C11', 'Whole milk, half gallon', 'milk', 'milk', [2.39]),
  product('C12', 'Organic whole milk, half gallon', 'milk', 'milk', [4.19, 4.79]),
  product('C21', 'Large eggs, 12 count', 'egg', 'eggs', [3.29]),
  product('C31', 'Sourdough loaf, sliced, 24 oz', 'bread loaf sourdough', 'bread', [4.49, 4.99]),
  product('C32', 'Burger buns, 8 count', 'bun bread', 'buns', [2.99]),
  product('C41', 'Plain yoghurt, 32 oz tub', 'yoghurt yogurt', 'yoghurt', [3.89]),
  product('C42', 'Greek yoghurt, 5.3 oz', 'yoghurt yogurt', 'yoghurt', [1, 1.25]),
  product('C51', 'Extra virgin olive oil, 17 fl oz', 'oil', 'oil', [9.99, 12.49]),
  product('C61', 'Sharp cheddar, in one piece', 'cheddar cheese', 'cheese', [5.99], { unit: 'POUND' }),
  product('C71', 'Tomatoes on the vine', 'tomato', 'tomatoes', [1.99, 2.49], { unit: 'POUND' }),
  product('C81', 'Spaghetti, 16 oz', 'pasta spaghetti noodle', 'pasta', [1.29]),
  product('C91', 'Gala apples', 'apple fruit', 'apple', [1.49], { unit: 'POUND' }),
  product('C92', 'Bananas', 'banana fruit', 'banana', [0.59], { unit: 'POUND' }),
];

/** Returns the products that match any word of the name: "Burger buns" finds all buns. */
export function productsNamed(name: string): readonly Product[] {
  // Keeps runs of letters in any script and drops digits and punctuation: "2 Burger buns" gives
  // 'burger' and 'buns'. A name without letters matches nothing.
  const nameWords = name.toLowerCase().match(/\p{L}+/gu) ?? [];
  // Plurals are formed from the catalogue's word, so 'tomato' also accepts 'tomatos' and
  // 'tomatoes'. An irregular plural needs its own entry in `words`.
  const isNamed = (word: string) => nameWords.some((other) => [word, `${word}s`, `${word}es`].includes(other));
  return products.filter(({ words }) => words.some(isNamed));
}
