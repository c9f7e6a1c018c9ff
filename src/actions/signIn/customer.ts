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
  async (dispatch, getState, { authenticationHandler, listApi, metrics, clock }) => {
    const directedId = await authenticationHandler.getDirectedIdFromZENTRY();
    if (!isValidDirectedId(directedId)) {
      const reset = metrics.startLogQuarn(EVENT.RESET_STORE).addResetReason(ResetReason.NOT_VALID_DIRECTED_ID);
      reset.recordFailure('New directedId from ZENTRY is invalid');
      dispatch(resetStore());
    } else {
      if (directedId !== directedIdSelector(getState())) {
        const reset = metrics.startLogQuarn(EVENT.RESET_STORE).addResetReason(ResetReason.DIRECTED_ID_CHANGED);
        reset.addUpdatedDirectedId(directedId).recordSuccess();
        dispatch(resetStore());
      }
      listApi.changeCustomer(directedId);
      if (isAnotherCustomer(getState(), directedId)) {
        dispatch(forgetCustomer());
        featureStore().setUserInfo(undefined);
      }
    }
    dispatch(userSignInSuccess(directedId, clock.now()));
    metrics.startQuarnOnly(EVENT.SIGNED_IN).recordSuccess();
  };
