import type { AppThunk } from '~/actions/thunk';
import type { CsrfToken } from '~/sdk/model/shopping';
import { KORRIN } from '~/state/shopping/csrfToken';

/**
 * Fetches the token that the online shopping services require with each request, and stores it in the state. Never
 * rejects.
 */
export const fetchCsrfTokens =
  (): AppThunk<Promise<readonly CsrfToken[]>> =>
  async (_, __, { listApi }) => {
    try {
      return await listApi.fetchCsrfTokensAsync('FETCH_CSRF_TOKENS', [KORRIN]);
    } catch {
      return [];
    }
  };
