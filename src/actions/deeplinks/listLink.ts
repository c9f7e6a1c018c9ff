/** Opens the list that a link names. */
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { findLocalListIdHolding } from '~/selectors/deeplinks/findLocalListIdHolding';
import { EVENT } from '~/state/metrics/events';
import type { DeepLinkResult } from './handleDeeplink';
import { createListUseCheck } from './listUse';

/** Returns at once, so that start-up doesn't wait. Until the list opens, the page shows the previous one. */
export const handleListIdLink =
  (listId: string, forceSync: boolean): AppThunk<DeepLinkResult> =>
  (dispatch) => {
    dispatch(handleListIdLinkAsync(listId, forceSync)).catch(() => undefined);
    return { shouldFetchListItems: false };
  };

/** If the list isn't on this device, fetches once and looks again. */
export const handleListIdLinkAsync =
  (listId: string, forceSync: boolean, isAfterFetch = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const fetch = () => dispatch(onFetchAllItems(EVENT.GET_LIST_ITEMS, forceSync));
    const isListInUse = createListUseCheck(getState);
    if (isAfterFetch) await fetch();
    const localListId = findLocalListIdHolding(getState(), listId);
    if (!localListId) return isAfterFetch ? undefined : dispatch(handleListIdLinkAsync(listId, forceSync, true));

    if (!isAfterFetch) fetch().catch(() => undefined);
    if (isListInUse()) return;
    void dispatch(onSwitchList(localListId, true));
    const eventName = isAfterFetch ? EVENT.DEEP_LINK_SWITCH_LIST_SYNC : EVENT.DEEP_LINK_SWITCH_LIST_ASYNC;
    const state = getState();
    dispatch(
      recordSdkEvent(eventName, PUBLISH_SINK_CONFIG.QUARN_ONLY, (event) => event.addListProperties(localListId, state)),
    );
  };
