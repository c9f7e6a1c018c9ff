/** Checks that a customer is signed in, and lets the host prompt for a sign-in if not. */

import { endEvent, recordOutcome } from '~/actions/metrics/recordOutcome';
import { onNavigateToCorvaneHomePage } from '~/actions/navigation';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { ActionType } from '~/state/actionTypes';
import {
  refreshAccessToken,
  userPromptSignIn,
  userSignedOut,
  userSignInFailure,
  userWasAlreadySignedIn,
} from '~/state/auth';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import { subscribeAuthEvents, unsubscribeAuthEvents } from '~/state/subscriptions';
import type { SignInCheck } from './authenticationHandler';
import { onCheckLastAuthTime, onUserSignedIn } from './customer';

/** Checks the sign-in at start-up. Never rejects: after an error, shows the marketplace's home page instead. */
export const isUserSignedIn =
  (): AppThunk<Promise<boolean>> =>
  async (dispatch, _, { listApi }) => {
    const event = listApi.startSDKMetricEvent(EVENT.CHECK_SIGN_IN, PUBLISH_SINK_CONFIG.QUARN_ONLY);
    dispatch(onCheckLastAuthTime());
    try {
      const { isRecognized } = await dispatch(onSignInIfNecessary());
      endEvent(event, isRecognized ? undefined : 'User was not recognized after sign in check');
      return isRecognized;
    } catch (error) {
      endEvent(event, getFailureMessage(error) || 'There was a sign in error');
      try {
        dispatch(onNavigateToCorvaneHomePage());
      } catch {
        // Some hosts can't open pages: the customer stays here.
      }
      return false;
    }
  };

export const onSignInIfNecessary =
  (): AppThunk<Promise<SignInCheck>> =>
  (dispatch, _, { authenticationHandler }) =>
    authenticationHandler.runSingleCheck(() => dispatch(signInIfNecessary()));

const signInIfNecessary =
  (): AppThunk<Promise<SignInCheck>> =>
  async (dispatch, _, { authenticationHandler, metrics }) => {
    const event = metrics.startQuarnOnly(EVENT.SIGN_IN_IF_NECESSARY);
    return recordOutcome(event, async () => {
      if (await dispatch(onCheckRecognizedCustomer())) {
        dispatch(userWasAlreadySignedIn());
        return { isRecognized: true, wasAskedToSignIn: false };
      }
      metrics.startLogQuarn(EVENT.ASKED_TO_SIGN_IN).recordEvent();
      dispatch(userPromptSignIn());
      await authenticationHandler.promptUserSignIn();
      return dispatch(onCheckSignInExitIfFalse());
    });
  };

/** Checks again after the host's prompt. A customer who is still signed out goes to the marketplace's home page. */
export const onCheckSignInExitIfFalse =
  (): AppThunk<Promise<SignInCheck>> =>
  async (dispatch, _, { metrics }) => {
    const event = metrics.startQuarnOnly(EVENT.SIGN_IN_EXIT_IF_FALSE);
    const check = dispatch(onCheckRecognizedCustomer());
    check.catch((error) => event.recordFailure(getFailureMessage(error) ?? ''));
    const isRecognized = await check;
    if (isRecognized) event.recordSuccess();
    else {
      dispatch({ type: ActionType.FORCE_NAVIGATE_OUT });
      dispatch(onNavigateToCorvaneHomePage());
    }
    return { isRecognized, wasAskedToSignIn: true };
  };

export const onCheckRecognizedCustomer =
  (): AppThunk<Promise<boolean>> =>
  async (dispatch, _, { authenticationHandler, kova }) => {
    try {
      const isRecognized = await authenticationHandler.checkUserRecognized();
      dispatch({ type: ActionType.CHECK_USER_SIGNED_IN, isInitiallySignedIn: isRecognized });
      if (isRecognized) {
        kova.start(EVENT.WAS_RECOGNIZED).recordStatus(true);
        await dispatch(onUserSignedIn());
      } else dispatch(onSignInFailure('FAILED_TO_SIGN_IN'));
      return isRecognized;
    } catch (error) {
      dispatch(onSignInFailure('FAILED_TO_SIGN_IN'));
      throw error;
    }
  };

/** Call after a request was rejected for its access token. Treats the customer as signed out until the next check. */
export const onUserAuthFailure = (): AppThunk => onSignInFailure('FAILED_TO_AUTHENTICATE');

const onSignInFailure =
  (reason: 'FAILED_TO_SIGN_IN' | 'FAILED_TO_AUTHENTICATE'): AppThunk =>
  (dispatch, _, { metrics }) => {
    metrics.startQuarnOnly(EVENT.SIGNED_IN).recordFailure(reason);
    dispatch(userSignInFailure());
  };

/** Shared by all callers: many requests may fail at once, but the customer should be prompted only once. */
export const onRefreshAccessToken =
  (): AppThunk<Promise<SignInCheck>> =>
  (dispatch, _, { authenticationHandler, metrics, clock }) =>
    authenticationHandler.runSingleRenewal(() => {
      dispatch(refreshAccessToken(clock.now()));
      metrics.startLogQuarn(EVENT.START_RETRIEVE_NEW_TOKEN).recordEvent();
      return dispatch(onSignInIfNecessary());
    });

export const onUserSignedOut = () => userSignedOut();

// The main page doesn't use these: it has its own listeners in `mainPageSession.ts`.

export const onSubscribeAuthEvents =
  (): AppThunk =>
  (dispatch, _, { authenticationHandler }) => {
    const { signInEventSubscription, signOutEventSubscription } = authenticationHandler.subscribeToAuthEvents(
      () => void dispatch(onUserSignedIn()).catch(() => undefined),
      () => void dispatch(onUserSignedOut()),
    );
    dispatch(subscribeAuthEvents(signInEventSubscription, signOutEventSubscription));
  };

export const onUnsubscribeAuthEvents =
  (): AppThunk =>
  (dispatch, getState, { authenticationHandler }) => {
    const { signInEventSubscription, signOutEventSubscription } = getState().subscriptions;
    authenticationHandler.unsubscribeToAuthEvents(signInEventSubscription, signOutEventSubscription);
    dispatch(unsubscribeAuthEvents());
  };
