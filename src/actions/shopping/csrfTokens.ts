import type { AppThunk } from '~/actions/thunk';
import type { CsrfToken } from '~/sdk/model/shopping';
import { KORRIN } from '~/state/shopping/csrfToken';

/** The services of online shopping want such a token with each request. The state keeps it. Never fails. */
export const fetchCsrfTokens =
  (): AppThunk<Promise<readonly CsrfToken[]>> =>
  async (_, __, { listApi }) => {
    try {
      return await listApi.fetchCsrfTokensAsync('FETCH_CSRF_TOKENS', [KORRIN]);
    } catch {
      return [];
    }
  };
