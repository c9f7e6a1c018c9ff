import { HOSTS } from '~/sdk/services/hosts';
import type { Call } from '../http';
import { ServiceError } from '../serviceError';
import type { Shareable, StoredList, World } from '../world';

export const PERMANENT_SHARING = 'LIST_PERMANENT_SHARING';
const SCOPES = ['LIST_READ', 'LIST_ANONYMOUS_READ_ADD', PERMANENT_SHARING] as const;
const SHARED_LIST_PAGE = `${HOSTS.US.production}/nsl/live/`;
const MAX_COLLABORATORS = 25;
const MAX_JOINED_LISTS = 25;

export const newShareables = (newId: () => string, ownerListId: string, ownerCustomerId: string): Shareable[] =>
  SCOPES.map((scope) => ({
    ...newLink(newId),
    shareStatus: 'NEW',
    lastSharedAt: null,
    scope,
    ownerListId,
    ownerCustomerId,
  }));

const newLink = (newId: () => string) => ({ ...linkOf(newId()), effectiveStatus: 'ACTIVE' }) as const;
const linkOf = (shareId: string) => ({ shareId, shareUrl: SHARED_LIST_PAGE + shareId });

/** Gives the list's invitation a fixed id, and marks it as sent by the owner. */
export function sendInvitation(list: StoredList, shareId: string, changes: Partial<Shareable>): void {
  list.shareables = list.shareables.map((shareable) =>
    shareable.scope === PERMANENT_SHARING
      ? { ...shareable, ...linkOf(shareId), shareStatus: 'SHARED', ...changes }
      : shareable,
  );
}

export function findShareable(world: World, shareId: string): Shareable | undefined {
  for (const { shareables } of Object.values(world.lists)) {
    const shareable = shareables.find((candidate) => candidate.shareId === shareId);
    if (shareable) return shareable;
  }
  return undefined;
}

/** How each action changes a link. Refreshing or deactivating replaces it, so that the old link stops working. */
const linkActions = {
  /** Also revives an expired link: its lifetime counts from `lastSharedAt`. */
  SHARE_ACTION: ({ now }: Call) =>
    ({ shareStatus: 'SHARED', lastSharedAt: now, effectiveStatus: 'ACTIVE', upsertStatus: 'UPDATED' }) as const,
  /** Keeps `lastSharedAt`, from which clients see that the list was shared before. */
  REFRESH_ACTION: renewLink,
  DEACTIVATE_LINKS_ACTION: (call: Call) => ({ ...renewLink(call), lastSharedAt: null }),
};

function renewLink({ newId }: Call) {
  return { ...newLink(newId), shareStatus: 'NEW', upsertStatus: 'UPDATED_AND_RENEWED' } as const;
}

const isLinkAction = (action: string): action is keyof typeof linkActions => Object.hasOwn(linkActions, action);

export function changeLink(call: Call, list: StoredList, scope: string, action: string) {
  const index = list.shareables.findIndex((shareable) => shareable.scope === scope);
  const shareable = list.shareables[index];
  if (!shareable || !isLinkAction(action)) throw new ServiceError('invalidInput', `No ${action} for links of ${scope}`);
  const { upsertStatus, ...changes } = linkActions[action](call);
  const changed: Shareable = { ...shareable, ...changes };
  // Deactivating the invitation also removes the customers who joined with it.
  if (scope === PERMANENT_SHARING && action === 'DEACTIVATE_LINKS_ACTION') list.collaboratorIds = [];
  list.shareables = list.shareables.with(index, changed);
  return { ...changed, upsertStatus };
}

/** Makes the customer a collaborator if possible, and returns the outcome. Throws if the invitation is invalid. */
export function joinList({ world, customerId }: Call, list: StoredList, shareId: string): string {
  const invitation = list.shareables.find((shareable) => shareable.shareId === shareId);
  if (invitation?.scope !== PERMANENT_SHARING || invitation.effectiveStatus !== 'ACTIVE') {
    throw new ServiceError('notAllowed', 'The invitation is no longer valid');
  }
  if (list.customerId === customerId) return 'ERROR_COLLABORATOR_IS_OWNER';
  if (list.collaboratorIds.includes(customerId)) return 'FETCHED';
  if (list.collaboratorIds.length >= MAX_COLLABORATORS) return 'NUMBER_OF_COLLABORATORS_LIMIT_REACHED';
  const joined = Object.values(world.lists).filter(({ collaboratorIds }) => collaboratorIds.includes(customerId));
  if (joined.length >= MAX_JOINED_LISTS) return 'NUMBER_OF_LISTS_PER_COLLABORATOR_LIMIT_EXCEEDED';
  list.collaboratorIds = [...list.collaboratorIds, customerId];
  return 'CREATED';
}

/** Also succeeds if the customer was removed before: a client that got no response retries. */
export function removeCollaborator(list: StoredList, collaboratorId: string): string {
  list.collaboratorIds = list.collaboratorIds.filter((id) => id !== collaboratorId);
  return 'UPDATED';
}
