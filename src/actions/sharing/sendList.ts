/** Sends a copy of the list, or a link to it. Both reject if nothing was sent, to keep the sharing sheet open. */
import { ignoreResult } from '~/actions/metrics/recordOutcome';
import type { AppThunk } from '~/actions/thunk';
import { getLocalizedConstants } from '~/resources/constants';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import type { ListItem } from '~/sdk/model/lists';
import type { ShareableMetadata } from '~/sdk/model/metadata';
import { stringOr } from '~/sdk/model/reading';
import { currentListIdSelector, currentListItemsSelector } from '~/sdk/state/list';
import { isOnlineSelector } from '~/sdk/state/network';
import { actorRole } from '~/selectors/actorRole';
import { currentListNameSelector, customerIdSelector } from '~/selectors/currentList';
import { firstShareableMetadataSelector } from '~/selectors/listMetadata';
import { ActionType } from '~/state/actionTypes';
import { EVENT } from '~/state/metrics/events';
import { EVENT_TYPE, eventTypeOf, LIST_PERMANENT_SHARING_SCOPE, PAGE_NAME } from '~/state/sharing/scopes';
import { shareUpdateStatus } from './links';
import { formatForListCopy } from './listText';
import { shareText } from './shareText';

const { BOTH_QUARN_OSTREL } = PUBLISH_SINK_CONFIG;

export const copyListForSending =
  (): AppThunk<Promise<void>> =>
  (dispatch, getState, { listApi }) => {
    const state = getState();
    const title = currentListNameSelector(state);
    const items = currentListItemsSelector(state).filter(({ completed }) => !completed);
    const startEvent = (name: string) =>
      listApi
        .startSDKMetricEvent(name, BOTH_QUARN_OSTREL)
        .addListProperties(currentListIdSelector(state), state)
        .addEventType(EVENT_TYPE.SEND_LIST_SHARE);

    dispatch({ type: ActionType.SHARE_LIST_CLICK });
    return dispatch(
      shareText({
        text: { title, message: formatForListCopy(items.sort(sendListShareItemComparator)), subject: title },
        outcome: startEvent(EVENT.SHARE_LIST_CLICK),
        startDismissEvent: () => startEvent(EVENT.SHARE_LIST_DISMISS),
        isAwaited: true,
      }),
    );
  };

/** Sorts by category, then newest first. Items without a category come last. */
export function sendListShareItemComparator(a: ListItem, b: ListItem): number {
  if (a.categoryValue === b.categoryValue) return b.createdDateTime - a.createdDateTime;
  if (!a.categoryValue || !b.categoryValue) return a.categoryValue ? -1 : 1;
  return a.categoryValue < b.categoryValue ? -1 : 1;
}

export const shareListLinkForCollaboration =
  (container: ShareableMetadata | undefined): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listApi }) => {
    const state = getState();
    const link = container && firstShareableMetadataSelector(container);
    if (!link) throw new Error('The list has no link');
    const isInvitation = link.scope === LIST_PERMANENT_SHARING_SCOPE;
    const startEvent = (name: string) =>
      listApi
        .startSDKMetricEvent(name, BOTH_QUARN_OSTREL)
        .addListProperties(currentListIdSelector(state), state)
        .addEventType(eventTypeOf(link.scope))
        .addPageName(isInvitation ? PAGE_NAME.NAVIGATION_HEADER : '')
        .addActorRole(actorRole(state) ?? '')
        .addOwnerCustomerId(customerIdSelector(state));
    const eventName = isInvitation ? EVENT.CLICK_INVITE_COLLABORATORS : EVENT.SEND_LINK_TO_LIST;
    ignoreResult(startEvent(eventName).recordEvent());

    dispatch({ type: ActionType.SHARE_LIST_CLICK });
    if (isOnlineSelector(state)) dispatch(shareUpdateStatus(container)).catch(() => undefined);
    const message = `${getLocalizedConstants().SHARE_INVITATION_WORDING} ${stringOr(link.shareUrl, '')}`;
    await dispatch(
      shareText({
        text: { title: currentListNameSelector(state), message },
        outcome: startEvent(eventName),
        startDismissEvent: () =>
          startEvent(isInvitation ? EVENT.CLICK_DISMISS_SHARESHEET : EVENT.SHARE_SYSTEM_TRAY_DISMISS),
        isAwaited: true,
      }),
    );
  };
