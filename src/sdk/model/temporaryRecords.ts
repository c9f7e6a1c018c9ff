/** Creates the lists and items that are shown until the service has confirmed them. */
import type { Clock, RandomBytes } from '~/platform/interfaces';
import { uuidV4 } from '~/platform/uuid';
import { buildListItemWithItemAttributes } from './itemAttributes';
import type { CreateItemRequest, CreateItemsRequestBody } from './itemsV2';
import type { ItemType, ListContainer, ListInfo, ListItem } from './lists';
import type { ListMetadata } from './metadata';

export const OFFLINE_LIST_ID_PREFIX = 'offline';
export const OFFLINE_ITEM_ID_PREFIX = 'offline';

/**
 * Stands in for the default list until the first read, and collects the items added before it. Never set it as
 * `currentListId`, which would mean that a real list is loaded.
 */
export const PLACEHOLDER_LIST_ID = OFFLINE_LIST_ID_PREFIX;
export const placeholderListInfo: ListInfo = {
  listId: PLACEHOLDER_LIST_ID,
  listOfListIds: [],
  listName: '',
  defaultList: true,
  listType: '',
  archivedList: false,
  customerId: '',
  version: 1,
};

type Device = { clock: Clock; randomBytes: RandomBytes };

export function createTempNewListContainer(device: Device, listName: string, customerId: string): ListContainer {
  const localId = uuidV4(device.randomBytes);
  const listId = OFFLINE_LIST_ID_PREFIX + localId;
  return {
    listInfo: {
      listId,
      listOfListIds: [listId],
      listName,
      defaultList: false,
      listType: '',
      archivedList: false,
      customerId,
      version: 1,
    },
    listMetadata: [],
    localId,
  };
}

export function createTempNewListItem(
  device: Device,
  value: string,
  listId: string,
  categoryValue = '',
  customerId = '',
  itemType: ItemType = 'KEYWORD',
): ListItem {
  const localId = uuidV4(device.randomBytes);
  const now = device.clock.now();
  return {
    id: OFFLINE_ITEM_ID_PREFIX + localId,
    listId,
    mergedListId: listId,
    value,
    encryptedValue: '',
    createdDateTime: now,
    updatedDateTime: now,
    categoryValue,
    customerId,
    itemType,
    completed: false,
    version: 1,
    localId,
  };
}

export function createTempNewListItemV2(
  device: Device,
  request: CreateItemRequest,
  categoryValue: string,
  listId: string,
  listItemMetadata: readonly ListMetadata[] | undefined,
): ListItem {
  const item = createTempNewListItem(device, request.itemName ?? '', listId, categoryValue, '', request.itemType);
  const { csin = '', dealInfo } = request;
  return buildListItemWithItemAttributes(
    {
      ...item,
      listItemMetadata,
      ...(request.itemType === 'CSIN' && { csinInfo: { csin, imageUrl: '' } }),
      ...(request.itemType === 'DEAL' && { dealInfo }),
    },
    request,
  );
}

/** Creates an item for each one in the request. `categories` and `metadata` have the same order, but may be shorter. */
export const createTempNewBatchListItems = (
  device: Device,
  body: CreateItemsRequestBody,
  categories: readonly string[],
  listId: string,
  metadata: readonly (readonly ListMetadata[] | null | undefined)[],
): readonly ListItem[] =>
  body.items.map((request, index) =>
    createTempNewListItemV2(
      device,
      request,
      categories[index] ?? '',
      listId,
      index < metadata.length ? (metadata[index] ?? undefined) : [],
    ),
  );
