import type { FullListV2, ListInfoV2, ListsV2 } from './itemsV2';
import { transformItemV2ResponseToListItem } from './itemTransform';
import { buildListMetadata } from './listMetadataV2';
import type { IFullList, ListContainer } from './lists';
import { numberOr, parseJson } from './reading';

/**
 * Converts the header of a v2 list. Items and local id come from `previous`, and so does the metadata that the response
 * lacks.
 */
export function transformListInfoV2ResponseToV1(
  response: ListInfoV2,
  previous?: ListContainer,
): ListContainer & Pick<IFullList, 'listMetadata'> {
  const { aggregatedAttributes } = response;
  const isShoppingList = response.listType === 'SHOP';
  return {
    ...previous,
    listInfo: {
      listId: response.listId,
      listOfListIds: response.id ?? [],
      listName: response.listName ?? '',
      defaultList: isShoppingList,
      listType: isShoppingList ? 'SHOPPING_LIST' : 'LIST',
      archivedList: response.listStatus !== 'ACTIVE',
      customerId: response.customerId,
      version: response.version,
      createAt: response.createAt,
      updateAt: response.updateAt,
      totalActiveItemsCount: fetchTotalActiveItemsCountFromAggregatedAttributes(
        aggregatedAttributes?.totalActiveItemsCount,
      ),
    },
    listMetadata: buildListMetadata(aggregatedAttributes, previous?.listMetadata),
  };
}

export function transformFullListContainerToIFullList(list: FullListV2): IFullList {
  const { listInfo, listMetadata } = transformListInfoV2ResponseToV1(list.listInfo);
  return {
    listInfo,
    // Items from a merged list keep the `listId` of their former list.
    listItems: list.itemInfoList.map((item) => ({
      ...transformItemV2ResponseToListItem(item),
      mergedListId: listInfo.listId,
    })),
    listMetadata,
    nextToken: list.nextToken,
  };
}

export const getListsResponseToMap = (response: ListsV2): ReadonlyMap<string, ListContainer> =>
  new Map((response.listInfoList ?? []).map((list) => [list.listId, transformListInfoV2ResponseToV1(list)]));

export function fetchTotalActiveItemsCountFromAggregatedAttributes(json: string | undefined): number | undefined {
  return json ? numberOr(parseJson(json), undefined) : undefined;
}
