import { createSelectorCreator, lruMemoize } from 'reselect';

/**
 * Caches one result, as long as the inputs are the same objects. The library's default caches in weak maps, whose
 * lookups take longer than most selectors here.
 */
export const createSelector = createSelectorCreator({ memoize: lruMemoize, argsMemoize: lruMemoize });
