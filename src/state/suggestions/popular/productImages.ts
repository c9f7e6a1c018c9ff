import type { PopularItem } from '../popularItems';

/** The URL of the product images. "_SL75_" in a file name requests a width of 75 pixels. */
export const PRODUCT_IMAGES_URL = 'https://media.corvane.example/products/';

/** The image files for each category of popular items. */
const categories = {
  Household: 'household+1',
  'Baking & Cooking': 'baking+cook',
  Produce: 'produce+veg',
  Dairy: 'dairy-fresh',
  Beverages: 'beverages+1',
  'Meat & Seafood': 'meat+fish-1',
  Condiments: 'condiment-1',
  'Snacks (Chips, Crackers, Cookies)': 'snacks-chip',
  Bakery: 'bakery-loaf',
  'Pasta & Noodles': 'pasta-bowl1',
  'Breakfast & Cereal': 'cereal-bowl',
  Frozen: 'frozen-food',
  'Beans & Grains': 'beans+grain',
  Deli: 'deli-slices',
} as const;

const images = {
  ...categories,
  Eggs: 'eggs+dozen1',
  Cheese: 'cheese+slic',
  Yogurt: 'yogurt-cup1',
  Coffee: 'coffee-bag1',
  Tomatoes: 'tomatoes+3x',
  Bananas: 'bananas+bio',
  Mangoes: 'mangoes-2pc',
  Sweetcorn: 'corn-on-cob',
  Watermelon: 'melon-slice',
  Oil: 'oil-bottle1',
  Beer: 'beer-pint+1',
  Soda: 'soda-can+33',
  Sausages: 'sausages-2x',
  Rolls: 'rolls+fresh',
} as const;

export type Category = keyof typeof categories;
type ImageName = keyof typeof images;

export const getImageUrl = (imageName: ImageName): string => `${PRODUCT_IMAGES_URL}${images[imageName]}._SL75_.jpg`;

/** For tables without categories: only the service knows them. */
export const withImages = (
  table: readonly (readonly [keyword: string, imageName: ImageName])[],
): readonly PopularItem[] =>
  table.map(([keyword, imageName]) => ({ keyword, category: '', imageUri: getImageUrl(imageName) }));
