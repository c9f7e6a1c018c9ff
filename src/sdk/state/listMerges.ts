/** What a fetch makes of the lists held: the service's content, with what only this device knows carried over. */
import { type AllLists, type IFullList, isDefaultList, type ListContainer, type ListItem } from '../model/lists';
import {
  isCollaboratorInfoListMetadata,
  isProductRecommendationETag,
  isProductRecommendationsMetadata,
  type ListMetadata,
  MetadataType,
} from '../model/metadata';
import type { ETagContext, IListState } from './list';
import type { FetchListItemsResponse } from './listActions';
import { reuseIfEqual, reuseList } from './structuralSharing';

type MergeOptions = NonNullable<FetchListItemsResponse['extraArguments']>;

/** All lists with their items. Held lists that the answer lacks are gone. */
export function mergeAllLists(
  state: IListState,
  { allLists: fetched, extraArguments = {} }: FetchListItemsResponse,
): Pick<IListState, 'allLists' | 'currentListId'> {
  const allLists = new Map<string, IFullList>();
  for (const [listId, list] of fetched) {
    const fetchedList = setRecommendationBrand(list, extraArguments);
    const held = state.allLists.get(listId);
    allLists.set(
      listId,
      held ? copyRecommendationMetadataAndMergeList(fetchedList, held, extraArguments) : fetchedList,
    );
  }
  const hasCurrentList = state.currentListId !== '' && fetched.has(state.currentListId);
  return {
    allLists: reuseLists(state.allLists, allLists),
    currentListId: hasCurrentList ? state.currentListId : findListIdForNorraShoppingList(fetched),
  };
}

/** The last one of several default lists. */
export function findListIdForNorraShoppingList(lists: AllLists): string {
  let listId = '';
  for (const [id, { listInfo }] of lists) if (isDefaultList(listInfo)) listId = id;
  return listId;
}

/** Headers bring no items, so the held ones stay. */
export function mergeListInfoForAllLists(held: AllLists, headers: ReadonlyMap<string, ListContainer>): AllLists {
  const allLists = new Map<string, IFullList>();
  for (const [listId, { listInfo, listMetadata = [] }] of headers) {
    const list = held.get(listId);
    const described = keepSharingInfo({ listInfo, listMetadata, listItems: list?.listItems ?? [] }, list);
    allLists.set(listId, reuseList(list, described));
  }
  return reuseLists(held, allLists);
}

/** One page of a list. A page that continues an earlier one ends the waiting for it. */
export function mergePaginatedListItems(
  lists: AllLists,
  page: IFullList,
  requestedToken: string | undefined,
): IFullList {
  const held = lists.get(page.listInfo.listId);
  if (!held) return page;
  if (requestedToken) {
    const known = new Set(held.listItems.map(({ id }) => id));
    const further = page.listItems.filter(({ id }) => !known.has(id));
    const { nextToken: _, ...list } = held;
    return { ...list, listItems: [...held.listItems, ...further] };
  }
  const { listMetadata } = keepSharingInfo(page, held);
  return reuseList(held, { ...held, listItems: page.listItems, listMetadata });
}

/**
 * The second interface says neither whose a list is nor who else shops from it: what the first one has told of that stays.
 * Left out, a list that the customer has joined would pass for an own one.
 */
export function keepSharingInfo(list: IFullList, held: IFullList | undefined): IFullList {
  if (!held) return list;
  const { shareType, customerName, defaultList } = held.listInfo;
  const collaborators = held.listMetadata.filter(isCollaboratorInfoListMetadata);
  return {
    ...list,
    listInfo: shareType ? { ...list.listInfo, shareType, customerName, defaultList } : list.listInfo,
    listMetadata: collaborators.length > 0 ? [...list.listMetadata, ...collaborators] : list.listMetadata,
  };
}

/** One whole list, as the service has it; only the local ids of its items are our own. */
export function mergeSingleListFromCache(lists: AllLists, list: IFullList): IFullList {
  const held = lists.get(list.listInfo.listId);
  return held ? reuseList(held, copyLocalItemIdsFromCache(list, itemsById(held))) : list;
}

/**
 * A list read for the queue's own needs comes without what the application asks for besides: categories, recommendations,
 * links. What is held of them stays until the application reads again.
 */
