import type { ListMetadata } from './metadata';

export type ItemType = 'KEYWORD' | 'CSIN' | 'DEAL';
export type UpdateSource = 'LOCAL' | 'REMOTE';
export type CsinInfo = { csin: string; imageUrl: string };
export type DealInfo = {
  corvaneDealId: string;
  imageUrl: string;
  brandName: string;
  discountDescription: string;
  minQuantity: number;
  expirationDate: number | string;
  categoryHint: string;
};

export type ListItem = {
  /** The service's id, or "offline" and a UUID until the service has confirmed the item. */
  id: string;
  listId: string;
  /** Key of the held list that shows the item; differs from `listId` where the service merges several lists. */
  mergedListId: string;
  value: string;
  encryptedValue: string;
  createdDateTime: number;
  updatedDateTime: number;
  categoryValue: string;
  customerId: string;
  itemType: ItemType;
  completed: boolean;
  version: number;
  /** The UUID of an item made on this device; it outlives the temporary id, so rows can follow their item by it. */
  localId?: string | undefined;
  listItemMetadata?: readonly ListMetadata[] | undefined;
  quantity?: number | undefined;
  note?: string | undefined;
  csinInfo?: CsinInfo | undefined;
  dealInfo?: DealInfo | undefined;
  updateSource?: UpdateSource | undefined;
  /** Where a temporary item is filed until the service has chosen its category. */
  newItemCategoryValue?: string | undefined;
};

export type ListInfo = {
  listId: string;
  listOfListIds: readonly string[];
  listName: string;
  defaultList: boolean;
  listType: string;
  archivedList: boolean;
  customerId: string;
  version: number;
  createAt?: number | undefined;
  updateAt?: number | undefined;
  totalActiveItemsCount?: number | undefined;
  shareType?: string | undefined;
  /** The owner's name, on a list that somebody else shares with the customer. */
  customerName?: string | undefined;
  listStatus?: string | undefined;
};

export type IFullList = {
  listInfo: ListInfo;
  listItems: readonly ListItem[];
  listMetadata: readonly ListMetadata[];
  /** Where the next page of a paged read begins; absent when the list is complete. */
  nextToken?: string | undefined;
  localId?: string | undefined;
};

/** A list with or without its content: what the list operations send, receive and keep. */
export type ListContainer = Pick<IFullList, 'listInfo'> & Partial<IFullList>;

/** Every list held, by id, in the order in which they came. */
export type AllLists = ReadonlyMap<string, IFullList>;

/** `shareType` of a list that another customer shares with this one. */
export const SHARE_TYPE_SHARED_LIST = 'SHARED_LIST';

/** A shared list may be its owner's default list; it is never ours. */
export const isDefaultList = (listInfo: ListInfo | null | undefined): boolean =>
  listInfo?.defaultList === true && listInfo.shareType !== SHARE_TYPE_SHARED_LIST;
