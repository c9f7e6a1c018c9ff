import type { CsrfState } from '~/sdk/state/csrf';

/** The services of online shopping share one group of tokens. */
export const KORRIN = 'korrin';

/** The empty text until one has been fetched for this customer. */
export const csrfTokenSelector = (state: { readonly csrf: CsrfState }): string =>
  state.csrf.csrfTokens.find(({ scope }) => scope === KORRIN)?.token ?? '';
