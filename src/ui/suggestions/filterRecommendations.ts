/** Which recommendations are offered, and how many of them at a time. */
import type { ListItem } from '~/sdk/model/lists';
import type { RecommendationItem } from '~/selectors/suggestions/recommendationItems';
import { RECOMMENDATIONS } from '~/state/suggestions/popularItems';

const ENDLESS_PAGE_SIZE = 20;

type Items = readonly RecommendationItem[];
type Names = ReadonlySet<string>;

const lowerCaseNames = (items: readonly ListItem[]) => items.map(({ value }) => value.toLowerCase());

/**
 * Returns the names that are not offered, as they are on the list. What was on it only as done when the section came up
 * may be wanted again. Whoever ticks off a name that they took from here does not get it offered at once: the names are
 * gathered anew only when the list has become longer or shorter.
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

/** In their order, each name once. */
export function excludeItemsInSet(items: Items, excluded: Names): Items {
  const names = new Set(excluded);
  return items.filter(({ keyword }) => {
    const name = keyword.trim().toLowerCase();
    return !names.has(name) && names.add(name);
  });
}

export type Paging = {
  /** How many the customer has asked for; `undefined` before the first "see more". */
  readonly lastRecommendedItemIndex?: number | undefined;
  /** How often the customer has come to the end of the page. Absent where the section does not follow that. */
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

/** For metrics: where a name stands among all proposals; -1 while an endless section has not come so far. */
export function getKeywordIndex(keyword: string, items: Items, paging: Paging, { isEndless }: Variant): number {
  const isFullyShown = !isEndless || endlessLimit(items, paging) >= items.length;
  const searchedItems = isFullyShown ? items : items.slice(0, ENDLESS_PAGE_SIZE);
  return searchedItems.map((item) => item.keyword).lastIndexOf(keyword);
}
