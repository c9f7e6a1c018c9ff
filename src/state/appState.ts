/** Start-up, session and launch URL. Not stored. */

import type { Unsubscribe } from '~/platform/interfaces';
import { stringOr } from '~/sdk/model/reading';
import type { ParsedUrl } from '~/state/deeplinks/parseUrl';
import { ActionType } from './actionTypes';
import type { IAppState } from './state';

export type IngressInfo = ParsedUrl;

export type AppStateSlice = {
  /** As the operating system last reported it: "active", "inactive" or "background". */
  readonly appState: string;
  readonly appInitialized: boolean;
  /** Whether start-up had to wait for a sign-in. */
  readonly appInitializedInBackground: boolean;
  readonly sessionId: string;
  readonly sessionStartTime: number;
  readonly bundleVersion: string;
  readonly configInitialized: boolean;
  readonly ingressInfo: IngressInfo;
  readonly refTag: string;
  /** How often the customer has opened a text field of the list or changed an item. */
  readonly editCount: number;
};

export const noIngress: IngressInfo = { url: '', query: new Map() };

const initialState: AppStateSlice = {
  appState: '',
  appInitialized: false,
  appInitializedInBackground: false,
  sessionId: '',
  sessionStartTime: 0,
  bundleVersion: '',
  configInitialized: false,
  ingressInfo: noIngress,
  refTag: '',
  editCount: 0,
};

export const startAppSession = (sessionId: string, sessionStartTime: number) =>
  ({ type: ActionType.START_APP_SESSION, payload: { sessionId, sessionStartTime } }) as const;
export const appInitializationDone = () => ({ type: ActionType.APP_SETUP_DONE }) as const;
export const appInitializationInBackground = () => ({ type: ActionType.APP_SETUP_IN_BACKGROUND }) as const;
export const appStateChange = (appState: string) => ({ type: ActionType.APP_STATE_CHANGE, payload: appState }) as const;
export const appLoad = (eventListener: Unsubscribe, currentState: string, ingressInfo?: IngressInfo) =>
  ({ type: ActionType.APP_LOAD, eventListener, currentState, ingressInfo }) as const;
export const appExit = () => ({ type: ActionType.APP_EXIT }) as const;
export const fetchBundleVersion = () => ({ type: ActionType.FETCH_BUNDLE_VERSION }) as const;
export const fetchBundleVersionComplete = (bundleVersion: string) =>
  ({ type: ActionType.FETCH_BUNDLE_VERSION_COMPLETE, payload: bundleVersion }) as const;
export const startEdit = () => ({ type: 'START_EDIT' }) as const;

type AppStateAction =
  | ReturnType<
      | typeof startAppSession
      | typeof appInitializationDone
      | typeof appInitializationInBackground
      | typeof appStateChange
      | typeof appLoad
      | typeof fetchBundleVersionComplete
      | typeof startEdit
    >
  | { type: typeof ActionType.LOAD_NATIVE_TRIVEXS_COMPLETE }
  | { type: typeof ActionType.LOAD_REMOTE_CONFIG_COMPLETE };

export function appStateReducer(state = initialState, action: AppStateAction): AppStateSlice {
  switch (action.type) {
    case ActionType.APP_STATE_CHANGE:
      return { ...state, appState: action.payload };
    case ActionType.APP_LOAD: {
      const ingressInfo = action.ingressInfo ?? noIngress;
      const refTag = stringOr(ingressInfo.query.get('ref_'), '');
      return { ...state, refTag, appState: action.currentState, ingressInfo };
    }
    case ActionType.APP_SETUP_DONE:
      return { ...state, appInitialized: true };
    case ActionType.APP_SETUP_IN_BACKGROUND:
      return { ...state, appInitializedInBackground: true };
    case ActionType.FETCH_BUNDLE_VERSION_COMPLETE:
      return { ...state, bundleVersion: action.payload };
    case ActionType.START_APP_SESSION:
      return { ...state, ...action.payload };
    case 'START_EDIT':
      return { ...state, editCount: state.editCount + 1 };
    case ActionType.LOAD_NATIVE_TRIVEXS_COMPLETE:
    case ActionType.LOAD_REMOTE_CONFIG_COMPLETE:
      return { ...state, configInitialized: true };
    default:
      return state;
  }
}

export const sessionIdSelector = (state: IAppState) => state.appState.sessionId;
export const isAppInitializedInBackground = (state: IAppState) => state.appState.appInitializedInBackground;
export const appStateSelector = (state: IAppState) => state.appState.appState;
export const bundleVersionSelector = (state: IAppState) => state.appState.bundleVersion;
export const editCountSelector = (state: IAppState) => state.appState.editCount;
export const ingressInfoSelector = (state: IAppState) => state.appState.ingressInfo;
