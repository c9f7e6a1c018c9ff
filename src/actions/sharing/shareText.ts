/** Shares text through the device's share sheet. */
import { ignoreResult } from '~/actions/metrics/recordOutcome';
import type { AppThunk } from '~/actions/thunk';
import type { SharedText, ShareResult } from '~/platform/interfaces';
import { getLocalizedConstants } from '~/resources/constants';
import { showErrorMessage, showFlashMessage } from '~/resources/notices';
import { ActionType } from '~/state/actionTypes';

/** Fits both the app's own events and those of the list SDK. */
export type ShareEvent = {
  addShareListMethod(method: string | undefined): unknown;
  recordEvent(): unknown;
  recordSuccess(): unknown;
  recordFailure(reason: string): unknown;
};

export type ShareTextOptions = {
  readonly text: SharedText;
  /** Records the result. */
  readonly outcome: ShareEvent;
  /** Recorded instead of `outcome` if the customer cancels. */
  readonly startDismissEvent: () => ShareEvent;
  /** The reason in the event if the share sheet fails. */
  readonly failure?: string;
  /** Rejects if nothing was shared. For callers that need the result, such as a sheet that closes after a success. */
  readonly isAwaited?: boolean;
};

const PROBLEM = 'There was a problem with your\nrequest, please try again later';
const COPIED = 'Copied. You can paste it anywhere.';

export const shareText =
  (sharing: ShareTextOptions): AppThunk<Promise<void>> =>
  async (dispatch, _, { openShareSheet }) => {
    const { text, outcome, startDismissEvent, failure = 'error list sharing', isAwaited } = sharing;
    const result = await openShareSheet(text).catch(() => undefined);
    if (!result) return dispatch(handleShareFailure(sharing, failure));
    if (result.outcome === 'unknown') return dispatch(handleShareFailure(sharing, 'Unknown sharedAction'));

    const isDismissed = result.outcome === 'dismissed';
    if (isDismissed) {
      dispatch({ type: ActionType.SHARE_LIST_DISMISS });
      ignoreResult(startDismissEvent().recordEvent());
    } else {
      if (result.outcome === 'shared') dispatch({ type: ActionType.SHARE_LIST_SUCCESS });
      if (result.outcome === 'copied') showFlashMessage(COPIED);
      outcome.addShareListMethod(methodOf(result));
      ignoreResult(outcome.recordSuccess());
    }
    dispatch({ type: ActionType.SHARE_LIST_COMPLETE });
    // Hosts compare this string.
    if (isDismissed && isAwaited) return Promise.reject('Cancel sharing');
  };

export const handleShareFailure =
  ({ outcome, isAwaited }: Pick<ShareTextOptions, 'outcome' | 'isAwaited'>, reason: string): AppThunk =>
  (dispatch, _, { kova }) => {
    ignoreResult(outcome.recordFailure(reason));
    dispatch({ type: ActionType.SHARE_LIST_FAIL });
    if (!isAwaited) return showErrorMessage(PROBLEM);
    kova.start('UVZ_UNDEFINED_SHARE_RESULT').recordStatus(false);
    dispatch({ type: ActionType.SHARE_LIST_COMPLETE });
    showErrorMessage(getLocalizedConstants().SHARE_REQUEST_ERROR_MESSAGE);
    throw new Error(reason);
  };

function methodOf(result: ShareResult): string | undefined {
  if (result.outcome === 'shared') return result.target;
  return result.outcome === 'copied' ? 'Clipboard' : 'Android_Unknown';
}
