/** Accepts the invitation to a list: from then on the customer shops from it as its owner does. */
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { onGotoSharedListWebViewPage } from '~/actions/navigation';
import { confirmed } from '~/actions/sharing/links';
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
import { findLocalListIdHolding } from '~/selectors/deeplinks/heldList';
import { listCollaboratorResourceSelector } from '~/selectors/listMetadata';
import { getDisplayedListName } from '~/selectors/listNames';
import { failureText } from '~/state/failureText';
import { EVENT, type EventName } from '~/state/metrics/events';
import { EVENT_TYPE, LIST_PERMANENT_SHARING_SCOPE, PAGE_NAME } from '~/state/sharing/scopes';
import { updateShareListState } from '~/state/uiState';
import type { DeepLinkResult } from './handleDeeplink';
import { readSharedLink, type SharedLink } from './sharedLink';

type Invitation = SharedLink & { readonly shareId: string };
/** How the invitation was answered, and on which list. */
type Outcome = { readonly eventName: EventName; readonly listId: string };

export const joinSharedListByLink =
  (shareId: string, forceSync: boolean, shareable: Shareable): AppThunk<Promise<DeepLinkResult>> =>
  async (dispatch, getState) => {
    const invitation = { shareId, ...readSharedLink(shareable) };
    const { eventName, listId } = await dispatch(acceptInvitation(invitation));
    dispatch(recordJoinEvent(eventName, listId));
    if (hasReadListDataSharingInActivityQueueSelector(getState())) {
      dispatch(recordJoinEvent(EVENT.ACTIVITY_QUEUE_HAS_READ_LIST_DATA_SHARING, invitation));
    }
    dispatch(onFetchAllItems(EVENT.GET_LIST_ITEMS, forceSync)).catch(() => undefined);
    return { shouldFetchListItems: false };
  };

const acceptInvitation =
  (invitation: Invitation): AppThunk<Promise<Outcome>> =>
  async (dispatch, getState) => {
    const { shareId, ownerListId, isExpired } = invitation;
    if (isExpired) {
      dispatch(onGotoSharedListWebViewPage(shareId));
      return { eventName: EVENT.INVITATION_EXPIRED, listId: ownerListId };
    }
    const held = ownerListId && findLocalListIdHolding(getState(), ownerListId);
    if (held) {
      void dispatch(onSwitchList(held, true));
      return { eventName: EVENT.INVITATION_ACTIVE_PERMISSION_EXISTS, listId: held };
    }
    dispatch(recordJoinEvent(EVENT.DEEP_LINK_STARTED_WITH_VALID_LINK, invitation));
    try {
      return { eventName: await dispatch(join(invitation)), listId: ownerListId };
    } catch (failure) {
      dispatch(recordJoinEvent(EVENT.DEEP_LINK_FAILED_WITH_VALID_LINK, invitation, failureText(failure)));
      dispatch(updateShareListState('', 'ERROR_JOIN_LIST_FAILED'));
      return { eventName: EVENT.JOIN_LIST_FAILURE, listId: ownerListId };
    }
  };

/** The share id opens the list before it is the customer's: its description goes back with the request. */
const join =
  (invitation: Invitation): AppThunk<Promise<EventName>> =>
  async (dispatch, getState, { listApi, clock }) => {
    const { shareId, ownerListId, ownerCustomerId } = invitation;
    const isBusy = () => hasReadListDataInActivityQueueSelector(getState());
    let wasBusy = isBusy();
    try {
      const list = confirmed(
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
        // The first to join a list finds no entry there.
        type: MetadataType.COLLABORATOR_METADATA,
        createClientIdentity: '',
        ...listCollaboratorResourceSelector(list.listMetadata),
        upsertAction,
        createTime: clock.now(),
      };
      const request: ListContainer = { listInfo: list.listInfo, listMetadata: [entry] };
      const answer = await listApi.addListCollaboratorAsync(request, EVENT.ADD_COL_PERMISSION_FOR_JOIN_LIST);
      wasBusy ||= isBusy();
      return await dispatch(followAnswer(invitation, list.listInfo, upsertActionOf(answer)));
    } finally {
      if (wasBusy) dispatch(recordJoinEvent(EVENT.ACTIVITY_QUEUE_HAS_READ_LIST_DATA, invitation));
    }
  };

function upsertActionOf(answer: ListContainer | undefined): CollaboratorUpsertAction | undefined {
  const entry = answer?.listMetadata?.[0];
  return entry && isCollaboratorInfoListMetadata(entry) ? entry.upsertAction : undefined;
}

const followAnswer =
  (
    { ownerListId, ownerCustomerId, listIds }: Invitation,
    listInfo: ListInfo,
    answer: CollaboratorUpsertAction | undefined,
  ): AppThunk<Promise<EventName>> =>
  async (dispatch) => {
    switch (answer?.upsertStatus) {
      case 'CREATED':
      case 'UPDATED': {
        const list = await dispatch(readSharedListToPresent(ownerListId, true));
        void dispatch(onSwitchList(ownerListId, true));
        dispatch(updateShareListState(getDisplayedListName(list?.listInfo ?? listInfo), 'JOIN_LIST_SUCCESS'));
        return EVENT.JOIN_LIST_SUCCESS;
      }
      case 'FETCHED': {
        const isSameOwner = answer.ownerCustomerId === ownerCustomerId;
        const listId = (isSameOwner ? undefined : answer.ownerListId) ?? ownerListId;
        await dispatch(readSharedListToPresent(listId, true));
        void dispatch(onSwitchList(listId, true));
        return EVENT.INVITATION_ACTIVE_PERMISSION_EXISTS;
      }
      case 'ERROR_COLLABORATOR_IS_HOUSEHOLD_MEMBER': {
        const listId = listIds.at(-1) ?? ownerListId;
        if (listIds.length > 1) await dispatch(readSharedListToPresent(listId, false));
        void dispatch(onSwitchList(listId, true));
        return EVENT.INVITATION_ACTIVE_PERMISSION_EXISTS;
      }
      case 'ERROR_COLLABORATOR_IS_OWNER':
        void dispatch(onSwitchList(ownerListId, true));
        return EVENT.INVITATION_ACTIVE_PERMISSION_EXISTS;
      case 'NUMBER_OF_LISTS_PER_COLLABORATOR_LIMIT_EXCEEDED':
        dispatch(updateShareListState('', answer.upsertStatus));
        return EVENT.MAX_SHAREDLISTS_LIMIT_REACHED;
      case 'NUMBER_OF_COLLABORATORS_LIMIT_REACHED':
        dispatch(updateShareListState('', answer.upsertStatus));
        return EVENT.MAX_COLLABORATOR_LIMIT_REACHED;
      default:
        dispatch(updateShareListState('', 'ERROR_JOIN_LIST_FAILED'));
        return EVENT.JOIN_LIST_FAILURE;
    }
  };

/** With the customer's own access. Nothing when it fails: they are in all the same, and the next fetch brings the list. */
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
    const facts = { eventType: EVENT_TYPE.PERMANENT_SHARE };
    return listApi.getListItemsByListIdForSharingAsync(listId, eventName, undefined, undefined, facts, query, shareId);
  };

/** On a list, or on the one to which somebody was invited, with its owner. */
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
