/**
 * Reads lists and items of the v1 API. Skips records without the fields needed to show and identify them; all other
 * fields may be missing. Keeps unknown fields, because an update sends the whole item back.
 */
import { readOptionalAttributes } from './itemAttributes';
import type { AllLists, IFullList, ListContainer, ListInfo, ListItem } from './lists';
import { booleanOr, copyMissingFields, fieldsOf, numberOr, readEach, stringOr, uniqueBy } from './reading';
import { readMetadataEntry } from './readMetadata';
import { readItemType } from './readProducts';
import { isRecord, isString } from './typeGuards';

/** `mergedListId` is the list that shows the item, by default the item's own list. */
export function readListItem(value: unknown, mergedListId?: string): ListItem | undefined {
  if (!isRecord(value) || !isString(value.id) || !isString(value.value)) return undefined;
  const listId = stringOr(value.listId, mergedListId);
  if (!listId) return undefined;
  const { updateSource, listItemMetadata } = value;
  return copyMissingFields<ListItem>(value, {
    id: value.id,
    listId,
    mergedListId: mergedListId ?? listId,
    value: value.value,
    encryptedValue: stringOr(value.encryptedValue, ''),
    createdDateTime: numberOr(value.createdDateTime, 0),
    updatedDateTime: numberOr(value.updatedDateTime, 0),
    categoryValue: stringOr(value.categoryValue, ''),
    customerId: stringOr(value.customerId, ''),
    itemType: readItemType(value.itemType),
    completed: booleanOr(value.completed, false),
    version: numberOr(value.version, 1),
    localId: stringOr(value.localId, undefined),
    listItemMetadata: listItemMetadata ? readEach(listItemMetadata, readMetadataEntry) : undefined,
    ...readOptionalAttributes(value),
    updateSource: updateSource === 'LOCAL' || updateSource === 'REMOTE' ? updateSource : undefined,
    newItemCategoryValue: stringOr(value.newItemCategoryValue, undefined),
  });
}

/** Reads an item from storage, which knows its `mergedListId`. */
export const readStoredItem = (value: unknown): ListItem | undefined =>
  readListItem(value, stringOr(fieldsOf(value).mergedListId, undefined));

export function readListInfo(value: unknown): ListInfo | undefined {
  if (!isRecord(value) || !isString(value.listId) || !value.listId) return undefined;
  return copyMissingFields(value, {
    listId: value.listId,
    listOfListIds: readEach(value.listOfListIds, (id) => stringOr(id, undefined)),
    listName: stringOr(value.listName, ''),
    defaultList: booleanOr(value.defaultList, false),
    listType: stringOr(value.listType, ''),
    archivedList: booleanOr(value.archivedList, false),
    customerId: stringOr(value.customerId, ''),
    version: numberOr(value.version, 1),
    createAt: numberOr(value.createAt, undefined),
    updateAt: numberOr(value.updateAt, undefined),
    totalActiveItemsCount: numberOr(value.totalActiveItemsCount, undefined),
    shareType: stringOr(value.shareType, undefined),
    customerName: stringOr(value.customerName, undefined),
    listStatus: stringOr(value.listStatus, undefined),
  });
}

export function readFullList(value: unknown): IFullList | undefined {
  const { listItems, listMetadata, nextToken } = fieldsOf(value);
  const listInfo = readListInfo(fieldsOf(value).listInfo);
  const items = readEach(listItems, (item) => readListItem(item, listInfo?.listId));
  return (
    listInfo && {
      listInfo,
      listItems: uniqueBy(items, ({ id }) => id),
      listMetadata: readEach(listMetadata, readMetadataEntry),
      nextToken: stringOr(nextToken, undefined),
    }
  );
}

/** Returns the lists by id, in the order of the object's keys. */
export function readLists(value: unknown): AllLists {
  const lists = new Map<string, IFullList>();
  for (const [listId, entry] of Object.entries(fieldsOf(value))) {
    const list = readFullList(entry);
    if (list) lists.set(listId, list);
  }
  return lists;
}

/** Reads the response to a change of a list: its header, and the metadata affected by the change. */
export function readListContainer(value: unknown): ListContainer | undefined {
  const listInfo = readListInfo(fieldsOf(value).listInfo);
  const { listMetadata } = fieldsOf(value);
  return listInfo && { listInfo, ...(listMetadata ? { listMetadata: readEach(listMetadata, readMetadataEntry) } : {}) };
}
