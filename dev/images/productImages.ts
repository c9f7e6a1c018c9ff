/** The images of the mock product image host. */
import { type Grocery, groceries } from './groceries';

/** The ids under which the app requests some images. */
const groceriesById: Readonly<Record<string, Grocery>> = {
  'household+1': 'dishSoap',
  'baking+cook': 'flour',
  'produce+veg': 'apple',
  'dairy-fresh': 'milk',
  'beverages+1': 'juice',
  'meat+fish-1': 'steak',
  'condiment-1': 'sauce',
  'snacks-chip': 'crisps',
  'bakery-loaf': 'bread',
  'pasta-bowl1': 'pasta',
  'cereal-bowl': 'cereal',
  'frozen-food': 'iceCream',
  'beans+grain': 'tin',
  'deli-slices': 'ham',
  'eggs+dozen1': 'eggs',
  'cheese+slic': 'cheese',
  'yogurt-cup1': 'yoghurt',
  'coffee-bag1': 'coffee',
  'tomatoes+3x': 'tomatoes',
  'bananas+bio': 'banana',
  'mangoes-2pc': 'mango',
  'corn-on-cob': 'corn',
  'melon-slice': 'watermelon',
  'oil-bottle1': 'oil',
  'beer-pint+1': 'beer',
  'soda-can+33': 'soda',
  'sausages-2x': 'sausages',
  'rolls+fresh': 'buns',
};
const drawings = new Map<string, string>([
  ...Object.entries(groceries),
  ...Object.entries(groceriesById).map(([name, grocery]) => [name, groceries[grocery]] as const),
  [
    'no-picture',
    '<path d="M-25-12l15-22 11 13 7-8 17 17zM9-46h1" fill="#cfd8da" stroke="#cfd8da" stroke-width="7" stroke-linejoin="round" stroke-linecap="round" />',
  ],
]);

/** Returns the URL of a product image, 75 pixels wide. The app replaces this number with the width that it needs. */
export const productImageUrl = (grocery: Grocery): string =>
  `https://media.corvane.example/products/${grocery}._SL75_.jpg`;

/**
 * Returns the image for a file name such as "coffee._SL264_.jpg", which is 264 pixels wide. `undefined` if there is
 * none.
 */
export function renderProductSvg(file: string): string | undefined {
  const [, name = '', size = 264] = file.match(/^(.+?)(?:\._SL(\d+)_)?\.(?:jpg|png)$/) ?? [];
  const drawing = drawings.get(name);
  return (
    drawing &&
    `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="-42 -68 84 84">
      <ellipse rx="31" ry="3.5" fill="#e8eceb" />${drawing}</svg>`
  );
}