export function keepUnrequestedData(list: IFullList, held: IFullList): IFullList {
  const cached = itemsById(held);
  const merged = changeItems(keepSharingInfo(list, held), (item) => {
    const known = cached.get(item.id);
    if (!known) return item;
    const listItemMetadata = withMissingTypes(item.listItemMetadata, known.listItemMetadata);
    return { ...item, categoryValue: item.categoryValue || known.categoryValue, listItemMetadata };
  });
  return { ...merged, listMetadata: withMissingTypes(list.listMetadata, held.listMetadata) ?? [] };
}

function withMissingTypes(
  entries: readonly ListMetadata[] | undefined,
  held: readonly ListMetadata[] | undefined,
): readonly ListMetadata[] | undefined {
  const types = new Set(entries?.map(({ type }) => type));
  const missing = held?.filter(({ type }) => !types.has(type)) ?? [];
  return missing.length > 0 ? [...(entries ?? []), ...missing] : entries;
}

export function mergeETagContext(context: ETagContext, fetched: AllLists): ETagContext {
  let { lists } = context;
  for (const [listId, list] of fetched) {
    const tag = list.listMetadata.find(isProductRecommendationETag);
    if (!tag?.etag || !tag.newETag) continue;
    const name = MetadataType.PRODUCT_RECOMMENDATION_ETAG;
    const entry = { name, value: tag.etag };
    const known = lists.find((record) => record.listId === listId);
    if (!known) {
      lists = [...lists, { listId, eTags: [entry] }];
      continue;
    }
    const at = known.eTags.findIndex((eTag) => eTag.name === name);
    const eTags = at < 0 ? [...known.eTags, entry] : known.eTags.map((eTag, i) => (i === at ? entry : eTag));
    lists = lists.map((record) => (record === known ? { listId, eTags } : record));
  }
  return reuseIfEqual(context, { lists });
}

function copyRecommendationMetadataAndMergeList(fetched: IFullList, held: IFullList, options: MergeOptions): IFullList {
  const cached = itemsById(held);
  const merged = copyLocalItemIdsFromCache(copyRecommendations(fetched, cached, options), cached);
  return reuseList(held, copyUpdateSourcesFromCache(merged, cached));
}

type ItemsById = ReadonlyMap<string, ListItem>;
const itemsById = (list: IFullList): ItemsById => new Map(list.listItems.map((item) => [item.id, item]));

const changeItems = (list: IFullList, change: (item: ListItem) => ListItem): IFullList => ({
  ...list,
  listItems: list.listItems.map(change),
});

/** The answer lacks recommendations that did not change, or that belong to other brands: those held still count. */
function copyRecommendations(list: IFullList, cached: ItemsById, { shouldCopyAllBrands }: MergeOptions): IFullList {
  const tag = list.listMetadata.find(isProductRecommendationETag);
  const isUnchanged = Boolean(tag?.etag) && !tag?.newETag;
  if (!isUnchanged && !shouldCopyAllBrands) return list;
  return changeItems(list, (item) => {
    const entries = item.listItemMetadata;
    const known = recommendationsOf(cached.get(item.id)?.listItemMetadata);
    if (!entries || known.length === 0) return item;
    const own = new Set(isUnchanged ? [] : recommendationsOf(entries).map(({ brandId }) => brandId));
    return { ...item, listItemMetadata: [...entries, ...known.filter(({ brandId }) => !own.has(brandId))] };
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

/** Marks what others have changed or added since the last fetch. The first fetch of a list marks nothing. */
function copyUpdateSourcesFromCache(list: IFullList, cached: ItemsById): IFullList {
  if (cached.size === 0) return list;
  return changeItems(list, (item) => {
    const known = cached.get(item.id);
    const isOurs = known && known.updateSource !== 'REMOTE' && !isListItemRemotelyUpdated(item, known);
    return isOurs ? item : { ...item, updateSource: 'REMOTE' };
  });
}

const isListItemRemotelyUpdated = (item: ListItem, known: ListItem): boolean =>
  item.listId === known.listId &&
  item.version !== known.version &&
  (item.value !== known.value || item.completed !== known.completed);

function reuseLists(held: AllLists, next: AllLists): AllLists {
  const entries = [...held];
  const isSame =
    held.size === next.size &&
    [...next].every(([listId, list], at) => entries[at]?.[0] === listId && entries[at]?.[1] === list);
  return isSame ? held : next;
}
