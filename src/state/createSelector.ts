import { createSelectorCreator, lruMemoize } from 'reselect';

/**
 * Remembers one result, and returns it for as long as the inputs are the same objects. The library's own way looks
 * results up in weak maps, which takes longer than most of what is selected here.
 */
export const createSelector = createSelectorCreator({ memoize: lruMemoize, argsMemoize: lruMemoize });
