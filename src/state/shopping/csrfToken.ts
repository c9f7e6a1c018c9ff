import type { CsrfState } from '~/sdk/state/csrf';

/** The token scope of all online shopping services. */
export const KORRIN = 'korrin';

/** Empty until a token has been fetched for this customer. */
export const csrfTokenSelector = (state: { readonly csrf: CsrfState }): string =>
  state.csrf.csrfTokens.find(({ scope }) => scope === KORRIN)?.token ?? '';
