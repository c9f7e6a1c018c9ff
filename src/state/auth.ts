/** The signed-in customer, as far as this device knows. Stored, so that the next start can detect another customer. */
import { areDifferentCustomers, isValidDirectedId } from '~/sdk/model/directedId';
import { numberOr, stringOr } from '~/sdk/model/reading';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import { ActionType } from './actionTypes';
import type { IAppState } from './state';

export const SignInStatus = { Unknown: 'Unknown', SignedIn: 'SignedIn', SignedOut: 'SignedOut' } as const;

export type AuthState = {
  readonly signInStatus: keyof typeof SignInStatus;
  readonly directedId: string;
  /** The last valid id. `directedId` can be invalid if the host reported it so. */
  readonly lastValidDirectedId: string;
  readonly lastAuthTime: number;
  readonly wasPromptedToSignIn: boolean;
};

const initialState: AuthState = {
  signInStatus: SignInStatus.Unknown,
  directedId: '',
  lastValidDirectedId: '',
  lastAuthTime: 0,
  wasPromptedToSignIn: false,
};

/** The sign-in status is not stored: each start checks it again. */
export const storedAuth: StoredSliceRules<AuthState> = {
  keep: 'own',
  fields: ['directedId', 'lastValidDirectedId', 'lastAuthTime'],
  read: ({ directedId, lastValidDirectedId, lastAuthTime }) => ({
    directedId: stringOr(directedId, ''),
    lastValidDirectedId: stringOr(lastValidDirectedId, ''),
    lastAuthTime: numberOr(lastAuthTime, 0),
  }),
};

export const userSignInSuccess = (directedId: string, time: number) =>
  ({ type: ActionType.USER_SIGN_IN_SUCCESS, directedId, time }) as const;
export const refreshAccessToken = (time: number) => ({ type: ActionType.REFRESH_ACCESS_TOKEN, time }) as const;
export const userSignInFailure = () => ({ type: ActionType.USER_SIGN_IN_FAILURE }) as const;
export const userSignedOut = () => ({ type: ActionType.USER_SIGNED_OUT }) as const;
export const userPromptSignIn = () => ({ type: ActionType.USER_PROMPT_SIGN_IN }) as const;
export const userWasAlreadySignedIn = () => ({ type: ActionType.USER_WAS_ALREADY_SIGNED_IN }) as const;

type AuthAction =
  | ReturnType<
      | typeof userSignInSuccess
      | typeof refreshAccessToken
      | typeof userSignInFailure
      | typeof userSignedOut
      | typeof userPromptSignIn
      | typeof userWasAlreadySignedIn
    >
  | { type: typeof ActionType.USER_AUTH_FAILURE };

export function authReducer(state = initialState, action: AuthAction): AuthState {
  switch (action.type) {
    case ActionType.USER_SIGN_IN_SUCCESS: {
      const { directedId, time } = action;
      const lastValidDirectedId = isValidDirectedId(directedId) ? directedId : state.lastValidDirectedId;
      return { ...state, signInStatus: SignInStatus.SignedIn, directedId, lastValidDirectedId, lastAuthTime: time };
    }
    case ActionType.REFRESH_ACCESS_TOKEN:
      return { ...state, lastAuthTime: action.time };
    case ActionType.USER_SIGNED_OUT:
    case ActionType.USER_SIGN_IN_FAILURE:
    case ActionType.USER_AUTH_FAILURE:
      return { ...state, signInStatus: SignInStatus.SignedOut };
    case ActionType.USER_PROMPT_SIGN_IN:
      return { ...state, wasPromptedToSignIn: true };
    case ActionType.USER_WAS_ALREADY_SIGNED_IN:
      return { ...state, wasPromptedToSignIn: false };
    default:
      return state;
  }
}

export const UNKNOWN = 'UNKNOWN';
export const directedIdSelector = (state: IAppState) => state.auth.directedId || UNKNOWN;
export const isSignedInSelector = (state: IAppState) => state.auth.signInStatus === SignInStatus.SignedIn;
export const lastAuthSelector = (state: IAppState) => state.auth.lastAuthTime;
export const wasPromptedToSignInSelector = (state: IAppState) => state.auth.wasPromptedToSignIn;

/**
 * Returns a check that fails once another customer has signed in. It still succeeds if the host names the customer only
 * now, or returns an invalid id for a moment.
 */
export function createSameCustomerCheck(getState: () => IAppState): () => boolean {
  const customer = getState().auth.lastValidDirectedId;
  return () => !isAnotherCustomer(getState(), customer);
}

/** Whether the id belongs to another customer than the one last signed in on this device. */
export const isAnotherCustomer = ({ auth }: IAppState, directedId: string | undefined): boolean =>
  areDifferentCustomers(directedId, auth.lastValidDirectedId);
