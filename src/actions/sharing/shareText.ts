/** The way through the device's share sheet, which everything that is shared takes. */
import { leave } from '~/actions/metrics/tellOutcome';
import type { AppThunk } from '~/actions/thunk';
import type { ShareAnswer, SharedText } from '~/platform/ports';
import { getLocalizedConstants } from '~/resources/constants';
import { showErrorMessage, showFlashMessage } from '~/resources/notices';
import { ActionType } from '~/state/actionTypes';

/** Both kinds of events: those of the application, and those that go by way of the list SDK. */
export type ShareEvent = {
  addShareListMethod(method: string | undefined): unknown;
  recordEvent(): unknown;
  recordSuccess(): unknown;
  recordFailure(reason: string): unknown;
};

export type Sharing = {
  readonly text: SharedText;
  /** Tells how it went. */
  readonly outcome: ShareEvent;
  /** Told instead when the customer thinks better of it. */
  readonly dismissal: () => ShareEvent;
  /** What the event says when the share sheet fails. */
  readonly failure?: string;
  /** Somebody waits for the text to be shared, as a sheet that then closes: they hear of it when it was not. */
  readonly isAwaited?: boolean;
};

const PROBLEM = 'There was a problem with your\nrequest, please try again later';
const COPIED = 'Copied. You can paste it anywhere.';

export const shareText =
  (sharing: Sharing): AppThunk<Promise<void>> =>
  async (dispatch, _, { openShareSheet }) => {
    const { text, outcome, dismissal, failure = 'error list sharing', isAwaited } = sharing;
    const answer = await openShareSheet(text).catch(() => undefined);
    if (!answer) return dispatch(failToShare(sharing, failure));
    if (answer.outcome === 'unknown') return dispatch(failToShare(sharing, 'Unknown sharedAction'));

    const isDismissed = answer.outcome === 'dismissed';
    if (isDismissed) {
      dispatch({ type: ActionType.SHARE_LIST_DISMISS });
      leave(dismissal().recordEvent());
    } else {
      if (answer.outcome === 'shared') dispatch({ type: ActionType.SHARE_LIST_SUCCESS });
      if (answer.outcome === 'copied') showFlashMessage(COPIED);
      outcome.addShareListMethod(methodOf(answer));
      leave(outcome.recordSuccess());
    }
    dispatch({ type: ActionType.SHARE_LIST_COMPLETE });
    if (isDismissed && isAwaited) throw new Error('Cancel sharing');
  };

export const failToShare =
  ({ outcome, isAwaited }: Pick<Sharing, 'outcome' | 'isAwaited'>, reason: string): AppThunk =>
  (dispatch, _, { kova }) => {
    leave(outcome.recordFailure(reason));
    dispatch({ type: ActionType.SHARE_LIST_FAIL });
    if (!isAwaited) return showErrorMessage(PROBLEM);
    kova.start('UVZ_UNDEFINED_SHARE_RESULT').recordStatus(false);
    dispatch({ type: ActionType.SHARE_LIST_COMPLETE });
    showErrorMessage(getLocalizedConstants().SHARE_REQUEST_ERROR_MESSAGE);
    throw new Error(reason);
  };

function methodOf(answer: ShareAnswer): string | undefined {
  if (answer.outcome === 'shared') return answer.target;
  return answer.outcome === 'copied' ? 'Clipboard' : 'Android_Unknown';
}
