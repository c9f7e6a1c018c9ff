/** Links to one of the customer's lists. */
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { findLocalListIdHolding } from '~/selectors/deeplinks/findLocalListIdHolding';
import { EVENT } from '~/state/metrics/events';
import type { DeepLinkResult } from './handleDeeplink';

/** The start does not wait for it: the page shows the list that was open until then. */
export const handleListIdLink =
  (listId: string, forceSync: boolean): AppThunk<DeepLinkResult> =>
  (dispatch) => {
    dispatch(handleListIdLinkAsync(listId, forceSync)).catch(() => undefined);
    return { shouldFetchListItems: false };
  };

/** A list that is not here yet may come with the next fetch: one is made, and no other. */
export const handleListIdLinkAsync =
  (listId: string, forceSync: boolean, isAfterFetch = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const fetch = () => dispatch(onFetchAllItems(EVENT.GET_LIST_ITEMS, forceSync));
    if (isAfterFetch) await fetch();
    const localListId = findLocalListIdHolding(getState(), listId);
    if (!localListId) return isAfterFetch ? undefined : dispatch(handleListIdLinkAsync(listId, forceSync, true));

    if (!isAfterFetch) fetch().catch(() => undefined);
    void dispatch(onSwitchList(localListId, true));
    const eventName = isAfterFetch ? EVENT.DEEP_LINK_SWITCH_LIST_SYNC : EVENT.DEEP_LINK_SWITCH_LIST_ASYNC;
    const state = getState();
    dispatch(
      recordSdkEvent(eventName, PUBLISH_SINK_CONFIG.QUARN_ONLY, (event) => event.addListProperties(localListId, state)),
    );
  };
