import { isCurrentListSharedSelector } from '~/selectors/currentList';
import type { IAppState } from '~/state/state';

export const COLLABORATOR_ACTOR_ROLE = 'COLLABORATOR';

/** The customer's role on the current list. `undefined` on the customer's own lists. */
export const actorRole = (state: IAppState): string | undefined =>
  isCurrentListSharedSelector(state) ? COLLABORATOR_ACTOR_ROLE : undefined;
