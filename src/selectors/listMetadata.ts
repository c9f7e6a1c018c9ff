/** The metadata of the current list: categories, sharing and recommendations. */
import { categoriesOf, getListItemCategoryId } from '~/lists/categories';
import { getPartitionedArray } from '~/lists/partition';
import {
  isCategoryOverrideMetadata,
  isCollaboratorInfoListMetadata,
  isKeywordRecommendationsMetadata,
  isListCategoryMetadata,
  isShareableInfoListMetadata,
  type KeywordRecommendation,
  type ListMetadata,
  type Shareable,
  type ShareableMetadata,
} from '~/sdk/model/metadata';
import { currentListItemsSelector, currentListSelector } from '~/sdk/state/list';
import { isDeepEqual } from '~/sdk/state/structuralSharing';
import { createSelector } from '~/state/createSelector';
import type { IAppState } from '~/state/state';

const noEntries: readonly ListMetadata[] = [];
export const currentListMetadataSelector = (state: IAppState) => currentListSelector(state)?.listMetadata ?? noEntries;

/**
 * Keeps the same array while its content is equal: responses replace all entries, and a new array rebuilds all
 * sections.
 */
const categoryEntriesSelector = createSelector(
  [currentListMetadataSelector],
  (entries) => entries.filter((entry) => isListCategoryMetadata(entry) || isCategoryOverrideMetadata(entry)),
  { memoizeOptions: { resultEqualityCheck: isDeepEqual } },
);
export const categoriesSelector = createSelector([categoryEntriesSelector], categoriesOf);

export const groceryListCategoriesSelector = (state: IAppState) => categoriesSelector(state).categoryMap;
export const groceryListCategoryOverridesSelector = (state: IAppState) => categoriesSelector(state).overrideMap;
export const groceryOtherCategoryIdSelector = (state: IAppState) => categoriesSelector(state).otherCategoryId;

/** The categories in three rows, for the item menu. */
export const groceryCategoriesPartitionedListSelector = createSelector([categoryEntriesSelector], (entries) => {
  const categories = entries.find(isListCategoryMetadata)?.categories;
  return categories ? getPartitionedArray(categories, 3) : [];
});

/** The number of open items by category id, in the order in which the categories first occur on the list. */
export const currentListCategoryStatsSelector = createSelector(
  [currentListItemsSelector, categoriesSelector],
  (items, categories): ReadonlyMap<number, number> => {
    const counts = new Map<number, number>();
    for (const item of items) {
      const id = getListItemCategoryId(categories, item);
      if (!item.completed) counts.set(id, (counts.get(id) ?? 0) + 1);
    }
    return counts;
  },
);

const noRecommendations: readonly KeywordRecommendation[] = [];
export const keywordRecommendationsMetadataSelector = (state: IAppState) =>
  currentListMetadataSelector(state).find(isKeywordRecommendationsMetadata)?.keywordRecommendationList ??
  noRecommendations;

/** Returns `undefined` unless the entry has exactly one link. */
export const firstShareableMetadataSelector = ({ shareableInfoList }: ShareableMetadata): Shareable | undefined =>
  shareableInfoList.length === 1 ? shareableInfoList[0] : undefined;

/** The links to the current list, by scope. */
export const currentListShareableResourceSelector = createSelector(
  [currentListMetadataSelector],
  (entries): ReadonlyMap<string, ShareableMetadata> =>
    new Map(
      entries.filter(isShareableInfoListMetadata).flatMap((entry) => {
        const scope = firstShareableMetadataSelector(entry)?.scope;
        return scope ? [[scope, entry]] : [];
      }),
    ),
);

export const listCollaboratorResourceSelector = (entries: readonly ListMetadata[]) =>
  entries.find(isCollaboratorInfoListMetadata);
export const currentListCollaboratorInfoListMetadataSelector = (state: IAppState) =>
  listCollaboratorResourceSelector(currentListMetadataSelector(state));
export const currentListCollaboratorInfoListSelector = createSelector([currentListMetadataSelector], (entries) =>
  entries.filter(isCollaboratorInfoListMetadata).flatMap(({ collaboratorInfoList }) => collaboratorInfoList ?? []),
);
