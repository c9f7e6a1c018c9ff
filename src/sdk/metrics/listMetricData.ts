/** Event fields that describe lists and items. */
import type { StateView } from '~/sdk/config/stateView';
import { type AllLists, type IFullList, isDefaultList, type ListItem } from '~/sdk/model/lists';
import { isCategoryOverrideMetadata, isDealMetadata } from '~/sdk/model/metadata';
import type { MetricData, RawData } from './metricData';

export function getListMetricData(listId: string, { list }: Pick<StateView, 'list'>): MetricData {
  if (!listId) return {};
  const storedList = list.allLists.get(listId);
  if (!storedList) return { listId };
  const { listName, listType } = storedList.listInfo;
  return {
    listId,
    listName,
    isDefaultList: isDefaultList(storedList.listInfo),
    listType,
    numLists: 1,
    numListItems: storedList.listItems.length,
    numIncompleteListItems: countOpenItems(storedList),
    numCategoryOverrides: countOverrides(storedList),
  };
}

export function getAllListsMetricData(allLists: AllLists): MetricData {
  const lists = [...allLists.values()];
  const sum = (count: (list: IFullList) => number) => lists.reduce((total, list) => total + count(list), 0);
  return {
    numLists: lists.length,
    numTotalListItems: sum((list) => list.listItems.length),
    numTotalIncompleteListItems: sum(countOpenItems),
    numTotalCategoryOverrides: sum(countOverrides),
    isHousehold: new Set(lists.map((list) => list.listInfo.customerId)).size > 1,
  };
}

/** Returns one set of event fields for each of the item's deals. */
export const getDealMetricData = (item: ListItem): readonly RawData[] =>
  (item.listItemMetadata ?? []).filter(isDealMetadata).map((deal) => ({
    itemSaleType: deal.saleType,
    itemSaleId: deal.saleItemId,
    itemSaleStoreId: deal.storeInformation?.storeId,
    itemSaleStoreType: deal.storeInformation?.storeIdType,
  }));

const countOpenItems = (list: IFullList) =>
  list.listItems.reduce((count, item) => (item.completed ? count : count + 1), 0);
const countOverrides = (list: IFullList) => list.listMetadata.filter(isCategoryOverrideMetadata).length;
