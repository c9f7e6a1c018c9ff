import { allListsSelector, currentListIdSelector } from '~/sdk/state/list';
import { editCountSelector } from '~/state/appState';
import type { IAppState } from '~/state/state';

/**
 * Returns a function that says whether the customer has opened another list or started to edit since. Call it before
 * looking up a link: if that is slow, the page opens first, and must not leave the list in which the customer works.
 */
export function createListUseCheck(getState: () => IAppState): () => boolean {
  const before = getState();
  const listId = currentListIdSelector(before);
  return () => {
    const state = getState();
    // If the previous list no longer exists, a fetch has switched lists, not the customer.
    const hasOpenedList = currentListIdSelector(state) !== listId && allListsSelector(state).has(listId);
    return hasOpenedList || editCountSelector(state) !== editCountSelector(before);
  };
}
