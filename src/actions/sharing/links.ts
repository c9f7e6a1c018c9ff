/** Marks links to the current list as shared, turns them off, and finds shared lists by link id. */
import type { UnknownAction } from 'redux';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { type OutcomeEvent, recordOutcome } from '~/actions/metrics/recordOutcome';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { STATUS } from '~/sdk/http/status';
import type { ListContainer, ListInfo } from '~/sdk/model/lists';
import { isShareableInfoListMetadata, type Shareable, type ShareableMetadata } from '~/sdk/model/metadata';
import { API } from '~/sdk/services/api';
import { currentListIdSelector } from '~/sdk/state/list';
import { deleteLinkComplete, updateShareStatusComplete } from '~/sdk/state/listActions';
import { currentListInfoSelector } from '~/selectors/currentList';
import { currentListShareableResourceSelector, firstShareableMetadataSelector } from '~/selectors/listMetadata';
import { EVENT } from '~/state/metrics/events';
import {
  EVENT_TYPE,
  eventTypeOf,
  LIST_PERMANENT_SHARING_SCOPE,
  LIST_READ_SCOPE,
  PAGE_NAME,
} from '~/state/sharing/scopes';
import type { IAppState } from '~/state/state';

type LinkAction = 'SHARE_ACTION' | 'REFRESH_ACTION' | 'DEACTIVATE_LINKS_ACTION';

/** Marks a link as shared. Doesn't wait for the service, and ignores its failure. */
export const shareUpdateStatus =
  (container: ShareableMetadata): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listApi }) => {
    const state = getState();
    const write = featureStore().isUVZP2NewCXEnabledSelector(state)
      ? listApi.updateShareLinkStatusAsync(
          composeListContainer(container, 'SHARE_ACTION', getCurrentListInfo(state)),
          EVENT.SHARE_STATUS_UPDATE,
          undefined,
          { eventType: eventTypeOfLink(container) },
        )
      : dispatch(
          updateLinkDirectly(container, 'SHARE_ACTION', EVENT.LIVE_SHARE_STATUS_UPDATE, updateShareStatusComplete),
        );
    write.catch(() => undefined);
  };

/**
 * Turns the link off. In the older variant of sharing, replaces the read-only link by a new one. Rejects unless the
 * service has confirmed the change.
 */
export const deleteShareLink =
  (container: ShareableMetadata | undefined): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listApi }) => {
    const state = getState();
    const isInvitation = container && firstShareableMetadataSelector(container)?.scope === LIST_PERMANENT_SHARING_SCOPE;
    const features = featureStore();
    const deactivateLink = async (eventName: string, eventProperties: Readonly<Record<string, string>>) => {
      const request = composeListContainer(container, 'DEACTIVATE_LINKS_ACTION', getCurrentListInfo(state));
      assertConfirmed(await listApi.deleteShareLinkAsync(request, eventName, undefined, eventProperties));
    };
    if (isInvitation && features.isPermanentSharingNewCXEnabledSelector(state)) {
      const eventProperties = { eventType: EVENT_TYPE.PERMANENT_SHARE, pageName: PAGE_NAME.NAVIGATION_HEADER };
      await deactivateLink(EVENT.CLICK_DISABLE_LINK_SHARING, eventProperties);
      // The service has also removed everyone who joined through the invitation.
      dispatch(onFetchAllItems(EVENT.GET_LIST_ITEMS)).catch(() => undefined);
    } else if (features.isUVZP2NewCXEnabledSelector(state)) {
      await deactivateLink(EVENT.SHARE_LINK_DEACTIVATE, { eventType: eventTypeOfLink(container) });
    } else {
      const readOnly = currentListShareableResourceSelector(state).get(LIST_READ_SCOPE);
      await dispatch(updateLinkDirectly(readOnly, 'REFRESH_ACTION', EVENT.DELETE_LIVE_LINK, deleteLinkComplete));
    }
  };

/**
 * Throws if the response is `undefined`: the device is offline or an earlier change is paused, and the activity queue has
 * dropped this one.
 */
export function assertConfirmed<Result>(response: Result | undefined): Result {
  if (response === undefined) throw new Error(STATUS.NETWORK_FAILURE.text);
  return response;
}

type CompleteAction = (listId: string, container: ShareableMetadata) => UnknownAction;

const updateLinkDirectly =
  (
    container: ShareableMetadata | undefined,
    upsertAction: LinkAction,
    eventName: string,
    complete: CompleteAction,
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState, { metrics }) => {
    if (!container) throw new Error(NO_LINK);
    const state = getState();
    const event = metrics.startLogQuarn(eventName).addListProperties(currentListIdSelector(state));
    const write = featureStore().isAdhocToUpdateListMetadataEnabledSelector(state)
      ? updateShareableMetadata
      : upsertShareable;
    await dispatch(write(container, upsertAction, event, complete));
  };

type SendLink = (container: ShareableMetadata, upsertAction: LinkAction) => AppThunk<Promise<ShareableMetadata>>;

/** Bypasses the activity queue. Records the outcome, and puts the service's version of the link into the state. */
const writeLink =
  (send: SendLink) =>
  (
    container: ShareableMetadata,
    upsertAction: LinkAction,
    event: OutcomeEvent,
    complete: CompleteAction,
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listApi }) => {
    const listId = currentListIdSelector(getState());
    const written = await recordOutcome(event, () => dispatch(send(container, upsertAction)), {
      defaultMessage: 'UNKNOWN',
    });
    listApi.ignoreReadsInFlight(listId);
    dispatch(complete(listId, written));
  };

export const updateShareableMetadata = writeLink(
  (container, upsertAction) =>
    async (_, getState, { listApi, kova }) => {
      const request = composeListContainer(container, upsertAction, getCurrentListInfo(getState()));
      const response = await listApi.updateListMetadata(request, kova.start(API.UPDATE_LIST_METADATA));
      const written = response.listMetadata?.find(isShareableInfoListMetadata);
      if (!written) throw new Error('Update shareable with share action failure');
      return written;
    },
);

export const upsertShareable = writeLink((container, upsertAction) => async (_, getState, { listApi }) => {
  const link = firstShareableMetadataSelector(container);
  const listId = currentListIdSelector(getState());
  const { shareableMetadata } = await listApi.upsertShareableLink(listId, upsertAction, link);
  if (!shareableMetadata) throw new Error('Upsert shareable with share action failure');
  return { ...container, shareableInfoList: [shareableMetadata] };
});

/** `undefined` if the service doesn't know the id, or after a failure. */
export const getShareableByShareId =
  (shareId: string): AppThunk<Promise<Shareable | undefined>> =>
  async (_, __, { listApi, kova }) => {
    const response = await listApi
      .getShareableById(shareId, kova.start('getShareableByShareId'))
      .catch(() => undefined);
    return response?.tarvinShareable;
  };

const NO_LINK = 'The list has no link';

export function composeListContainer(
  container: ShareableMetadata | undefined,
  upsertStatus: LinkAction,
  listInfo: ListInfo,
): ListContainer {
  if (!container) throw new Error(NO_LINK);
  const shareableInfoList = [{ ...firstShareableMetadataSelector(container), upsertStatus }];
  return { listInfo, listMetadata: [{ ...container, shareableInfoList }] };
}

const eventTypeOfLink = (container: ShareableMetadata | undefined) =>
  eventTypeOf(container && firstShareableMetadataSelector(container)?.scope);

function getCurrentListInfo(state: IAppState): ListInfo {
  const listInfo = currentListInfoSelector(state);
  if (!listInfo) throw new Error('ListInfo is null');
  return listInfo;
}
