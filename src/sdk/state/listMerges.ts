/** Merges fetched lists into the state: the service's content, with the data that only this device has. */
import { type AllLists, type IFullList, isDefaultList, type ListContainer, type ListItem } from '../model/lists';
import {
  isCategoryOverrideMetadata,
  isCollaboratorInfoListMetadata,
  isKeywordRecommendationsMetadata,
  isProductRecommendationETag,
  isProductRecommendationsMetadata,
  type ListMetadata,
  MetadataType,
} from '../model/metadata';
import { PLACEHOLDER_LIST_ID } from '../model/temporaryRecords';
import type { ETagContext, IListState } from './list';
import type { FetchListItemsResponse } from './listActions';
import { reuseIfEqual, reuseList } from './structuralSharing';

type MergeOptions = NonNullable<FetchListItemsResponse['extraArguments']>;

/** Merges a fetch of all lists with their items. Lists missing in the response are removed. */
export function mergeAllLists(
  state: IListState,
  { allLists: fetched, extraArguments = {} }: FetchListItemsResponse,
): Pick<IListState, 'allLists' | 'currentListId'> {
  const allLists = new Map<string, IFullList>();
  for (const [listId, list] of fetched) {
    const fetchedList = setRecommendationBrand(list, extraArguments);
    const previous = state.allLists.get(listId);
    allLists.set(
      listId,
      previous ? copyRecommendationMetadataAndMergeList(fetchedList, previous, extraArguments) : fetchedList,
    );
  }
  const { currentListId } = state;
  const hasCurrentList = currentListId !== '' && fetched.has(currentListId);
  return {
    allLists: reuseLists(state.allLists, allLists),
    currentListId: hasCurrentList
      ? currentListId
      : (findListIdContaining(fetched, currentListId) ?? findListIdForNorraShoppingList(fetched)),
  };
}

/** Returns the id of the list into which the service has merged this one. If several match, the last one. */
export const findListIdContaining = (lists: AllLists, listId: string): string | undefined =>
  [...lists].filter(([, { listInfo }]) => listInfo.listOfListIds.includes(listId)).at(-1)?.[0];

/** Returns the id of the last default list, or an empty string. Ignores the placeholder, which must never be current. */
export function findListIdForNorraShoppingList(lists: AllLists): string {
  let listId = '';
  for (const [id, { listInfo }] of lists) if (isDefaultList(listInfo) && id !== PLACEHOLDER_LIST_ID) listId = id;
  return listId;
}

/** Merges a fetch of all list headers. Existing items stay. */
export function mergeListInfoForAllLists(previous: AllLists, headers: ReadonlyMap<string, ListContainer>): AllLists {
  const allLists = new Map<string, IFullList>();
  for (const [listId, { listInfo, listMetadata = [] }] of headers) {
    const list = previous.get(listId);
    const { listItems, isHeaderOnly } = list ?? { listItems: [], isHeaderOnly: true };
    const header = keepSharingInfo({ listInfo, listMetadata, listItems, isHeaderOnly }, list);
    // Only reads of items request suggestions.
    allLists.set(listId, reuseList(list, keepMetadata(header, list, isKeywordRecommendationsMetadata)));
  }
  return reuseLists(previous, allLists);
}

/** Merges one page of a list. A first page replaces the items, a further one is appended and clears `nextToken`. */
export function mergePaginatedListItems(
  lists: AllLists,
  page: IFullList,
  requestedToken: string | undefined,
): IFullList {
  const previous = lists.get(page.listInfo.listId);
  if (!previous) return page;
  if (requestedToken) {
    const existingIds = new Set(previous.listItems.map(({ id }) => id));
    const further = page.listItems.filter(({ id }) => !existingIds.has(id));
    const { nextToken: _, ...list } = previous;
    return { ...list, listItems: [...previous.listItems, ...further] };
  }
  const { listMetadata } = keepHeaderData(page, previous);
  return reuseList(previous, { ...previous, listItems: page.listItems, listMetadata, isHeaderOnly: undefined });
}

/**
 * Keeps the owner and the collaborators, which only the v1 API returns. Without them, another customer's list would be
 * treated as the customer's own.
 */
