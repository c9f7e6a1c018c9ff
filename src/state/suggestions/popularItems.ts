/** What many people buy: offered while the service has nothing to propose for a list. */
import { POPULAR_ITEMS } from './popularItemsUS';

export type PopularItem = {
  readonly keyword: string;
  readonly category: string;
  /** An address, or the picture itself. */
  readonly imageUri: string;
};

export const RECOMMENDATIONS = {
  /** How many are shown at first, and how many more with each press. */
  POPULAR_ITEMS_RENDER_LIMIT: 6,
  POPULAR_ITEMS_RENDER_LIMIT_TWO_PILLS: 10,
  POPULAR_ITEMS_PAGINATION_LIMIT: 6,
  POPULAR_ITEMS: () => POPULAR_ITEMS,
} as const;
