import { allListsSelector } from '~/sdk/state/list';
import type { IAppState } from '~/state/state';

/** The list here that holds the one with this id: the service merges several lists into one. The last, of several. */
export function findLocalListIdHolding(state: IAppState, listId: string): string | undefined {
  const holds = [...allListsSelector(state)].filter(([, { listInfo }]) => listInfo.listOfListIds.includes(listId));
  return holds.at(-1)?.[0];
}
