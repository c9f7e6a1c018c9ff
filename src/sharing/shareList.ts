import type { AppThunk } from '~/actions/thunk';
import type { ShareAnswer, ShareSheet } from '~/platform/ports';
import { bannerManager, showErrorMessage } from '~/resources/notices';
import { currentListIdSelector, currentListItemsSelector } from '~/sdk/state/list';
import { currentListNameSelector } from '~/selectors/currentList';
import { ActionType } from '~/state/actionTypes';
import { EVENT } from '~/state/metrics/events';
import { formatForSharing } from './listText';

const FAILURE = 'There was a problem with your\nrequest, please try again later';
const COPIED = 'Your list was copied. You can paste it anywhere.';

/** Hands the open items of the current list, as text, to the device's share sheet. */
export const shareList =
  (openShareSheet: ShareSheet): AppThunk<Promise<void>> =>
  async (dispatch, getState, { applicationContext, metrics, clock }) => {
    const startTime = clock.now();
    const state = getState();
    const listId = currentListIdSelector(state);
    const title = currentListNameSelector(state);
    const items = currentListItemsSelector(state)
      .filter(({ completed }) => !completed)
      .sort((a, b) => b.createdDateTime - a.createdDateTime);
    const startEvent = (eventName: string) => metrics.startLogQuarn(eventName, startTime).addListProperties(listId);

    dispatch({ type: ActionType.SHARE_LIST_CLICK });
    startEvent(EVENT.SHARE_LIST_CLICK).recordEvent();
    const outcome = startEvent(EVENT.SHARE_LIST_CLICK);
    const fail = (reason: string) => {
      outcome.recordFailure(reason);
      dispatch({ type: ActionType.SHARE_LIST_FAIL });
      showErrorMessage(FAILURE);
    };

    const owner = await applicationContext.getAuthModule().getUserInfoAsync().catch(nothing);
    if (!owner) return fail('error fetching userInfo');
    const message = formatForSharing(owner, title, items);
    const answer = await openShareSheet({ title, message }).catch(nothing);
    // The event tells which text the sheet did not take.
    if (!answer) return fail(message);
    if (answer.outcome === 'unknown') return fail('Unknown sharedAction');

    if (answer.outcome === 'dismissed') {
      dispatch({ type: ActionType.SHARE_LIST_DISMISS });
      startEvent(EVENT.SHARE_LIST_DISMISS).recordEvent();
    } else {
      if (answer.outcome === 'shared') dispatch({ type: ActionType.SHARE_LIST_SUCCESS });
      if (answer.outcome === 'copied') bannerManager.renderBanner({ message: COPIED });
      outcome.addShareListMethod(methodOf(answer)).recordSuccess();
    }
    dispatch({ type: ActionType.SHARE_LIST_COMPLETE });
  };

const nothing = () => undefined;

function methodOf(answer: ShareAnswer): string | undefined {
  if (answer.outcome === 'shared') return answer.target;
  return answer.outcome === 'copied' ? 'Clipboard' : 'Android_Unknown';
}
