/** Reads all lists with their items through the first interface of the list service. */

import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import type { MergeOptions } from '~/sdk/activities/items/reads/getListItems';
import type { QueryParameters } from '~/sdk/http/dataService';
import { STATUS } from '~/sdk/http/status';
import { retry, wait } from '~/sdk/http/timing';
import { ListStatus } from '~/sdk/model/enumerations';
import { ListActionType } from '~/sdk/state/listActions';
import { decrementCurItemRequests, incrementCurItemRequests } from '~/sdk/state/network';
import { listItemsMetadataOverflowSelector } from '~/selectors/currentList';
import { activeBrandIdSelector } from '~/selectors/tabs';
import { createSameCustomerCheck, isSignedInSelector } from '~/state/auth';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import { getIsJ4InstoreModeEnabled } from '~/state/shopping/clmStoreConfig';
import type { IAppState } from '~/state/state';
import type { InStoreRequestMetadata } from '~/state/stores/storeChoice';
import { buildInStoreRequestMetadata } from './inStoreRequest';
import { handlePromiseRejection, wasIgnored, withErrorHandling } from './rejection';
import { replayPendingChanges } from './replayPendingChanges';

export const onFetchAllItems =
  (eventName: string, forceSync = false): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listApi, kova }) => {
    if (forceSync) await dispatch(replayPendingChanges());
    const context = await dispatch(buildInStoreRequestMetadata());
    const state = getState();
    kova.start('list_items_metadata_overflow').recordStatus(listItemsMetadataOverflowSelector(state));
    const read = listApi.getAllListItemsAsync(eventName, context, {}, brandParameters(state), requestFilter(state));
    // The next one comes in ten seconds: no use in disturbing the customer.
    if (eventName === EVENT.FOREGROUND_POLLER_REFRESH) await read.catch(() => undefined);
    else await withErrorHandling(dispatch, read);
  };

const brandParameters = (state: IAppState): MergeOptions => ({
  brandId: activeBrandIdSelector(state),
  shouldCopyAllBrands:
    !getIsJ4InstoreModeEnabled(state) && featureStore().isTabFrameworkWithShoppingTabEnabledSelector(state),
});

/** Lists that the service does not name are gone: each fetch must ask for the joined ones, too. */
const requestFilter = (state: IAppState): QueryParameters =>
  featureStore().isPermanentSharingDeepLinkEnabledSelector(state) ? { listRelationFilter: 'ALL_LISTS' } : {};

export type FetchOutcome = { readonly status: ListStatus; readonly error?: unknown };

/**
 * For those who must know how it went: the customer who pulls the list down, a store that is being chosen. Without a store
 * the list comes as the customer's own store has it.
 */
export const onFetchAllItemsOverridePoller =
  (
    setLoading = false,
    callback?: (outcome?: FetchOutcome) => void,
    brands?: MergeOptions,
    store?: InStoreRequestMetadata,
  ): AppThunk<Promise<FetchOutcome>> =>
  async (dispatch) => {
    dispatch(incrementCurItemRequests());
    let outcome: FetchOutcome | undefined;
    try {
      outcome = await dispatch(fetchAllItemsWithStatus(setLoading, brands, store));
      return outcome;
    } finally {
      dispatch(decrementCurItemRequests());
      callback?.(outcome);
    }
  };

/** In milliseconds: a read that met a change, or another read, is made again after it. */
const RETRY_DELAY_MS = 500;

const fetchAllItemsWithStatus =
  (setLoading: boolean, brands?: MergeOptions, store?: InStoreRequestMetadata): AppThunk<Promise<FetchOutcome>> =>
  async (dispatch, getState, { listApi, metrics, timers }) => {
    if (!isSignedInSelector(getState())) return { status: ListStatus.ActionSkipped };
    const eventName = EVENT.FORCE_GET_LIST_ITEMS_IN_STORE;
    const event = metrics.startLogQuarn(eventName);
    const isSameCustomer = createSameCustomerCheck(getState);
    const isStillSignedIn = () => isSignedInSelector(getState()) && isSameCustomer();
    dispatch({ type: ListActionType.FETCH_LIST_ITEMS, setLoading });
    const context = await dispatch(buildInStoreRequestMetadata(store));
    const read = () => {
      const state = getState();
      const freshContext = context && { ...context, eTagContext: state.list.eTagContext };
      return listApi.getAllListItemsAsync(eventName, freshContext, {}, brands, requestFilter(state));
    };
    try {
      const lists = await retry(
        read,
        (error) => wasIgnored(error) && isStillSignedIn(),
        () => wait(timers, RETRY_DELAY_MS),
      );
      // Offline a read ends at once, with nothing.
      if (lists || listApi.isOnline()) return { status: ListStatus.Success };
      return { status: ListStatus.Offline, error: new Error(STATUS.NETWORK_FAILURE.text) };
    } catch (error) {
      if (wasIgnored(error)) return { status: ListStatus.ActionSkipped };
      const text = getFailureMessage(error);
      const isOffline = text === STATUS.NETWORK_FAILURE.text;
      if (!isOffline) event.recordFailure(text ?? '');
      await handlePromiseRejection(dispatch, error);
      return { status: isOffline ? ListStatus.Offline : ListStatus.Failure, error };
    }
  };
