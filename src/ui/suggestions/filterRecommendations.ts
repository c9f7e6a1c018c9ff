/** Selects the recommendations to show, and their number. */
import type { ListItem } from '~/sdk/model/lists';
import type { RecommendationItem } from '~/selectors/suggestions/recommendationItems';
import { RECOMMENDATIONS } from '~/state/suggestions/popularItems';

const ENDLESS_PAGE_SIZE = 20;

type Items = readonly RecommendationItem[];
type Names = ReadonlySet<string>;

const lowerCaseNames = (items: readonly ListItem[]) => items.map(({ value }) => value.toLowerCase());

/**
 * Returns a function that lists the names to exclude because they are on the list. Names that were already completed
 * when the section appeared are offered again: the customer may need them once more. The result is cached until the
 * number of items changes, so that completing an item doesn't bring its recommendation back at once.
 */
export function createListItemsSet(itemsOnPageLoad: readonly ListItem[]) {
  const completedItemsOnPageLoad = excludeOpen(
    new Set(lowerCaseNames(itemsOnPageLoad.filter(({ completed }) => completed))),
    itemsOnPageLoad,
  );
  let last: { count: number; names: Names } | undefined;
  return (items: readonly ListItem[]): Names => {
    if (last?.count !== items.length) {
      const wantedAgain = excludeOpen(completedItemsOnPageLoad, items);
      const names = new Set(lowerCaseNames(items).filter((name) => !wantedAgain.has(name)));
      last = { count: items.length, names };
    }
    return last.names;
  };
}

function excludeOpen(names: Names, items: readonly ListItem[]): Names {
  const open = new Set(lowerCaseNames(items.filter(({ completed }) => !completed)));
  return new Set([...names].filter((name) => !open.has(name)));
}

/** Also removes duplicates. Keeps the order. */
export function excludeItemsInSet(items: Items, excluded: Names): Items {
  const names = new Set(excluded);
  return items.filter(({ keyword }) => {
    const name = keyword.trim().toLowerCase();
    return !names.has(name) && names.add(name);
  });
}

export type Paging = {
  /** The number requested with "see more". `undefined` before the first tap. */
  readonly lastRecommendedItemIndex?: number | undefined;
  /** How often the customer has reached the end of the page. `undefined` if that doesn't load more. */
  readonly pageOffset?: number | undefined;
};
export type Variant = { readonly isTwoColumns: boolean; readonly isEndless: boolean };

export const getLastRecommendedItemIndex = ({ lastRecommendedItemIndex }: Paging, { isTwoColumns }: Variant): number =>
  lastRecommendedItemIndex ??
  (isTwoColumns ? RECOMMENDATIONS.POPULAR_ITEMS_RENDER_LIMIT_TWO_PILLS : RECOMMENDATIONS.POPULAR_ITEMS_RENDER_LIMIT);

export function getFilteredRecommendations(items: Items, excluded: Names, paging: Paging, variant: Variant) {
  const offered = excludeItemsInSet(items, excluded);
  const limit = variant.isEndless ? endlessLimit(items, paging) : getLastRecommendedItemIndex(paging, variant);
  const hasMore = offered.length > limit;
  return {
    shown: offered.slice(0, limit),
    isShowMoreRecommendationsBtnEnabled: hasMore && !variant.isEndless,
    shouldShowLoadingMoreMessage: hasMore && variant.isEndless,
  };
}

const endlessLimit = (items: Items, { pageOffset }: Paging): number =>
  pageOffset === undefined ? items.length : ENDLESS_PAGE_SIZE * (pageOffset + 1);

/**
 * The index among all recommendations, for events. An endless section has -1 for names beyond its first page until it
 * shows all of them.
 */
export function getKeywordIndex(keyword: string, items: Items, paging: Paging, { isEndless }: Variant): number {
  const isFullyShown = !isEndless || endlessLimit(items, paging) >= items.length;
  const searchedItems = isFullyShown ? items : items.slice(0, ENDLESS_PAGE_SIZE);
  return searchedItems.map((item) => item.keyword).lastIndexOf(keyword);
}
