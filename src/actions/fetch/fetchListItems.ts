/** Fetches lists one by one, through the v2 API. */

import { onFetchAllListsInfo } from '~/actions/lists/listsInfo';
import { getPaginatedItemsRequestParamsForAppInit } from '~/actions/lists/requestParameters';
import { recordSdkFailure } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { STATUS_V2 } from '~/sdk/http/status';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { OFFLINE_LIST_ID_PREFIX, PLACEHOLDER_LIST_ID } from '~/sdk/model/temporaryRecords';
import { allListsSelector, currentListIdSelector } from '~/sdk/state/list';
import { setCurrentListId } from '~/sdk/state/listActions';
import { defaultListIdSelector, defaultListSelector } from '~/selectors/currentList';
import { createSameCustomerCheck } from '~/state/auth';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { onFetchAllItems } from './fetchAllItems';
import { buildInStoreRequestMetadata } from './inStoreRequest';
import { handlePromiseRejection, repeatIgnoredRead } from './rejection';
import { replayPendingChanges } from './replayPendingChanges';

/** The service accepts this alias for the id of the customer's default list. */
export const DEFAULT_LIST_ID = 'SHOP';

export type ListFetchOptions = {
  /** Makes the fetched list the current one. */
  readonly isActiveList?: boolean;
  /** Sends pending changes first. */
  readonly forceSync?: boolean;
  /** Fetches all pages. By default, a list without stored items gets only its first page. */
  readonly getAll?: boolean;
};

/** Fetches the current list if there is no id. */
export const onFetchItemsByListIdV2 =
  (eventName: string, listId?: string, options: ListFetchOptions = {}): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listApi }) => {
    const targetListId = listId || currentListIdSelector(getState());
    if (!targetListId) {
      const message = 'ListId not found before calling getListItemsV2';
      return recordSdkFailure(listApi, EVENT.LIST_ID_MISSING, message, PUBLISH_SINK_CONFIG.OSTREL_ONLY);
    }
    try {
      await dispatch(fetchItems(eventName, targetListId, options));
    } catch (error) {
      recordSdkFailure(listApi, 'onFetchItemsFailure', error);
      throw error;
    }
  };

const fetchItems =
  (
    eventName: string,
    listId: string,
    { isActiveList = false, forceSync = false, getAll = false }: ListFetchOptions,
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState, services) => {
    // The service doesn't know this list yet.
    if (listId.startsWith(OFFLINE_LIST_ID_PREFIX)) return;
    const { listApi, timers } = services;
    const isSameCustomer = createSameCustomerCheck(getState);
    if (forceSync) await dispatch(replayPendingChanges());
    const context = await dispatch(buildInStoreRequestMetadata());
    const { requestBodyParams, queryParameters } = await getPaginatedItemsRequestParamsForAppInit(services);
    if (!isSameCustomer()) return;
    const request = [listId, eventName, isActiveList, context, {}, undefined, {}, requestBodyParams] as const;
    const storedList = () => allListsSelector(getState()).get(listId);
    const read = () =>
      // A first page replaces all stored items: those of later pages would disappear until the next full read.
      getAll || storedList()?.listItems.length
        ? listApi.getAllListItemsByIdV2(...request)
        : listApi.getPaginatedListItemsByIdV2(...request, queryParameters);
    const isCurrent = () => listId === currentListIdSelector(getState());
    try {
      // An item that the customer adds drops the read. Without a retry, it would look like the only one on the list.
      const list = await repeatIgnoredRead(timers, read, () => storedList()?.isHeaderOnly === true);
      // The service has merged the list into another one. Fetching all lists selects that one.
      if (list && list.listInfo.listId !== listId && isCurrent()) await dispatch(onFetchAllItems(eventName));
    } catch (failure) {
      // Its owner has deleted the list or removed the customer. Fetching all lists selects another one.
      if (isListInaccessible(failure) && isCurrent()) await dispatch(onFetchAllItems(eventName));
      else await handlePromiseRejection(dispatch, failure);
    }
  };

const { AUTHORIZATION_EXCEPTION, LIST_NOT_FOUND_EXCEPTION } = STATUS_V2;
const isListInaccessible = (failure: unknown): boolean =>
  [AUTHORIZATION_EXCEPTION, LIST_NOT_FOUND_EXCEPTION].some(({ text }) => getFailureMessage(failure)?.startsWith(text));

/** Fetches at start-up: the current list first, then the headers of all lists, then the other stored lists. */
export const onFetchListItemsV2 =
  (eventName: string, forceSync = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const previousState = getState();
    const currentListId = currentListIdSelector(previousState);
    // Don't make the current list current again: before a late response, the customer may open another one.
    const options = { isActiveList: currentListId === '', forceSync };
    await dispatch(onFetchItemsByListIdV2(eventName, currentListId || DEFAULT_LIST_ID, options));
    await dispatch(onFetchAllListsInfo(EVENT.GET_LISTS));
    // On a new phone, after a failed read: without a current list, the customer wouldn't see added items.
    // Their placeholder list must not become the current one: it disappears with the first read.
    const defaultListId = defaultListIdSelector(getState());
    if (!currentListIdSelector(getState()) && defaultListId && defaultListId !== PLACEHOLDER_LIST_ID)
      dispatch(setCurrentListId(defaultListId));
    // A list joined on another phone would look like the customer's own. Only the v1 API marks it as shared.
    if (hasUnmarkedSharedList(getState())) return dispatch(onFetchAllItems(eventName));
    // Use the new state: some of the stored lists may have been deleted.
    for (const listId of allListsSelector(getState()).keys()) {
      if (listId === currentListId || !allListsSelector(previousState).has(listId)) continue;
      dispatch(onFetchItemsByListIdV2(eventName, listId)).catch(() => undefined);
    }
  };

function hasUnmarkedSharedList(state: IAppState): boolean {
  const owner = defaultListSelector(state)?.listInfo.customerId;
  if (!owner || !featureStore().isPermanentSharingDeepLinkEnabledSelector(state)) return false;
  const lists = [...allListsSelector(state).values()];
  return lists.some(({ listInfo: { customerId, shareType } }) => customerId && customerId !== owner && !shareType);
}
