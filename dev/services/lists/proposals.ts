/*
 * Builds the keyword recommendations that the list service returns for a stored list. The names
 * come from the list's own `proposals`, grouped by model. Each name is matched to a picture
 * through a fixed table and to a category through `categorize`.
 */
import type { Grocery } from '../../images/groceries';
import { productImageUrl } from '../../images/productImages';
import type { StoredList } from '../world';
import { categorize, categoryName } from './categories';

/** Suggested items by model: what Ann's household often buys, and what is popular with all customers. */
export const proposals = {
  LRP_v1_1: [
    'Ground coffee',
    'Tomatoes',
    'Spaghetti',
    'Cheddar cheese',
    'Bananas',
    'Orange juice',
    'Breakfast cereal',
    'Dish soap',
    'Tortilla chips',
    'Birthday candles',
  ],
  popular: ['Milk', 'Eggs', 'Bread', 'Bananas', 'Apples', 'Yogurt', 'Flour', 'Ketchup', 'Ice cream', 'Steak', 'Soda'],
};

/**
 * Keys must equal the proposed name exactly, including case. A name without an entry, such as
 * 'Birthday candles', is still recommended, only without a picture.
 */
const images: Readonly<Record<string, Grocery>> = {
  'Ground coffee': 'coffee',
  Tomatoes: 'tomatoes',
  Spaghetti: 'pasta',
  'Cheddar cheese': 'cheese',
  Bananas: 'banana',
  'Orange juice': 'juice',
  'Breakfast cereal': 'cereal',
  'Dish soap': 'dishSoap',
  'Tortilla chips': 'crisps',
  Milk: 'milk',
  Eggs: 'eggs',
  Bread: 'bread',
  Apples: 'apple',
  Yogurt: 'yoghurt',
  Flour: 'flour',
  Ketchup: 'sauce',
  'Ice cream': 'iceCream',
  Steak: 'steak',
  Soda: 'soda',
};

/**
 * Flattens the groups in their stored order: `{ popular: ['Milk', 'Eggs'] }` becomes two entries,
 * both with type 'popular'. A list without proposals gives an empty array.
 */
export const keywordRecommendations = ({ createdAt, proposals: proposed = {} }: StoredList) => ({
  createTime: createdAt,
  createClientIdentity: 'NORRA_LIST_SERVICE',
  keywordRecommendationList: Object.entries(proposed).flatMap(([type, keywords]) =>
    keywords.map((keyword) => {
      const image = images[keyword];
      return {
        keyword,
        type,
        version: '1',
        imageDetailList: image ? [{ url: productImageUrl(image) }] : [],
        category: { value: categoryName(categorize(keyword)) },
      };
    }),
  ),
});
