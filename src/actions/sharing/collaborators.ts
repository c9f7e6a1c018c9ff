/** Removes collaborators from a shared list: they leave it, or the owner removes them. */
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import type { AppThunk } from '~/actions/thunk';
import type { ListContainer, ListInfo } from '~/sdk/model/lists';
import type { Collaborator, CollaboratorMetadata, ShareableMetadata } from '~/sdk/model/metadata';
import { currentListInfoSelector } from '~/selectors/currentList';
import {
  currentListCollaboratorInfoListMetadataSelector,
  currentListShareableResourceSelector,
  firstShareableMetadataSelector,
} from '~/selectors/listMetadata';
import { EVENT } from '~/state/metrics/events';
import { EVENT_TYPE, LIST_PERMANENT_SHARING_SCOPE, PAGE_NAME } from '~/state/sharing/scopes';
import { assertConfirmed } from './links';

/** Resolves to the service's response, once another list is on the screen. */
export const leaveList = (): AppThunk<Promise<ListContainer>> => async (dispatch) => {
  const response = await dispatch(removeFromList('COLLABORATOR_QUIT_ACTION', EVENT.CLICK_LEAVE_LIST));
  await dispatch(onFetchAllItems(EVENT.GET_LIST_ITEMS));
  return response;
};

export const removeCollaboratorFromList = ({
  collaboratorCustomerId,
}: Pick<Collaborator, 'collaboratorCustomerId'>): AppThunk<Promise<ListContainer>> =>
  removeFromList('COLLABORATOR_REVOKED_ACTION', EVENT.CLICK_REMOVE_COLLABORATOR_FROM_LIST, collaboratorCustomerId);

const removeFromList =
  (upsertStatus: string, eventName: string, collaboratorCustomerId?: string): AppThunk<Promise<ListContainer>> =>
  async (_, getState, { listApi }) => {
    const state = getState();
    const invitation = currentListShareableResourceSelector(state).get(LIST_PERMANENT_SHARING_SCOPE);
    const collaborators = currentListCollaboratorInfoListMetadataSelector(state);
    if (!invitation) throw new Error('shareableInfoContainer is undefined');
    if (!collaborators) throw new Error('collaboratorInfoListMetadata is undefined');
    const request = composeCollaboratorListContainer(
      invitation,
      collaborators,
      upsertStatus,
      currentListInfoSelector(state),
      LIST_PERMANENT_SHARING_SCOPE,
      collaboratorCustomerId,
    );
    const eventProperties = { eventType: EVENT_TYPE.PERMANENT_SHARE, pageName: PAGE_NAME.NAVIGATION_HEADER };
    return assertConfirmed(await listApi.deleteListCollaboratorAsync(request, eventName, undefined, eventProperties));
  };

export function composeCollaboratorListContainer(
  invitation: ShareableMetadata,
  collaborators: CollaboratorMetadata,
  upsertStatus: string,
  listInfo: ListInfo | undefined,
  scope: string,
  collaboratorCustomerId?: string,
): ListContainer {
  if (!listInfo) throw new Error('ListInfo is null');
  const { listId: ownerListId, customerId: ownerCustomerId } = listInfo;
  if (!ownerCustomerId) throw new Error('ListInfo does not contain customer ID');
  const shareId = firstShareableMetadataSelector(invitation)?.shareId;
  const upsertAction = { ownerListId, ownerCustomerId, collaboratorCustomerId, shareId, upsertStatus, scope };
  return { listInfo, listMetadata: [{ ...collaborators, upsertAction }] };
}
