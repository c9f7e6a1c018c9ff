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
import { watchCustomer } from '~/state/auth';
import { failureText } from '~/state/failureText';
import { EVENT, type EventName } from '~/state/metrics/events';
import { EVENT_TYPE, LIST_PERMANENT_SHARING_SCOPE, PAGE_NAME } from '~/state/sharing/scopes';
import { updateShareListState } from '~/state/uiState';
import type { DeepLinkResult } from './handleDeeplink';
import { readSharedLink, type SharedLink } from './sharedLink';

type Invitation = SharedLink & { readonly shareId: string };

type Outcome = {
  readonly eventName: EventName;
  /** The list that comes on the screen. */
  readonly opened?: string;
  /** What the customer hears of it. */
  readonly news?: ReturnType<typeof updateShareListState>;
};

export const joinSharedListByLink =
  (shareId: string, forceSync: boolean, shareable: Shareable): AppThunk<Promise<DeepLinkResult>> =>
  async (dispatch, getState) => {
    const isStillHere = watchCustomer(getState);
    const invitation = { shareId, ...readSharedLink(shareable) };
    const { ownerListId, isExpired } = invitation;
    const findHeld = () => (ownerListId ? findLocalListIdHolding(getState(), ownerListId) : undefined);
    const held = isExpired ? undefined : findHeld();
    const { eventName, opened, news }: Outcome = held
      ? { eventName: EVENT.INVITATION_ACTIVE_PERMISSION_EXISTS, opened: held }
      : await dispatch(acceptInvitation(invitation));
    // Whoever has signed in meanwhile was invited to nothing.
    if (!isStillHere()) return { shouldFetchListItems: true };

    if (opened) void dispatch(onSwitchList(opened, true));
    if (news) dispatch(news);
    dispatch(recordJoinEvent(eventName, held ?? ownerListId));
    if (hasReadListDataSharingInActivityQueueSelector(getState())) {
      dispatch(recordJoinEvent(EVENT.ACTIVITY_QUEUE_HAS_READ_LIST_DATA_SHARING, invitation));
    }
    const fetched = dispatch(onFetchAllItems(EVENT.GET_LIST_ITEMS, forceSync));
    // What was kept here need not be the customer's: the owner may have removed them since, or a first try to join broke off.
    const joinAfterAll = async () => {
      await fetched;
      if (held && isStillHere() && !findHeld()) await dispatch(joinSharedListByLink(shareId, forceSync, shareable));
    };
    joinAfterAll().catch(() => undefined);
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
      dispatch(recordJoinEvent(EVENT.DEEP_LINK_FAILED_WITH_VALID_LINK, invitation, failureText(failure)));
      return notJoined;
    }
  };

const notJoined: Outcome = {
  eventName: EVENT.JOIN_LIST_FAILURE,
  news: updateShareListState('', 'ERROR_JOIN_LIST_FAILED'),
};

/** The share id opens the list before it is the customer's: its description goes back with the request. */
const join =
  (invitation: Invitation): AppThunk<Promise<Outcome>> =>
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
  ): AppThunk<Promise<Outcome>> =>
  async (dispatch) => {
    const eventName = EVENT.INVITATION_ACTIVE_PERMISSION_EXISTS;
    switch (answer?.upsertStatus) {
      case 'CREATED':
      case 'UPDATED': {
        const list = await dispatch(readSharedListToPresent(ownerListId, true));
        const news = updateShareListState(getDisplayedListName(list?.listInfo ?? listInfo), 'JOIN_LIST_SUCCESS');
        return { eventName: EVENT.JOIN_LIST_SUCCESS, opened: ownerListId, news };
      }
      case 'FETCHED': {
        const isSameOwner = answer.ownerCustomerId === ownerCustomerId;
        const opened = (isSameOwner ? undefined : answer.ownerListId) ?? ownerListId;
        await dispatch(readSharedListToPresent(opened, true));
        return { eventName, opened };
      }
      case 'ERROR_COLLABORATOR_IS_HOUSEHOLD_MEMBER': {
        const opened = listIds.at(-1) ?? ownerListId;
        if (listIds.length > 1) await dispatch(readSharedListToPresent(opened, false));
        return { eventName, opened };
      }
      case 'ERROR_COLLABORATOR_IS_OWNER':
        return { eventName, opened: ownerListId };
      case 'NUMBER_OF_LISTS_PER_COLLABORATOR_LIMIT_EXCEEDED':
        return { eventName: EVENT.MAX_SHAREDLISTS_LIMIT_REACHED, news: updateShareListState('', answer.upsertStatus) };
      case 'NUMBER_OF_COLLABORATORS_LIMIT_REACHED':
        return { eventName: EVENT.MAX_COLLABORATOR_LIMIT_REACHED, news: updateShareListState('', answer.upsertStatus) };
      default:
        return notJoined;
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
