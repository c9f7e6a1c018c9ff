import type { PopularItem } from '../popularItems';

/** The host for pictures of products. "_SL75_" in a file's name asks for it at a width of 75 pixels. */
export const productPictures = 'https://media.corvane.example/products/';

/** Categories of popular items, each with its picture there. */
const pictures = {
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

export type PopularTable = readonly (readonly [keyword: string, category: keyof typeof pictures])[];

export const pictureOf = (category: keyof typeof pictures): string =>
  `${productPictures}${pictures[category]}._SL75_.jpg`;

/** Where the service files items in its own way, their category only says what their picture shows. */
export const pictured = (table: PopularTable): readonly PopularItem[] =>
  table.map(([keyword, category]) => ({ keyword, category: '', imageUri: pictureOf(category) }));
