/** The current list: its header, owner and items. */
import type { DisplayItem } from '~/lists/displayItem';
import { type IFullList, isDefaultList, type ListItem, SHARE_TYPE_SHARED_LIST } from '~/sdk/model/lists';
import { OFFLINE_ITEM_ID_PREFIX, PLACEHOLDER_LIST_ID } from '~/sdk/model/temporaryRecords';
import {
  allListsSelector,
  currentListIdSelector,
  currentListItemsSelector,
  currentListSelector,
} from '~/sdk/state/list';
import type { IAppState } from '~/state/state';
import { toDisplayItemSelector } from './items';

/** More entries mean that old ones are not being removed. The app reports such lists. */
const MAX_METADATA_ENTRIES = 10;

/** Used in analytics events and shared texts, so it is not translated. */
export const DEFAULT_LIST_NAME = 'Norra Shopping List';

export const listLastRefreshSelector = (state: IAppState) => state.list.lastRefresh;
export const listSelector = (state: IAppState, listId: string) => allListsSelector(state).get(listId);

export const currentListInfoSelector = (state: IAppState) => currentListSelector(state)?.listInfo;
export const customerIdSelector = (state: IAppState) => currentListInfoSelector(state)?.customerId ?? '';
export const currentListOfListIdsSelector = (state: IAppState) => currentListInfoSelector(state)?.listOfListIds;
export const currentListShareTypeSelector = (state: IAppState) => currentListInfoSelector(state)?.shareType;
export const isCurrentListSharedSelector = (state: IAppState) =>
  currentListShareTypeSelector(state) === SHARE_TYPE_SHARED_LIST;
export const isCurrentListDefaultListSelector = (state: IAppState) => isDefaultList(currentListInfoSelector(state));

/** The owner's name, if the list belongs to another customer. */
export const currentListCustomerNameSelector = (state: IAppState) => currentListInfoSelector(state)?.customerName;

export function currentListNameSelector(state: IAppState): string {
  const info = currentListInfoSelector(state);
  return info?.defaultList ? DEFAULT_LIST_NAME : info?.listName || DEFAULT_LIST_NAME;
}

export function defaultListSelector(state: IAppState): IFullList | undefined {
  for (const list of allListsSelector(state).values()) if (isDefaultList(list.listInfo)) return list;
  return undefined;
}
export const defaultListIdSelector = (state: IAppState) => defaultListSelector(state)?.listInfo.listId;

/**
 * `false` until the first fetch on a new device, and after each reset of the lists, such as for another customer. Items
 * typed in the meantime wait in a placeholder for the default list, even if the customer opens another list.
 */
export const hasListSelector = (state: IAppState) =>
  currentListIdSelector(state) !== '' && !allListsSelector(state).has(PLACEHOLDER_LIST_ID);

/** Whether the current list, or the default list if none is chosen, is stored on this device. */
export function listIdExistsLocallySelector(state: IAppState): boolean {
  const listId = currentListIdSelector(state);
  return listId ? allListsSelector(state).has(listId) : defaultListSelector(state) !== undefined;
}

/** Returns an item of the current list as the screen shows it. */
export function currentListItemSelector(state: IAppState, itemId: string): DisplayItem | undefined {
  const item = currentListItemsSelector(state).find(({ id }) => id === itemId);
  return item && toDisplayItemSelector(state)(item);
}

/**
 * Returns the stored item behind a displayed one. Use it for changes: displayed items have fields that must not be
 * stored or sent. Also finds an item by its local id: the service gives new items and lists another id, while the view
 * can still hold the old one.
 */
export function storedItemSelector(state: IAppState, item: ListItem): ListItem | undefined {
  const items = (allListsSelector(state).get(item.mergedListId) ?? currentListSelector(state))?.listItems ?? [];
  return items.find(({ id }) => id === item.id) ?? items.find(({ localId }) => localId && localId === item.localId);
}

/** Replaces the temporary ids that new items had until the service confirmed them. */
export function toCurrentIds(items: readonly ListItem[], ids: readonly string[]): readonly string[] {
  if (!ids.some((id) => id.startsWith(OFFLINE_ITEM_ID_PREFIX))) return ids;
  const currentIds = new Map(items.map(({ id, localId }) => [OFFLINE_ITEM_ID_PREFIX + localId, id]));
  return ids.map((id) => currentIds.get(id) ?? id);
}

/** Returns the current version of an item that the view rendered earlier. */
export function currentDisplayItemSelector(state: IAppState, item: ListItem): DisplayItem | undefined {
  const stored = storedItemSelector(state, item);
  return stored && toDisplayItemSelector(state)(stored);
}

export const currentListItemsOrUndefinedSelector = (state: IAppState) => currentListSelector(state)?.listItems;
export const isCurrentListEmptySelector = (state: IAppState) => currentListItemsSelector(state).length === 0;
export const listItemsMetadataOverflowSelector = (state: IAppState) =>
  currentListItemsSelector(state).some(({ listItemMetadata = [] }) => listItemMetadata.length > MAX_METADATA_ENTRIES);
