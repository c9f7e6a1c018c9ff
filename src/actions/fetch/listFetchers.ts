/** Through which interface of the list service the screen reads is decided here alone. */

import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { PLACEHOLDER_LIST_ID } from '~/sdk/model/temporaryRecords';
import { allListsSelector, currentListIdSelector } from '~/sdk/state/list';
import { storeInformation } from '~/selectors/inStoreContext';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { onFetchAllItems } from './fetchAllItems';
import { onFetchItemsByListIdV2, onFetchListItemsV2 } from './fetchListItems';

type FetchThunk = AppThunk<Promise<void>>;
export type ListFetchers = {
  /** All that the customer sees, at a start. `forceSync` lets the waiting changes go first. */
  all(eventName: string, forceSync?: boolean): FetchThunk;
  /** The list on the screen, again. */
  current(eventName: string): FetchThunk;
  /** A list that the customer has just gone to. */
  opened(listId: string): FetchThunk;
};

/** Where the second interface is on, the first still brings what a store has for the items: the other does not know. */
export const listFetchers = (state: IAppState): ListFetchers =>
  featureStore().isListSdkV2Enabled(state) && !storeInformation(state) ? v2 : v1;

/** Reads all lists together: none is ever behind the others. */
const v1: ListFetchers = {
  all: onFetchAllItems,
  current: (eventName) => onFetchAllItems(eventName),
  opened: () => async () => {},
};

const v2: ListFetchers = {
  all: onFetchListItemsV2,
  current: (eventName) => (dispatch, getState) =>
    dispatch(
      hasList(getState())
        ? onFetchItemsByListIdV2(eventName, undefined, { getAll: true })
        : onFetchListItemsV2(eventName),
    ),
  // It is current by now. Made so by the answer, it would come back when the customer has gone on to another.
  opened: (listId) => onFetchItemsByListIdV2(EVENT.GET_LIST_ITEMS, listId),
};

/**
 * There is none on a device that has never read one, and after another customer has signed in. What was typed then waits for
 * the default list, also when the customer has opened another meanwhile.
 */
export const hasList = (state: IAppState) =>
  currentListIdSelector(state) !== '' && !allListsSelector(state).has(PLACEHOLDER_LIST_ID);
