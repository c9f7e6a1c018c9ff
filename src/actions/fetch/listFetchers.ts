/** Decides whether the screen reads lists through the v1 or the v2 API. */

import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { hasListSelector } from '~/selectors/currentList';
import { storeInformation } from '~/selectors/inStoreContext';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { onFetchAllItems } from './fetchAllItems';
import { onFetchItemsByListIdV2, onFetchListItemsV2 } from './fetchListItems';

type FetchThunk = AppThunk<Promise<void>>;
export type ListFetchers = {
  /** Fetches all lists at start-up. `forceSync` sends pending changes first. */
  all(eventName: string, forceSync?: boolean): FetchThunk;
  /** Refreshes the current list. */
  current(eventName: string): FetchThunk;
  /** Fetches a list that the customer has just opened. */
  opened(listId: string): FetchThunk;
};

/** Uses v1 in the in-store view even if v2 is on: only v1 returns the store's products for the items. */
export const listFetchers = (state: IAppState): ListFetchers =>
  featureStore().isListSdkV2Enabled(state) && !storeInformation(state) ? v2 : v1;

/** Always fetches all lists together, so an opened list is already up to date. */
const v1: ListFetchers = {
  all: onFetchAllItems,
  current: (eventName) => onFetchAllItems(eventName),
  opened: () => async () => {},
};

const v2: ListFetchers = {
  all: onFetchListItemsV2,
  current: (eventName) => async (dispatch, getState) => {
    await dispatch(
      hasListSelector(getState())
        ? onFetchItemsByListIdV2(eventName, undefined, { getAll: true })
        : onFetchListItemsV2(eventName),
    );
    const { allLists, currentListId, hasAllLists } = getState().list;
    // Adds lists that the fetch at start-up has missed, and selects another one if the current list is gone. After a
    // failure, show no message: the next poll tries again.
    if (!hasAllLists || !allLists.has(currentListId)) await dispatch(onFetchAllItems(EVENT.FOREGROUND_POLLER_REFRESH));
  },
  // Leave out `isActiveList`: a late response would switch back after the customer has opened another list.
  opened: (listId) => onFetchItemsByListIdV2(EVENT.GET_LIST_ITEMS, listId),
};
