import type { FullListV2, ListInfoV2, ListsV2 } from './itemsV2';
import { transformItemV2ResponseToListItem } from './itemTransform';
import { buildListMetadata } from './listMetadataV2';
import type { IFullList, ListContainer } from './lists';
import { numberOr, parseJson } from './reading';

/** The service's list over what was held of it before, which keeps its items and its local id. */
export function transformListInfoV2ResponseToV1(
  answer: ListInfoV2,
  previous?: ListContainer,
): ListContainer & Pick<IFullList, 'listMetadata'> {
  const { aggregatedAttributes } = answer;
  const isShoppingList = answer.listType === 'SHOP';
  return {
    ...previous,
    listInfo: {
      listId: answer.listId,
      listOfListIds: answer.id ?? [],
      listName: answer.listName ?? '',
      defaultList: isShoppingList,
      listType: isShoppingList ? 'SHOPPING_LIST' : 'LIST',
      archivedList: answer.listStatus !== 'ACTIVE',
      customerId: answer.customerId,
      version: answer.version,
      createAt: answer.createAt,
      updateAt: answer.updateAt,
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
    listItems: list.itemInfoList.map((item) => transformItemV2ResponseToListItem(item)),
    listMetadata,
    nextToken: list.nextToken,
  };
}

export const getListsResponseToMap = (answer: ListsV2): ReadonlyMap<string, ListContainer> =>
  new Map((answer.listInfoList ?? []).map((list) => [list.listId, transformListInfoV2ResponseToV1(list)]));

export function fetchTotalActiveItemsCountFromAggregatedAttributes(text: string | undefined): number | undefined {
  return text ? numberOr(parseJson(text), undefined) : undefined;
}
