/** Reads all lists with their items through the first interface of the list service. */

import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import type { MergeOptions } from '~/sdk/activities/items/reads/getListItems';
import type { QueryParameters } from '~/sdk/http/dataService';
import { STATUS } from '~/sdk/http/status';
import { ListStatus } from '~/sdk/model/enumerations';
import { ListActionType } from '~/sdk/state/listActions';
import { decrementCurItemRequests, incrementCurItemRequests } from '~/sdk/state/network';
import { listItemsMetadataOverflowSelector } from '~/selectors/currentList';
import { activeBrandIdSelector } from '~/selectors/tabs';
import { isSignedInSelector } from '~/state/auth';
import { failureText } from '~/state/failureText';
import { EVENT } from '~/state/metrics/events';
import { getIsJ4InstoreModeEnabled } from '~/state/shopping/clmStoreConfig';
import type { IAppState } from '~/state/state';
import { buildInStoreRequestMetadata } from './inStoreRequest';
import { handlePromiseRejection, untilAnswered } from './rejection';
import { replayFirst } from './replayFirst';

export const onFetchAllItems =
  (eventName: string, forceSync = false): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listApi, kova }) => {
    if (forceSync) await dispatch(replayFirst());
    const context = await dispatch(buildInStoreRequestMetadata());
    const state = getState();
    kova.start('list_items_metadata_overflow').recordStatus(listItemsMetadataOverflowSelector(state));
    const read = listApi.getAllListItemsAsync(eventName, context, {}, brandParameters(state), requestFilter(state));
    // The next one comes in ten seconds: no use in disturbing the customer.
    if (eventName === EVENT.FOREGROUND_POLLER_REFRESH) await read.catch(() => undefined);
    else await untilAnswered(dispatch, read);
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

/** For those who must know how it went: the customer who pulls the list down, a store that is being chosen. */
export const onFetchAllItemsOverridePoller =
  (
    setLoading = false,
    callback?: (outcome?: FetchOutcome) => void,
    brands?: MergeOptions,
  ): AppThunk<Promise<FetchOutcome>> =>
  async (dispatch) => {
    dispatch(incrementCurItemRequests());
    let outcome: FetchOutcome | undefined;
    try {
      outcome = await dispatch(fetchAllItemsWithStatus(setLoading, brands));
      return outcome;
    } finally {
      dispatch(decrementCurItemRequests());
      callback?.(outcome);
    }
  };

const fetchAllItemsWithStatus =
  (setLoading: boolean, brands?: MergeOptions): AppThunk<Promise<FetchOutcome>> =>
  async (dispatch, getState, { listApi, metrics }) => {
    if (!isSignedInSelector(getState())) return { status: ListStatus.ActionSkipped };
    const eventName = EVENT.FORCE_GET_LIST_ITEMS_IN_STORE;
    const event = metrics.startLogQuarn(eventName);
    dispatch({ type: ListActionType.FETCH_LIST_ITEMS, setLoading });
    const context = await dispatch(buildInStoreRequestMetadata());
    try {
      const filter = requestFilter(getState());
      const lists = await listApi.getAllListItemsAsync(eventName, context, {}, brands, filter);
      // Offline a read ends at once, with nothing.
      if (lists || listApi.isOnline()) return { status: ListStatus.Success };
      return { status: ListStatus.Offline, error: new Error(STATUS.NETWORK_FAILURE.text) };
    } catch (error) {
      const text = failureText(error);
      const isOffline = text === STATUS.NETWORK_FAILURE.text;
      if (!isOffline) event.recordFailure(text ?? '');
      await handlePromiseRejection(dispatch, error);
      return { status: isOffline ? ListStatus.Offline : ListStatus.Failure, error };
    }
  };