function keepSharingInfo(list: IFullList, previous: IFullList | undefined): IFullList {
  if (!previous) return list;
  const { shareType, customerName, defaultList } = previous.listInfo;
  const listInfo = shareType ? { ...list.listInfo, shareType, customerName, defaultList } : list.listInfo;
  return keepMetadata({ ...list, listInfo }, previous, isCollaboratorInfoListMetadata);
}

/** Completes a list that was read with its items: only reads of list headers request the customer's own categories. */
export const keepHeaderData = (list: IFullList, previous: IFullList | undefined): IFullList =>
  keepMetadata(keepSharingInfo(list, previous), previous, isCategoryOverrideMetadata);

/** Keeps the previous entries of a type that the response lacks. */
function keepMetadata(
  list: IFullList,
  previous: IFullList | undefined,
  isOfType: (entry: ListMetadata) => boolean,
): IFullList {
  const kept = list.listMetadata.some(isOfType) ? [] : (previous?.listMetadata.filter(isOfType) ?? []);
  return kept.length > 0 ? { ...list, listMetadata: [...list.listMetadata, ...kept] } : list;
}

/** Replaces a list by the service's version. Keeps only the items' local ids and, with `marksUpdates`, their marks. */
export function mergeSingleListFromCache(lists: AllLists, list: IFullList, marksUpdates = false): IFullList {
  const previous = lists.get(list.listInfo.listId);
  if (!previous) return list;
  const cached = itemsById(previous);
  const merged = copyLocalItemIdsFromCache(list, cached);
  return reuseList(previous, marksUpdates ? copyUpdateSourcesFromCache(merged, cached) : merged);
}

/**
 * Completes a list that the activity queue has read. The queue doesn't request product recommendations and share links,
 * for example, so the previous ones stay.
 */
export function keepUnrequestedData(list: IFullList, previous: IFullList): IFullList {
  const cached = itemsById(previous);
  const merged = changeItems(keepSharingInfo(list, previous), (item) => {
    const cachedItem = cached.get(item.id);
    if (!cachedItem) return item;
    const listItemMetadata = withMissingTypes(item.listItemMetadata, cachedItem.listItemMetadata);
    return { ...item, categoryValue: item.categoryValue || cachedItem.categoryValue, listItemMetadata };
  });
  return { ...merged, listMetadata: withMissingTypes(list.listMetadata, previous.listMetadata) ?? [] };
}

function withMissingTypes(
  entries: readonly ListMetadata[] | undefined,
  previous: readonly ListMetadata[] | undefined,
): readonly ListMetadata[] | undefined {
  const types = new Set(entries?.map(({ type }) => type));
  const missing = previous?.filter(({ type }) => !types.has(type)) ?? [];
  return missing.length > 0 ? [...(entries ?? []), ...missing] : entries;
}

/** Keeps the store's products of an updated item: the response lacks them. After a rename, they would be wrong. */
export function keepProducts(item: ListItem, previous: ListItem): ListItem {
  const products = recommendationsOf(previous.listItemMetadata);
  if (item.value !== previous.value || products.length === 0 || hasProducts(item)) return item;
  return { ...item, listItemMetadata: [...(item.listItemMetadata ?? []), ...products] };
}

export const hasProducts = ({ listItemMetadata }: ListItem): boolean =>
  listItemMetadata?.some(isProductRecommendationsMetadata) ?? false;

/**
 * Forgets the ETag of a list whose products are no longer in the state. Otherwise the service would report them as
 * unchanged, and never send them again.
 */
export function forgetETag(context: ETagContext, listId: string): ETagContext {
  const lists = context.lists.filter((entry) => entry.listId !== listId);
  return lists.length < context.lists.length ? { lists } : context;
}

