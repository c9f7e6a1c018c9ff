import { allListsSelector } from '~/sdk/state/list';
import { findListIdContaining } from '~/sdk/state/listMerges';
import type { IAppState } from '~/state/state';

/** Returns the id of the stored list that contains this list: the service merges lists. */
export const findLocalListIdHolding = (state: IAppState, listId: string): string | undefined =>
  findListIdContaining(allListsSelector(state), listId);
