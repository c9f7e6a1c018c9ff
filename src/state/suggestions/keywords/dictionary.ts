/** The bundled shopping keywords with their categories. */
import { POPULAR_ITEMS } from '../popular/enUS';
import { bakery } from './bakery';
import { baking } from './baking';
import { care } from './care';
import { dairy } from './dairy';
import { drinks } from './drinks';
import { fresh } from './fresh';
import { frozen } from './frozen';
import { household } from './household';
import { meatAndDeli } from './meatAndDeli';
import { others } from './others';
import { pantry } from './pantry';
import { seasoning } from './seasoning';
import { snacks } from './snacks';

export type DictionaryEntry = { readonly keyword: string; readonly category: string };

/** Each returns comma-separated keywords by category, most likely ones first. */
const lists = [
  fresh,
  dairy,
  meatAndDeli,
  bakery,
  pantry,
  baking,
  seasoning,
  snacks,
  drinks,
  frozen,
  household,
  care,
  others,
];

/**
 * The assumed length of the categories with popular items, which contain everyday words. A keyword ranks by its
 * relative position in its category. With a higher value, guanciale would rank before guava; with a lower one, turkey
 * baster before turkey bacon.
 */
const EVERYDAY_LENGTH = 600;

type Ranked = { readonly entry: DictionaryEntry; readonly rank: number };

/** Returns all keywords, most likely first. Popular items keep their own order. */
export function readDictionary(): {
  readonly popular: readonly DictionaryEntry[];
  readonly others: readonly DictionaryEntry[];
} {
  const popularity = new Map(POPULAR_ITEMS.map(({ keyword }, index) => [keyword.toLowerCase(), index]));
  const everyday = new Set<string>(POPULAR_ITEMS.map(({ category }) => category));
  const popular: Ranked[] = [];
  const rest: Ranked[] = [];
  for (const list of lists) {
    for (const [category, text] of Object.entries(list())) {
      const keywords = text.split(/,\s+/);
      const length = everyday.has(category) ? EVERYDAY_LENGTH : keywords.length;
      for (const [index, keyword] of keywords.entries()) {
        const entry = { keyword, category };
        const rank = popularity.get(keyword);
        if (rank === undefined) rest.push({ entry, rank: index / length });
        else popular.push({ entry, rank });
      }
    }
  }
  return { popular: sortByRank(popular), others: sortByRank(rest) };
}

const sortByRank = (entries: readonly Ranked[]) =>
  [...entries].sort((one, other) => one.rank - other.rank).map(({ entry }) => entry);
