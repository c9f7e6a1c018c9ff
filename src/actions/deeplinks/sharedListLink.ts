/** Handles links to another customer's list: invitations to join it, and links to view it. */
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { onGotoSharedListWebViewPage } from '~/actions/navigation';
import { getShareableByShareId } from '~/actions/sharing/links';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import type { Shareable } from '~/sdk/model/metadata';
import { findLocalListIdHolding } from '~/selectors/deeplinks/findLocalListIdHolding';
import { createSameCustomerCheck } from '~/state/auth';
import { EVENT, type EventName } from '~/state/metrics/events';
import {
  EVENT_TYPE,
  eventTypeOf,
  LIST_ANONYMOUS_READ_ADD_SCOPE,
  LIST_PERMANENT_SHARING_SCOPE,
} from '~/state/sharing/scopes';
import { updateShareListState } from '~/state/uiState';
import type { DeepLinkResult } from './handleDeeplink';
import { joinSharedListByLink } from './joinSharedList';
import { createListUseCheck } from './listUse';
import { readSharedLink } from './readSharedLink';

const { BOTH_QUARN_OSTREL } = PUBLISH_SINK_CONFIG;

export const handleSharedListLink =
  (shareId: string, forceSync: boolean): AppThunk<Promise<DeepLinkResult>> =>
  async (dispatch, getState, { connectivity, kova }) => {
    const isSameCustomer = createSameCustomerCheck(getState);
    const isListInUse = createListUseCheck(getState);
    const shareable = await dispatch(getShareableByShareId(shareId));
    if (!isSameCustomer()) return { shouldFetchListItems: true };
    // Offline, the web page couldn't load either, and would cover the stored lists.
    if (!shareable && !(await connectivity.isConnected())) {
      dispatch(updateShareListState('', 'ERROR_JOIN_LIST_FAILED'));
      return { shouldFetchListItems: true };
    }
    if (!shareable?.scope) kova.start('UVZ_UNDEFINED_SHAREABLE_SCOPE').recordStatus(false);
    const isInvitation = shareable?.scope === LIST_PERMANENT_SHARING_SCOPE;
    if (isInvitation && featureStore().isPermanentSharingDeepLinkEnabledSelector(getState())) {
      return dispatch(joinSharedListByLink(shareId, forceSync, shareable, isListInUse));
    }
    const outcome = dispatch(openSharedList(shareId, shareable, isListInUse));
    dispatch(onFetchAllItems(EVENT.GET_LIST_ITEMS, forceSync)).catch(() => undefined);
    dispatch(recordSdkEvent(outcome, BOTH_QUARN_OSTREL, (event) => event.addEventType(eventTypeOf(shareable?.scope))));
    return { shouldFetchListItems: false };
  };

/** Opens the list in the app if the customer has it, or else as a web page. Returns the event to record. */
const openSharedList =
  (shareId: string, shareable: Shareable | undefined, isListInUse: () => boolean): AppThunk<EventName> =>
  (dispatch, getState) => {
    const state = getState();
    const { ownerListId, isExpired } = readSharedLink(shareable);
    const localListId = ownerListId && findLocalListIdHolding(state, ownerListId);
    if (!localListId) {
      dispatch(onGotoSharedListWebViewPage(shareId));
      return shareable ? EVENT.OPEN_WEBVIEW : EVENT.SHAREABLE_NOT_EXIST;
    }
    if (shareable?.scope === LIST_ANONYMOUS_READ_ADD_SCOPE && isExpired) {
      dispatch(
        recordSdkEvent(EVENT.SHARE_LINK_EXPIRED_ACCESS_CONTINUES, BOTH_QUARN_OSTREL, (event) =>
          event.addListProperties(localListId, state).addEventType(EVENT_TYPE.ANONYMOUS_SHARE),
        ),
      );
    }
    if (!isListInUse()) void dispatch(onSwitchList(localListId, true));
    return EVENT.OPEN_NATIVE_LIST;
  };
