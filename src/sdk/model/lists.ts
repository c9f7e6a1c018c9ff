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

/** What customers can change besides its name and state. `itemAttributes.ts` says how this is sent. */
export type EditableAttributes = {
  quantity?: number | undefined;
  note?: string | undefined;
};

/** What an item can have besides its name and state. `itemAttributes.ts` says how this is read. */
export type OptionalAttributes = EditableAttributes & {
  csinInfo?: CsinInfo | undefined;
  dealInfo?: DealInfo | undefined;
};

export type ListItem = OptionalAttributes & {
  /** The service's id, or "offline" and a UUID until the service has confirmed the item. */
  id: string;
  listId: string;
  /** Id of the list in the state that shows the item. Differs from `listId` if the service merges several lists. */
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
  /** UUID of an item created on this device. It outlives the temporary id, so that the row keeps its identity. */
  localId?: string | undefined;
  listItemMetadata?: readonly ListMetadata[] | undefined;
  updateSource?: UpdateSource | undefined;
  /** Category of a temporary item, until the service assigns one. */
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
  /** The owner's name, if another customer shares the list. */
  customerName?: string | undefined;
  listStatus?: string | undefined;
};

export type IFullList = {
  listInfo: ListInfo;
  listItems: readonly ListItem[];
  listMetadata: readonly ListMetadata[];
  /** Token to fetch the next page. `undefined` if the list is complete. */
  nextToken?: string | undefined;
  localId?: string | undefined;
  /** `true` until the items have been read for the first time. Until then, `listItems` has only new ones. */
  isHeaderOnly?: boolean | undefined;
};

/** A list, with or without its items and metadata. */
export type ListContainer = Pick<IFullList, 'listInfo'> & Partial<IFullList>;

/** All lists in the state by id, in order of arrival. */
export type AllLists = ReadonlyMap<string, IFullList>;

/** `shareType` of a list that another customer shares with this one. */
export const SHARE_TYPE_SHARED_LIST = 'SHARED_LIST';

/** A shared list can be its owner's default list, but never this customer's. */
export const isDefaultList = (listInfo: ListInfo | null | undefined): boolean =>
  listInfo?.defaultList === true && listInfo.shareType !== SHARE_TYPE_SHARED_LIST;
