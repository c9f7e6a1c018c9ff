import { isCurrentListSharedSelector } from '~/selectors/currentList';
import type { IAppState } from '~/state/state';

export const COLLABORATOR_ACTOR_ROLE = 'COLLABORATOR';

/** As whom the customer acts on the current list; `undefined` on an own one. */
export const actorRole = (state: IAppState): string | undefined =>
  isCurrentListSharedSelector(state) ? COLLABORATOR_ACTOR_ROLE : undefined;
