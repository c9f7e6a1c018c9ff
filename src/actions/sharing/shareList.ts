/** Shares the current list as text, with its owner's name. */
import type { AppThunk } from '~/actions/thunk';
import type { UserInfo } from '~/sdk/model/hostModules';
import type { ListItem } from '~/sdk/model/lists';
import { stringOr } from '~/sdk/model/reading';
import { currentListIdSelector, currentListItemsSelector } from '~/sdk/state/list';
import { isOnlineSelector } from '~/sdk/state/network';
import { currentListNameSelector } from '~/selectors/currentList';
import { currentListShareableResourceSelector, firstShareableMetadataSelector } from '~/selectors/listMetadata';
import { ActionType } from '~/state/actionTypes';
import { createSameCustomerCheck } from '~/state/auth';
import { EVENT } from '~/state/metrics/events';
import { LIST_READ_SCOPE } from '~/state/sharing/scopes';
import { shareUpdateStatus } from './links';
import { formatForSharing, formatForSharingWithLink } from './listText';
import { handleShareFailure, shareText } from './shareText';

export const shareList = (): AppThunk<Promise<void>> =>
  shareAsText({
    eventName: EVENT.SHARE_LIST_CLICK,
    dismissEventName: EVENT.SHARE_LIST_DISMISS,
    compose: formatForSharing,
    // The event reports the text that wasn't shared.
    failure: (text) => text,
  });

/** Adds a link through which other people can view the list. */
export const shareListWithLink =
  (): AppThunk<Promise<void>> =>
  async (dispatch, getState, { metrics }) => {
    const state = getState();
    const container = currentListShareableResourceSelector(state).get(LIST_READ_SCOPE);
    if (!container) throw new Error('The list has no link');
    const link = firstShareableMetadataSelector(container);
    const isNew = link?.shareStatus === 'NEW';
    // The link was turned off, and is now shared again.
    if (isNew && link.lastSharedAt != null) metrics.startLogQuarn(EVENT.FIRST_LIVE_SHARE_AFTER_DELETE).recordEvent();
    if (isOnlineSelector(state)) dispatch(shareUpdateStatus(container)).catch(() => undefined);
    await dispatch(
      shareAsText({
        eventName: link?.shareStatus === 'SHARED' ? EVENT.REPEAT_LIVE_SHARE : EVENT.FIRST_LIVE_SHARE,
        dismissEventName: EVENT.LIVE_SHARE_DISMISS,
        compose: (owner, listName, items) =>
          formatForSharingWithLink(owner, listName, items, stringOr(link?.shareUrl, '')),
      }),
    );
  };

type ShareAsTextOptions = {
  readonly eventName: string;
  readonly dismissEventName: string;
  readonly compose: (owner: UserInfo, listName: string, items: readonly ListItem[]) => string;
  readonly failure?: (text: string) => string;
};

const shareAsText =
  ({ eventName, dismissEventName, compose, failure }: ShareAsTextOptions): AppThunk<Promise<void>> =>
  async (dispatch, getState, { applicationContext, metrics, clock }) => {
    const startTime = clock.now();
    const state = getState();
    const listId = currentListIdSelector(state);
    const title = currentListNameSelector(state);
    const items = currentListItemsSelector(state)
      .filter(({ completed }) => !completed)
      .sort((a, b) => b.createdDateTime - a.createdDateTime);
    const startEvent = (name: string) => metrics.startLogQuarn(name, startTime).addListProperties(listId);

    dispatch({ type: ActionType.SHARE_LIST_CLICK });
    startEvent(eventName).recordEvent();
    const outcome = startEvent(eventName);
    const isSameCustomer = createSameCustomerCheck(getState);
    const owner = await applicationContext
      .getAuthModule()
      .getUserInfoAsync()
      .catch(() => undefined);
    if (!isSameCustomer()) return;
    if (!owner) return dispatch(handleShareFailure({ outcome }, 'error fetching userInfo'));
    const message = compose(owner, title, items);
    await dispatch(
      shareText({
        text: { title, message, subject: title },
        outcome,
        startDismissEvent: () => startEvent(dismissEventName),
        failure: failure?.(message),
      }),
    );
  };
