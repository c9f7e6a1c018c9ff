import type { AppThunk } from '~/actions/thunk';

export const openTabStoreSelector =
  (_brandId: string): AppThunk =>
  () => {};
