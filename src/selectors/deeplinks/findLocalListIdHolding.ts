import { allListsSelector } from '~/sdk/state/list';
import type { IAppState } from '~/state/state';

/**
 * Returns the id of the stored list that contains this list: the service merges lists. If several match, the last one.
 */
export function findLocalListIdHolding(state: IAppState, listId: string): string | undefined {
  const matches = [...allListsSelector(state)].filter(([, { listInfo }]) => listInfo.listOfListIds.includes(listId));
  return matches.at(-1)?.[0];
}
