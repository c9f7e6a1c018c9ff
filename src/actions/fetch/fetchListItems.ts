/** Reads lists one by one through the second interface of the list service. */

import { onFetchAllListsInfo } from '~/actions/lists/listsInfo';
import { getPaginatedItemsRequestParamsForAppInit } from '~/actions/lists/requestParameters';
import { recordSdkFailure } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { STATUS_V2 } from '~/sdk/http/status';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { OFFLINE_LIST_ID_PREFIX } from '~/sdk/model/temporaryRecords';
import { allListsSelector, currentListIdSelector } from '~/sdk/state/list';
import { defaultListSelector } from '~/selectors/currentList';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { onFetchAllItems } from './fetchAllItems';
import { buildInStoreRequestMetadata } from './inStoreRequest';
import { handlePromiseRejection } from './rejection';
import { replayPendingChanges } from './replayPendingChanges';

/** The service knows the customer's default list by this name, too. */
export const DEFAULT_LIST_ID = 'SHOP';

export type ListFetchOptions = {
  /** The list read becomes the current one. */
  readonly isActiveList?: boolean;
  /** Lets the waiting changes go first. */
  readonly forceSync?: boolean;
  /** All pages, also of a list that nothing is held of. For such a one the first page is enough to begin with. */
  readonly getAll?: boolean;
};

/** Without a list id: the current list. */
export const onFetchItemsByListIdV2 =
  (eventName: string, listId?: string, options: ListFetchOptions = {}): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listApi }) => {
    const targetListId = listId || currentListIdSelector(getState());
    if (!targetListId) {
      const text = 'ListId not found before calling getListItemsV2';
      return recordSdkFailure(listApi, EVENT.LIST_ID_MISSING, text, PUBLISH_SINK_CONFIG.OSTREL_ONLY);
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
    // The service has not heard of it yet: all that it holds is here.
    if (listId.startsWith(OFFLINE_LIST_ID_PREFIX)) return;
    const { listApi } = services;
    if (forceSync) await dispatch(replayPendingChanges());
    const context = await dispatch(buildInStoreRequestMetadata());
    const { requestBodyParams, queryParameters } = await getPaginatedItemsRequestParamsForAppInit(services);
    const request = [listId, eventName, isActiveList, context, {}, undefined, {}, requestBodyParams] as const;
    // A first page takes the place of all that is held: the items after it would be gone until the next whole read.
    const hasStoredItems = Boolean(allListsSelector(getState()).get(listId)?.listItems.length);
    const read =
      getAll || hasStoredItems
        ? listApi.getAllListItemsByIdV2(...request)
        : listApi.getPaginatedListItemsByIdV2(...request, queryParameters);
    try {
      await read;
    } catch (failure) {
      // Its owner has deleted it or taken the customer off it. A read of all lists finds another one to show.
      if (isListInaccessible(failure) && listId === currentListIdSelector(getState())) {
        await dispatch(onFetchAllItems(eventName));
      } else await handlePromiseRejection(dispatch, failure);
    }
  };

const { AUTHORIZATION_EXCEPTION, LIST_NOT_FOUND_EXCEPTION } = STATUS_V2;
const isListInaccessible = (failure: unknown): boolean =>
  [AUTHORIZATION_EXCEPTION, LIST_NOT_FOUND_EXCEPTION].some(({ text }) => getFailureMessage(failure)?.startsWith(text));

/** At the start: the current list first, then what lists there are, then the others that we knew. */
export const onFetchListItemsV2 =
  (eventName: string, forceSync = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const previousState = getState();
    const currentListId = currentListIdSelector(previousState);
    // A list that is current already must not become so again by a late answer: the customer may have opened another.
    const options = { isActiveList: currentListId === '', forceSync };
    await dispatch(onFetchItemsByListIdV2(eventName, currentListId || DEFAULT_LIST_ID, options));
    await dispatch(onFetchAllListsInfo(EVENT.GET_LISTS));
    // Joined on another phone, it would pass for the customer's own here. The first interface names its owner.
    if (hasUnmarkedSharedList(getState())) return dispatch(onFetchAllItems(eventName));
    // Some that we knew are perhaps no longer there.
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
