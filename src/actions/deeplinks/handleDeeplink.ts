import type { AppThunk } from '~/actions/thunk';

/** False where the link itself has fetched the items, or will. */
export type DeepLinkResult = { readonly shouldFetchListItems: boolean };

/** Links lead nowhere yet: the screen opens as without one. */
export const handleDeeplink =
  (_url?: string | null): AppThunk<Promise<DeepLinkResult>> =>
  async () => ({ shouldFetchListItems: true });
