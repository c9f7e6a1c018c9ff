/** Applies sign-ins: resets the lists and clears the data of a previous customer. */

import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { DAY } from '~/platform/time';
import { areDifferentCustomers, isValidDirectedId } from '~/sdk/model/directedId';
import { resetStore } from '~/sdk/state/listActions';
import { isAnotherCustomer, lastAuthSelector, userSignInSuccess } from '~/state/auth';
import { EVENT } from '~/state/metrics/events';
import { forgetCustomer } from '~/state/signIn/forgetCustomer';
import { ResetReason } from '~/state/signIn/resetReason';

const SEVEN_DAYS = 7 * DAY;

/** Resets the lists after a week without a sign-in: they are stale. Pending changes stay in the queue. */
export const onCheckLastAuthTime =
  (): AppThunk =>
  (dispatch, getState, { clock, metrics }) => {
    const lastAuthTime = lastAuthSelector(getState());
    if (!lastAuthTime || lastAuthTime >= clock.now() - SEVEN_DAYS) return;
    dispatch(resetStore());
    metrics.startLogQuarn(EVENT.RESET_STORE).addResetReason(ResetReason.LAST_AUTH_TIME).recordSuccess();
  };

/** Applies a sign-in of the same customer, of another one, or of one whom the host can't identify. */
export const onUserSignedIn = (): AppThunk<Promise<void>> => async (dispatch) =>
  dispatch(applySignIn(await dispatch(identifyCustomer())));

/** Like `onUserSignedIn`, for a page in use: ignores an invalid id, which is no proof of another customer. */
export const onUserSignedInAgain = (): AppThunk<Promise<void>> => async (dispatch) => {
  const directedId = await dispatch(identifyCustomer());
  if (isValidDirectedId(directedId)) dispatch(applySignIn(directedId));
};

/** Asks the host again if another customer has signed in since the call: a late response names the former one. */
const identifyCustomer =
  (): AppThunk<Promise<string>> =>
  async (dispatch, _, { authenticationHandler, getQueueOwner }) => {
    const owner = getQueueOwner();
    const directedId = await authenticationHandler.getDirectedIdFromZENTRY();
    return owner === getQueueOwner() ? directedId : dispatch(identifyCustomer());
  };

/** Called when a request detects another customer whose sign-in the host hasn't reported. */
export const onCustomerChange =
  (directedId: string): AppThunk =>
  (dispatch, getState) => {
    if (isAnotherCustomer(getState(), directedId)) dispatch(applySignIn(directedId));
  };

const applySignIn =
  (directedId: string): AppThunk =>
  (dispatch, getState, { listApi, metrics, clock, getQueueOwner }) => {
    const reset = metrics.startLogQuarn(EVENT.RESET_STORE);
    const { auth } = getState();
    // The stored sign-in may be unreadable. The activity queue, stored apart from it, also knows its customer.
    const previous = auth.directedId || getQueueOwner();
    const isValid = isValidDirectedId(directedId);
    const isNew = directedId !== previous;
    // Compare with the last valid id: the host may have returned an invalid one since.
    const isAnother = areDifferentCustomers(directedId, auth.lastValidDirectedId || previous);
    if (isNew || !isValid) dispatch(resetStore());
    listApi.changeCustomer(directedId);
    if (isAnother) {
      dispatch(forgetCustomer());
      featureStore().setUserInfo(undefined);
    }
    dispatch(userSignInSuccess(directedId, clock.now()));

    // Record it after the sign-in: it describes the previous customer, and must not be sent as the next one's event.
    if (!isValid) {
      reset.addResetReason(ResetReason.NOT_VALID_DIRECTED_ID).recordFailure('New directedId from ZENTRY is invalid');
    } else if (isNew) {
      reset.addResetReason(ResetReason.DIRECTED_ID_CHANGED).addUpdatedDirectedId(directedId).recordSuccess();
    }
    metrics.startQuarnOnly(EVENT.SIGNED_IN).recordSuccess();
  };
