/** Handles failed reads and changes of lists. */

import { onConnectionFailure } from '~/actions/connectivity/network';
import { onRefreshAccessToken, onUserAuthFailure } from '~/actions/signIn/signIn';
import type { AppDispatch } from '~/actions/thunk';
import { getLocalizedConstants } from '~/resources/constants';
import { showErrorMessage } from '~/resources/notices';
import { ACTIVITY_IGNORED } from '~/sdk/activities/engine/failure';
import { STATUS, STATUS_V2 } from '~/sdk/http/status';
import { getFailureMessage } from '~/state/getFailureMessage';

/** The v2 API appends a message to the error code. */
const isAuthFailure = (message: string | undefined): boolean =>
  message === STATUS.AUTHENTICATION_FAILURE.text ||
  message?.startsWith(STATUS_V2.AUTHENTICATION_EXCEPTION.text) === true;

/** Whether the activity queue dropped the operation in favor of another one, which is not an error. */
export const wasIgnored = (failure: unknown): boolean => getFailureMessage(failure) === ACTIVITY_IGNORED;

/** Renews the sign-in, goes offline or shows a message, as the failure requires. Always calls back at the end. */
export async function handlePromiseRejection(
  dispatch: AppDispatch,
  failure: unknown,
  callback?: () => void,
): Promise<void> {
  const message = getFailureMessage(failure);
  if (isAuthFailure(message)) {
    dispatch(onUserAuthFailure());
    dispatch(onRefreshAccessToken()).catch(() => undefined);
  } else if (message === STATUS.NETWORK_FAILURE.text) {
    dispatch(onConnectionFailure());
  } else if (message !== ACTIVITY_IGNORED) {
    showErrorMessage(getLocalizedConstants().GLOBAL_ERROR_MESSAGE);
  }
  callback?.();
}

/** Resolves to whether the operation succeeded. Handles its failure, so never rejects. */
export async function withErrorHandling(dispatch: AppDispatch, operation: Promise<unknown>): Promise<boolean> {
  try {
    await operation;
    return true;
  } catch (failure) {
    await handlePromiseRejection(dispatch, failure);
    return false;
  }
}
