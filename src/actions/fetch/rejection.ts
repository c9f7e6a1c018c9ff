/** Handles failed reads and changes of lists. */

import { onConnectionFailure } from '~/actions/connectivity/network';
import { onRefreshAccessToken, onUserAuthFailure } from '~/actions/signIn/signIn';
import type { AppDispatch } from '~/actions/thunk';
import type { Timers } from '~/platform/interfaces';
import { getLocalizedConstants } from '~/resources/constants';
import { showErrorMessage } from '~/resources/notices';
import { STATUS, STATUS_V2 } from '~/sdk/http/status';
import { retry, wait } from '~/sdk/http/timing';
import { ACTIVITY_IGNORED } from '~/sdk/queue/failure';
import { getFailureMessage } from '~/state/getFailureMessage';

/** The v2 API appends a message to the error code. */
const isAuthFailure = (message: string | undefined): boolean =>
  message === STATUS.AUTHENTICATION_FAILURE.text ||
  message?.startsWith(STATUS_V2.AUTHENTICATION_EXCEPTION.text) === true;

/** Whether the activity queue dropped the operation in favor of another one, which is not an error. */
export const wasIgnored = (failure: unknown): boolean => getFailureMessage(failure) === ACTIVITY_IGNORED;

/** Delay before the retry of a read that the activity queue dropped for a change or for another read. */
const RETRY_DELAY_MS = 500;

/** Repeats a read that the activity queue dropped, as long as `isNeeded` returns `true`. */
export const repeatIgnoredRead = <T>(timers: Timers, read: () => Promise<T>, isNeeded: () => boolean): Promise<T> =>
  retry(
    read,
    (error) => wasIgnored(error) && isNeeded(),
    async () => {
      await wait(timers, RETRY_DELAY_MS);
      // In the meantime, another read may have succeeded.
      if (!isNeeded()) throw new Error(ACTIVITY_IGNORED);
    },
  );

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