export function mergeETagContext(context: ETagContext, fetched: AllLists): ETagContext {
  // Lists that come without an ETag come without products, too.
  let lists = context.lists.filter(({ listId }) => fetched.get(listId)?.listMetadata.some(isProductRecommendationETag));
  for (const [listId, list] of fetched) {
    const tag = list.listMetadata.find(isProductRecommendationETag);
    if (!tag?.etag || !tag.newETag) continue;
    const name = MetadataType.PRODUCT_RECOMMENDATION_ETAG;
    const entry = { name, value: tag.etag };
    const existing = lists.find((record) => record.listId === listId);
    if (!existing) {
      lists = [...lists, { listId, eTags: [entry] }];
      continue;
    }
    const index = existing.eTags.findIndex((eTag) => eTag.name === name);
    const eTags =
      index < 0 ? [...existing.eTags, entry] : existing.eTags.map((eTag, i) => (i === index ? entry : eTag));
    lists = lists.map((record) => (record === existing ? { listId, eTags } : record));
  }
  return reuseIfEqual(context, { lists });
}

function copyRecommendationMetadataAndMergeList(
  fetched: IFullList,
  previous: IFullList,
  options: MergeOptions,
): IFullList {
  const cached = itemsById(previous);
  const merged = copyLocalItemIdsFromCache(copyRecommendations(fetched, cached, options), cached);
  return reuseList(previous, copyUpdateSourcesFromCache(merged, cached));
}

type ItemsById = ReadonlyMap<string, ListItem>;
const itemsById = (list: IFullList): ItemsById => new Map(list.listItems.map((item) => [item.id, item]));

const changeItems = (list: IFullList, change: (item: ListItem) => ListItem): IFullList => ({
  ...list,
  listItems: list.listItems.map(change),
});

/** Copies product recommendations that the response lacks, because they haven't changed or belong to other brands. */
function copyRecommendations(list: IFullList, cached: ItemsById, { shouldCopyAllBrands }: MergeOptions): IFullList {
  const tag = list.listMetadata.find(isProductRecommendationETag);
  const isUnchanged = Boolean(tag?.etag) && !tag?.newETag;
  if (!isUnchanged && !shouldCopyAllBrands) return list;
  return changeItems(list, (item) => {
    const entries = item.listItemMetadata;
    const cachedRecommendations = recommendationsOf(cached.get(item.id)?.listItemMetadata);
    if (!entries || cachedRecommendations.length === 0) return item;
    const own = new Set(isUnchanged ? [] : recommendationsOf(entries).map(({ brandId }) => brandId));
    return {
      ...item,
      listItemMetadata: [...entries, ...cachedRecommendations.filter(({ brandId }) => !own.has(brandId))],
    };
  });
}

const recommendationsOf = (entries: readonly ListMetadata[] = []) => entries.filter(isProductRecommendationsMetadata);

function setRecommendationBrand(list: IFullList, { shouldCopyAllBrands, brandId }: MergeOptions): IFullList {
  if (!shouldCopyAllBrands || !brandId) return list;
  return changeItems(list, (item) => ({
    ...item,
    listItemMetadata: (item.listItemMetadata ?? []).map((entry) =>
      isProductRecommendationsMetadata(entry) ? { ...entry, brandId } : entry,
    ),
  }));
}

const copyLocalItemIdsFromCache = (list: IFullList, cached: ItemsById): IFullList =>
  changeItems(list, (item) => {
    const localId = cached.get(item.id)?.localId;
    return localId && localId !== item.localId ? { ...item, localId } : item;
  });

/**
 * Marks items that were added or changed elsewhere since the last fetch. Marks none if the state has no items of the list,
 * as in its first fetch.
 */
function copyUpdateSourcesFromCache(list: IFullList, cached: ItemsById): IFullList {
  if (cached.size === 0) return list;
  return changeItems(list, (item) => {
    const cachedItem = cached.get(item.id);
    const isOurs = cachedItem && cachedItem.updateSource !== 'REMOTE' && !isListItemRemotelyUpdated(item, cachedItem);
    return isOurs ? item : { ...item, updateSource: 'REMOTE' };
  });
}

const isListItemRemotelyUpdated = (item: ListItem, cachedItem: ListItem): boolean =>
  item.listId === cachedItem.listId &&
  item.version !== cachedItem.version &&
  (item.value !== cachedItem.value || item.completed !== cachedItem.completed);

function reuseLists(previous: AllLists, next: AllLists): AllLists {
  const entries = [...previous];
  const isSame =
    previous.size === next.size &&
    [...next].every(([listId, list], index) => entries[index]?.[0] === listId && entries[index]?.[1] === list);
  return isSame ? previous : next;
}
