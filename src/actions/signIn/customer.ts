/** Who is signed in, and what that means for what this device holds. */

import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { DAY } from '~/platform/time';
import { isValidDirectedId } from '~/sdk/model/directedId';
import { resetStore } from '~/sdk/state/listActions';
import { directedIdSelector, isAnotherCustomer, lastAuthSelector, userSignInSuccess } from '~/state/auth';
import { EVENT } from '~/state/metrics/events';
import { forgetCustomer } from '~/state/signIn/forgetCustomer';
import { ResetReason } from '~/state/signIn/resetReason';

const SEVEN_DAYS = 7 * DAY;

/** After a week without a sign-in the lists held are too old to trust. Changes that wait are real, and stay. */
export const onCheckLastAuthTime =
  (): AppThunk =>
  (dispatch, getState, { clock, metrics }) => {
    const lastAuthTime = lastAuthSelector(getState());
    if (!lastAuthTime || lastAuthTime >= clock.now() - SEVEN_DAYS) return;
    dispatch(resetStore());
    metrics.startLogQuarn(EVENT.RESET_STORE).addResetReason(ResetReason.LAST_AUTH_TIME).recordSuccess();
  };

/** Somebody is signed in: the same customer, another one, or one whom the host cannot name. */
export const onUserSignedIn =
  (): AppThunk<Promise<void>> =>
  async (dispatch, _, { authenticationHandler }) =>
    dispatch(applySignIn(await authenticationHandler.getDirectedIdFromZENTRY()));

/** The same, told while a customer uses the page: a host that fails to name somebody says nothing against them. */
export const onUserSignedInAgain =
  (): AppThunk<Promise<void>> =>
  async (dispatch, _, { authenticationHandler }) => {
    const directedId = await authenticationHandler.getDirectedIdFromZENTRY();
    if (isValidDirectedId(directedId)) dispatch(applySignIn(directedId));
  };

/** A request has met another customer at the host, who had not said a word of it. */
export const onCustomerChange =
  (directedId: string): AppThunk =>
  (dispatch, getState) => {
    if (isAnotherCustomer(getState(), directedId)) dispatch(applySignIn(directedId));
  };

const applySignIn =
  (directedId: string): AppThunk =>
  (dispatch, getState, { listApi, metrics, clock }) => {
    const reset = metrics.startLogQuarn(EVENT.RESET_STORE);
    const isValid = isValidDirectedId(directedId);
    const isNew = directedId !== directedIdSelector(getState());
    const isAnother = isAnotherCustomer(getState(), directedId);
    if (isNew || !isValid) dispatch(resetStore());
    listApi.changeCustomer(directedId);
    if (isAnother) {
      dispatch(forgetCustomer());
      featureStore().setUserInfo(undefined);
    }
    dispatch(userSignInSuccess(directedId, clock.now()));

    // Recorded only now: it tells of the former customer, and must not go out as if it were the next one's.
    if (!isValid) {
      reset.addResetReason(ResetReason.NOT_VALID_DIRECTED_ID).recordFailure('New directedId from ZENTRY is invalid');
    } else if (isNew) {
      reset.addResetReason(ResetReason.DIRECTED_ID_CHANGED).addUpdatedDirectedId(directedId).recordSuccess();
    }
    metrics.startQuarnOnly(EVENT.SIGNED_IN).recordSuccess();
  };
