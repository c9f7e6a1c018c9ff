/** Handles that end the listeners and pollers of the open page. Not stored. */

import type { Unsubscribe } from '~/platform/interfaces';
import { INIT_NETWORK_LISTENER, TERMINATE_NETWORK_LISTENER } from '~/sdk/state/network';
import { ActionType } from './actionTypes';
import type { appExit, appLoad } from './appState';
import type { IAppState } from './state';

/**
 * An absent or undefined field means that nothing is registered. The reducer below only stores and
 * drops these handles and never calls one, so clearing a field does not end its listener: take the
 * handle from the state and use it before dispatching the action that clears it.
 */
export type SubscriptionsState = {
  readonly networkChangeSubscription?: Unsubscribe | undefined;
  readonly appStateEventListener?: Unsubscribe | undefined;
  /**
   * Typed `unknown`, unlike the other handles, so code that reads it must narrow it before use and
   * cannot simply call it.
   */
  readonly signInEventSubscription?: unknown;
  readonly signOutEventSubscription?: unknown;
  /** Ends the poller. */
  readonly itemPoller?: Unsubscribe | undefined;
};

const initialState: SubscriptionsState = {};

export const subscribeAuthEvents = (signInEventSubscription: unknown, signOutEventSubscription: unknown) =>
  ({ type: ActionType.SUBSCRIBE_AUTH_EVENTS, signInEventSubscription, signOutEventSubscription }) as const;
export const unsubscribeAuthEvents = () => ({ type: ActionType.UNSUBSCRIBE_AUTH_EVENTS }) as const;
export const startPollingEvents = (pollId: Unsubscribe) => ({ type: ActionType.START_POLLING_EVENTS, pollId }) as const;
export const stopPollingEvents = () => ({ type: ActionType.STOP_POLLING_EVENTS }) as const;
/**
 * Uses the action type of the SDK, not one from `ActionType`, so any reducer that handles the
 * SDK's constant receives this action too.
 */
export const initNetworkListener = (networkChangeSubscription: Unsubscribe) =>
  ({ type: INIT_NETWORK_LISTENER, networkChangeSubscription }) as const;
export const terminateNetworkListener = () => ({ type: TERMINATE_NETWORK_LISTENER }) as const;

/**
 * The union lets each case of the reducer read the fields of its own action, such as
 * `eventListener` for `APP_LOAD`. A new action creator must be added here before the reducer can
 * handle it.
 */
type SubscriptionsAction = ReturnType<
  | typeof appLoad
  | typeof appExit
  | typeof subscribeAuthEvents
  | typeof unsubscribeAuthEvents
  | typeof startPollingEvents
  | typeof stopPollingEvents
  | typeof initNetworkListener
  | typeof terminateNetworkListener
>;

export function subscriptionsReducer(state = initialState, action: SubscriptionsAction): SubscriptionsState {
  switch (action.type) {
    case ActionType.APP_LOAD:
      return { ...state, appStateEventListener: action.eventListener };
    // Clears this one handle, after which `isPageShownSelector` returns false. The network,
    // sign-in and poller handles stay until their own actions arrive.
    case ActionType.APP_EXIT:
      return { ...state, appStateEventListener: undefined };
    case ActionType.SUBSCRIBE_AUTH_EVENTS: {
      const { signInEventSubscription, signOutEventSubscription } = action;
      return { ...state, signInEventSubscription, signOutEventSubscription };
    }
    case ActionType.UNSUBSCRIBE_AUTH_EVENTS:
      return { ...state, signInEventSubscription: undefined, signOutEventSubscription: undefined };
    // Replaces an earlier handle without calling it, so stop a running poller before starting
    // another.
    case ActionType.START_POLLING_EVENTS:
      return { ...state, itemPoller: action.pollId };
    case ActionType.STOP_POLLING_EVENTS:
      return { ...state, itemPoller: undefined };
    case INIT_NETWORK_LISTENER:
      return { ...state, networkChangeSubscription: action.networkChangeSubscription };
    case TERMINATE_NETWORK_LISTENER:
      return { ...state, networkChangeSubscription: undefined };
    // Returns the same object, so unrelated actions cause no change for code that compares by
    // reference.
    default:
      return state;
  }
}

/** Whether this page is open, and not another page of the app. */
export const isPageShownSelector = ({ subscriptions }: IAppState) => subscriptions.appStateEventListener !== undefined;
