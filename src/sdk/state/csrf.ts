import type { CsrfToken } from '../model/shopping';

export const STORE_CSRF_TOKENS = 'STORE_CSRF_TOKENS';

export type CsrfState = { readonly csrfTokens: readonly CsrfToken[] };

/** Replaces all stored tokens. */
export const storeCsrfTokens = (tokens: readonly CsrfToken[]) =>
  ({ type: STORE_CSRF_TOKENS, payload: { tokens } }) as const;

export type CsrfAction = ReturnType<typeof storeCsrfTokens>;

export const initialCsrfState: CsrfState = { csrfTokens: [] };

export function csrfReducer(state = initialCsrfState, action: CsrfAction): CsrfState {
  return action.type === STORE_CSRF_TOKENS ? { csrfTokens: action.payload.tokens } : state;
}
