/** Accepts an invitation to a shared list: the customer becomes a collaborator. */
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { onGotoSharedListWebViewPage } from '~/actions/navigation';
import { assertConfirmed } from '~/actions/sharing/links';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import type { IFullList, ListContainer, ListInfo } from '~/sdk/model/lists';
import {
  type CollaboratorUpsertAction,
  isCollaboratorInfoListMetadata,
  MetadataType,
  type Shareable,
} from '~/sdk/model/metadata';
import {
  hasReadListDataInActivityQueueSelector,
  hasReadListDataSharingInActivityQueueSelector,
} from '~/sdk/state/activityQueue';
import { findLocalListIdHolding } from '~/selectors/deeplinks/findLocalListIdHolding';
import { listCollaboratorResourceSelector } from '~/selectors/listMetadata';
import { getDisplayedListName } from '~/selectors/listNames';
import { createSameCustomerCheck } from '~/state/auth';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT, type EventName } from '~/state/metrics/events';
import { EVENT_TYPE, LIST_PERMANENT_SHARING_SCOPE, PAGE_NAME } from '~/state/sharing/scopes';
import { setSilentlyLostList, updateShareListState } from '~/state/uiState';
import type { DeepLinkResult } from './handleDeeplink';
import { createListUseCheck } from './listUse';
import { readSharedLink, type SharedLink } from './readSharedLink';

type Invitation = SharedLink & { readonly shareId: string };

type Outcome = {
  readonly eventName: EventName;
  readonly listIdToOpen?: string;
  readonly bannerAction?: ReturnType<typeof updateShareListState>;
};

/**
 * Accepts the invitation. Then opens the list, unless `isListInUse` returns `true`: the customer has opened another
 * list or started to edit, by default since this call.
 */
export const joinSharedListByLink =
  (
    shareId: string,
    forceSync: boolean,
    shareable: Shareable,
    isListInUse?: () => boolean,
  ): AppThunk<Promise<DeepLinkResult>> =>
  async (dispatch, getState) => {
    const shouldStay = isListInUse ?? createListUseCheck(getState);
    const isSameCustomer = createSameCustomerCheck(getState);
    const invitation = { shareId, ...readSharedLink(shareable) };
    const { ownerListId, isExpired } = invitation;
    const findLocalListId = () => (ownerListId ? findLocalListIdHolding(getState(), ownerListId) : undefined);
    const localListId = isExpired ? undefined : findLocalListId();
    const { eventName, listIdToOpen, bannerAction }: Outcome = localListId
      ? { eventName: EVENT.INVITATION_ACTIVE_PERMISSION_EXISTS, listIdToOpen: localListId }
      : await dispatch(acceptInvitation(invitation));
    // The invitation wasn't for the customer who has signed in since.
    if (!isSameCustomer()) return { shouldFetchListItems: true };

    if (listIdToOpen && !shouldStay()) void dispatch(onSwitchList(listIdToOpen, true));
    if (bannerAction) dispatch(bannerAction);
    dispatch(recordJoinEvent(eventName, localListId ?? ownerListId));
    if (hasReadListDataSharingInActivityQueueSelector(getState())) {
      dispatch(recordJoinEvent(EVENT.ACTIVITY_QUEUE_HAS_READ_LIST_DATA_SHARING, invitation));
    }
    const fetched = dispatch(onFetchAllItems(EVENT.GET_LIST_ITEMS, forceSync));
    // The stored list may be out of date: the owner may have removed the customer since, or an earlier attempt to join
    // was interrupted. If the fetch drops the list, accept the invitation after all.
    const joinIfRemoved = async () => {
      if (!localListId) return fetched;
      dispatch(setSilentlyLostList(localListId));
      try {
        await fetched;
        if (isSameCustomer() && !findLocalListId()) await dispatch(joinSharedListByLink(shareId, forceSync, shareable));
      } finally {
        dispatch(setSilentlyLostList());
      }
    };
    joinIfRemoved().catch(() => undefined);
    return { shouldFetchListItems: false };
  };

const acceptInvitation =
  (invitation: Invitation): AppThunk<Promise<Outcome>> =>
  async (dispatch) => {
    if (invitation.isExpired) {
      dispatch(onGotoSharedListWebViewPage(invitation.shareId));
      return { eventName: EVENT.INVITATION_EXPIRED };
    }
    dispatch(recordJoinEvent(EVENT.DEEP_LINK_STARTED_WITH_VALID_LINK, invitation));
    try {
      return await dispatch(join(invitation));
    } catch (failure) {
      dispatch(recordJoinEvent(EVENT.DEEP_LINK_FAILED_WITH_VALID_LINK, invitation, getFailureMessage(failure)));
      return notJoined;
    }
  };

const notJoined: Outcome = {
  eventName: EVENT.JOIN_LIST_FAILURE,
  bannerAction: updateShareListState('', 'ERROR_JOIN_LIST_FAILED'),
};

/**
 * Reads the list with the share id, as the customer has no access yet, and sends its `listInfo` back with the request.
 */
