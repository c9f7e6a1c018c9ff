/** Fetches all lists with their items, through the v1 API. */

import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import type { MergeOptions } from '~/sdk/activities/items/reads/getListItems';
import type { QueryParameters } from '~/sdk/http/dataService';
import { STATUS } from '~/sdk/http/status';
import { ListStatus } from '~/sdk/model/enumerations';
import { ListActionType } from '~/sdk/state/listActions';
import { decrementCurItemRequests, incrementCurItemRequests } from '~/sdk/state/network';
import { hasListSelector, listItemsMetadataOverflowSelector } from '~/selectors/currentList';
import { activeBrandIdSelector } from '~/selectors/tabs';
import { createSameCustomerCheck, isSignedInSelector } from '~/state/auth';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import { getIsJ4InstoreModeEnabled } from '~/state/shopping/clmStoreConfig';
import type { IAppState } from '~/state/state';
import type { InStoreRequestMetadata } from '~/state/stores/storeChoice';
import { buildInStoreRequestMetadata } from './inStoreRequest';
import { handlePromiseRejection, repeatIgnoredRead, wasIgnored, withErrorHandling } from './rejection';
import { replayPendingChanges } from './replayPendingChanges';

export const onFetchAllItems =
  (eventName: string, forceSync = false): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listApi, kova, timers }) => {
    if (forceSync) await dispatch(replayPendingChanges());
    kova.start('list_items_metadata_overflow').recordStatus(listItemsMetadataOverflowSelector(getState()));
    const read = async () => {
      // Build the context for each attempt: the customer may have chosen a store since the last one.
      const context = await dispatch(buildInStoreRequestMetadata());
      const state = getState();
      return listApi.getAllListItemsAsync(eventName, context, {}, brandParameters(state), requestFilter(state));
    };
    // The activity queue drops reads while it sends changes. Don't leave a page without lists to the next poll.
    const reading = repeatIgnoredRead(timers, read, () => !hasListSelector(getState()));
    // Show no message after a failed poll: the next one follows in ten seconds.
    if (eventName === EVENT.FOREGROUND_POLLER_REFRESH) await reading.catch(() => undefined);
    else await withErrorHandling(dispatch, reading);
  };

const brandParameters = (state: IAppState): MergeOptions => ({
  brandId: activeBrandIdSelector(state),
  shouldCopyAllBrands:
    !getIsJ4InstoreModeEnabled(state) && featureStore().isTabFrameworkWithShoppingTabEnabledSelector(state),
});

/** Request joined lists each time: lists that are missing from the response are removed from the state. */
const requestFilter = (state: IAppState): QueryParameters =>
  featureStore().isPermanentSharingDeepLinkEnabledSelector(state) ? { listRelationFilter: 'ALL_LISTS' } : {};

export type FetchOutcome = { readonly status: ListStatus; readonly error?: unknown };

/**
 * Fetches all lists and resolves to the outcome, for pull-to-refresh and for choosing a store. The poller pauses in the
 * meantime. Without `store`, the items come with the products of the selected store.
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
      const lists = await repeatIgnoredRead(timers, read, isStillSignedIn);
      // Offline, a read resolves to `undefined` at once.
      if (lists || listApi.isOnline()) return { status: ListStatus.Success };
      return { status: ListStatus.Offline, error: new Error(STATUS.NETWORK_FAILURE.text) };
    } catch (error) {
      if (wasIgnored(error)) return { status: ListStatus.ActionSkipped };
      const message = getFailureMessage(error);
      const isOffline = message === STATUS.NETWORK_FAILURE.text;
      if (!isOffline) event.recordFailure(message ?? '');
      await handlePromiseRejection(dispatch, error);
      return { status: isOffline ? ListStatus.Offline : ListStatus.Failure, error };
    }
  };
