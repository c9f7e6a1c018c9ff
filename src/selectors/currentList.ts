/** The list on screen, and what is known of it. */
import type { DisplayItem } from '~/lists/displayItem';
import { type IFullList, isDefaultList, type ListItem, SHARE_TYPE_SHARED_LIST } from '~/sdk/model/lists';
import {
  allListsSelector,
  currentListIdSelector,
  currentListItemsSelector,
  currentListSelector,
} from '~/sdk/state/list';
import type { IAppState } from '~/state/state';
import { toDisplayItemSelector } from './items';

/** An item with more has gathered entries that nobody removes: the service is told of such lists. */
const MAX_METADATA_ENTRIES = 10;

/** Stands in metrics and in shared texts: so it is the same in every language. */
export const DEFAULT_LIST_NAME = 'Norra Shopping List';

export const isListRefreshedSelector = (state: IAppState) => state.list.lastRefresh !== 0;
export const listLastRefreshSelector = (state: IAppState) => state.list.lastRefresh;
export const listSelector = (state: IAppState, listId: string) => allListsSelector(state).get(listId);

export const currentListInfoSelector = (state: IAppState) => currentListSelector(state)?.listInfo;
export const customerIdSelector = (state: IAppState) => currentListInfoSelector(state)?.customerId ?? '';
export const currentListOfListIdsSelector = (state: IAppState) => currentListInfoSelector(state)?.listOfListIds;
export const currentListShareTypeSelector = (state: IAppState) => currentListInfoSelector(state)?.shareType;
export const isCurrentListSharedSelector = (state: IAppState) =>
  currentListShareTypeSelector(state) === SHARE_TYPE_SHARED_LIST;
export const isCurrentListDefaultListSelector = (state: IAppState) => isDefaultList(currentListInfoSelector(state));

/** The owner of a list that is shared with the customer. */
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

/** For hosts: whether the current list, or the default list if none is chosen, is stored on this device. */
export function listIdExistsLocallySelector(state: IAppState): boolean {
  const listId = currentListIdSelector(state);
  return listId ? allListsSelector(state).has(listId) : defaultListSelector(state) !== undefined;
}

/**
 * The record from which changes are made: what screens show has fields that are neither stored nor sent. An item made on
 * this device gets another id when the service hears of it; what still names the first one means the same item. So with the
 * list that stood for the default one.
 */
export function storedItemSelector(state: IAppState, item: ListItem): ListItem | undefined {
  const items = (allListsSelector(state).get(item.mergedListId) ?? currentListSelector(state))?.listItems ?? [];
  return items.find(({ id }) => id === item.id) ?? items.find(({ localId }) => localId && localId === item.localId);
}

/** An item that a screen showed a while ago, as it is shown now. */
export function currentDisplayItemSelector(state: IAppState, item: ListItem): DisplayItem | undefined {
  const stored = storedItemSelector(state, item);
  return stored && toDisplayItemSelector(state)(stored);
}

export const currentListItemsOrUndefinedSelector = (state: IAppState) => currentListSelector(state)?.listItems;
export const isCurrentListEmptySelector = (state: IAppState) => currentListItemsSelector(state).length === 0;
export const listItemsMetadataOverflowSelector = (state: IAppState) =>
  currentListItemsSelector(state).some(({ listItemMetadata = [] }) => listItemMetadata.length > MAX_METADATA_ENTRIES);