const join =
  (invitation: Invitation): AppThunk<Promise<Outcome>> =>
  async (dispatch, getState, { listApi, clock }) => {
    const { shareId, ownerListId, ownerCustomerId } = invitation;
    const isBusy = () => hasReadListDataInActivityQueueSelector(getState());
    let wasBusy = isBusy();
    try {
      const list = assertConfirmed(
        await dispatch(readSharedList(ownerListId, EVENT.GET_LIST_ITEMS_TO_JOIN_LIST, {}, shareId)),
      );
      const upsertAction = {
        collaboratorCustomerId: '',
        ownerListId,
        ownerCustomerId,
        shareId,
        scope: LIST_PERMANENT_SHARING_SCOPE,
        upsertStatus: 'COLLABORATOR_JOIN_ACTION',
      };
      const entry = {
        // Missing until the first collaborator joins.
        type: MetadataType.COLLABORATOR_METADATA,
        createClientIdentity: '',
        ...listCollaboratorResourceSelector(list.listMetadata),
        upsertAction,
        createTime: clock.now(),
      };
      const request: ListContainer = { listInfo: list.listInfo, listMetadata: [entry] };
      const response = await listApi.addListCollaboratorAsync(request, EVENT.ADD_COL_PERMISSION_FOR_JOIN_LIST);
      wasBusy ||= isBusy();
      return await dispatch(handleJoinResponse(invitation, list.listInfo, upsertActionOf(response)));
    } finally {
      if (wasBusy) dispatch(recordJoinEvent(EVENT.ACTIVITY_QUEUE_HAS_READ_LIST_DATA, invitation));
    }
  };

function upsertActionOf(response: ListContainer | undefined): CollaboratorUpsertAction | undefined {
  const entry = response?.listMetadata?.[0];
  return entry && isCollaboratorInfoListMetadata(entry) ? entry.upsertAction : undefined;
}

const handleJoinResponse =
  (
    { ownerListId, ownerCustomerId, listIds }: Invitation,
    listInfo: ListInfo,
    response: CollaboratorUpsertAction | undefined,
  ): AppThunk<Promise<Outcome>> =>
  async (dispatch) => {
    const eventName = EVENT.INVITATION_ACTIVE_PERMISSION_EXISTS;
    switch (response?.upsertStatus) {
      case 'CREATED':
      case 'UPDATED': {
        const list = await dispatch(readSharedListToPresent(ownerListId, true));
        const bannerAction = updateShareListState(
          getDisplayedListName(list?.listInfo ?? listInfo),
          'JOIN_LIST_SUCCESS',
        );
        return { eventName: EVENT.JOIN_LIST_SUCCESS, listIdToOpen: ownerListId, bannerAction };
      }
      // The customer has already joined this list, perhaps as a list of another owner.
      case 'FETCHED': {
        const isSameOwner = response.ownerCustomerId === ownerCustomerId;
        const listIdToOpen = (isSameOwner ? undefined : response.ownerListId) ?? ownerListId;
        await dispatch(readSharedListToPresent(listIdToOpen, true));
        return { eventName, listIdToOpen };
      }
      // The household already has this list, under the last id.
      case 'ERROR_COLLABORATOR_IS_HOUSEHOLD_MEMBER': {
        const listIdToOpen = listIds.at(-1) ?? ownerListId;
        if (listIds.length > 1) await dispatch(readSharedListToPresent(listIdToOpen, false));
        return { eventName, listIdToOpen };
      }
      case 'ERROR_COLLABORATOR_IS_OWNER':
        return { eventName, listIdToOpen: ownerListId };
      case 'NUMBER_OF_LISTS_PER_COLLABORATOR_LIMIT_EXCEEDED':
        return {
          eventName: EVENT.MAX_SHAREDLISTS_LIMIT_REACHED,
          bannerAction: updateShareListState('', response.upsertStatus),
        };
      case 'NUMBER_OF_COLLABORATORS_LIMIT_REACHED':
        return {
          eventName: EVENT.MAX_COLLABORATOR_LIMIT_REACHED,
          bannerAction: updateShareListState('', response.upsertStatus),
        };
      default:
        return notJoined;
    }
  };

/**
 * Uses the customer's own access. `undefined` on failure: they have joined all the same, and the next fetch returns the
 * list.
 */
const readSharedListToPresent =
  (listId: string, isSharedList: boolean): AppThunk<Promise<IFullList | undefined>> =>
  (dispatch) =>
    dispatch(readSharedList(listId, EVENT.GET_LIST_ITEMS_TO_PRESENT, { isSharedList })).catch(() => undefined);

const readSharedList =
  (
    listId: string,
    eventName: string,
    query: { isSharedList?: boolean },
    shareId?: string,
  ): AppThunk<Promise<IFullList | undefined>> =>
  (_, __, { listApi }) => {
    const eventProperties = { eventType: EVENT_TYPE.PERMANENT_SHARE };
    return listApi.getListItemsByListIdForSharingAsync(
      listId,
      eventName,
      undefined,
      undefined,
      eventProperties,
      query,
      shareId,
    );
  };

/** `about` is a list id, or an invitation, whose owner is recorded, too. */
const recordJoinEvent =
  (eventName: string, about: string | Invitation, failure?: string): AppThunk =>
  (dispatch, getState) => {
    const [listId, owner] = typeof about === 'string' ? [about] : [about.ownerListId, about.ownerCustomerId];
    const state = getState();
    dispatch(
      recordSdkEvent(eventName, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL, (event) => {
        event.addEventType(EVENT_TYPE.PERMANENT_SHARE).addPageName(PAGE_NAME.LIST_TAB).addListProperties(listId, state);
        if (owner !== undefined) event.addOwnerCustomerId(owner).addFailureEventReason(failure ?? '');
      }),
    );
  };
