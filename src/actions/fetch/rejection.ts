/** What becomes of a read or a change of lists that failed. */

import { onConnectionFailure } from '~/actions/connectivity/network';
import { onRefreshAccessToken, onUserAuthFailure } from '~/actions/signIn/signIn';
import type { AppDispatch } from '~/actions/thunk';
import { getLocalizedConstants } from '~/resources/constants';
import { showErrorMessage } from '~/resources/notices';
import { ACTIVITY_IGNORED } from '~/sdk/activities/engine/failure';
import { STATUS, STATUS_V2 } from '~/sdk/http/status';
import { getFailureMessage } from '~/state/getFailureMessage';

/** The second interface adds its own message to the text. */
const isAuthFailure = (text: string | undefined): boolean =>
  text === STATUS.AUTHENTICATION_FAILURE.text || text?.startsWith(STATUS_V2.AUTHENTICATION_EXCEPTION.text) === true;

/** Something else came before it: that is no failure. */
export const wasIgnored = (failure: unknown): boolean => getFailureMessage(failure) === ACTIVITY_IGNORED;

/** The callback comes last, whatever the failure was. */
export async function handlePromiseRejection(
  dispatch: AppDispatch,
  failure: unknown,
  callback?: () => void,
): Promise<void> {
  const text = getFailureMessage(failure);
  if (isAuthFailure(text)) {
    dispatch(onUserAuthFailure());
    dispatch(onRefreshAccessToken()).catch(() => undefined);
  } else if (text === STATUS.NETWORK_FAILURE.text) {
    dispatch(onConnectionFailure());
  } else if (text !== ACTIVITY_IGNORED) {
    showErrorMessage(getLocalizedConstants().GLOBAL_ERROR_MESSAGE);
  }
  callback?.();
}

/** Returns, once the operation has ended, whether it went well. A failure is dealt with here and goes no further. */
export async function withErrorHandling(dispatch: AppDispatch, operation: Promise<unknown>): Promise<boolean> {
  try {
    await operation;
    return true;
  } catch (failure) {
    await handlePromiseRejection(dispatch, failure);
    return false;
  }
}
