import type { Call, PublicCall } from '../http';
import { ServiceError } from '../serviceError';
import type { StoredList, World } from '../world';
import { newShareables } from './sharing';

/** Stands for the id of the customer's default list, for clients that don't know it yet. */
const DEFAULT_LIST = 'SHOP';

export const ownLists = (world: World, customerId: string): StoredList[] =>
  Object.values(world.lists).filter((list) => list.customerId === customerId);

/** All ids by which clients can name the list. */
export const allIds = ({ listId, mergedListIds = [] }: StoredList): string[] => [listId, ...mergedListIds];

/** Other customers' lists that this one has joined. */
export const joinedLists = (world: World, customerId: string): StoredList[] =>
  Object.values(world.lists).filter((list) => list.collaboratorIds.includes(customerId));

/** Returns a list that the customer may read and fill: an own or a joined one. Throws for all others. */
export function accessibleList({ world, customerId }: Call, listId: string): StoredList {
  const list =
    listId === DEFAULT_LIST
      ? ownLists(world, customerId).find(({ isDefault }) => isDefault)
      : Object.values(world.lists).find((stored) => allIds(stored).includes(listId));
  if (!list) throw new ServiceError('listNotFound', `There is no list ${listId}`);
  if (list.customerId !== customerId && !list.collaboratorIds.includes(customerId)) {
    throw new ServiceError('notAllowed', `List ${listId} is not shared with this customer`);
  }
  return list;
}

/** Returns a list that the customer may rename and delete: an own one. Throws for all others. */
export function ownList(call: Call, listId: string): StoredList {
  const list = accessibleList(call, listId);
  if (list.customerId !== call.customerId)
    throw new ServiceError('notAllowed', `List ${listId} belongs to another customer`);
  return list;
}

export function createList(call: Call, listName: string): StoredList {
  assertUniqueName(call, listName);
  return storeList(call, { customerId: call.customerId, listName, isDefault: false });
}

type NewList = Pick<StoredList, 'customerId' | 'listName' | 'isDefault'> & { listId?: string };

export function storeList(
  { world, now, newId }: Pick<PublicCall, 'world' | 'now' | 'newId'>,
  { listId = newId(), ...fields }: NewList,
): StoredList {
  const list: StoredList = {
    listId,
    ...fields,
    listStatus: 'ACTIVE',
    version: 1,
    createdAt: now,
    updatedAt: now,
    collaboratorIds: [],
    categoryOverrides: [],
    shareables: newShareables(newId, listId, fields.customerId),
    items: {},
    nextSequence: 1,
  };
  world.lists[listId] = list;
  return list;
}

export function changeList(
  call: Call,
  list: StoredList,
  { listName = list.listName, listStatus = list.listStatus }: { listName?: string; listStatus?: string },
): StoredList {
  if (listName !== list.listName) assertUniqueName(call, listName);
  list.listName = listName;
  list.listStatus = listStatus;
  list.version += 1;
  list.updatedAt = call.now;
  return list;
}

export function deleteList({ world }: Call, list: StoredList): void {
  if (list.isDefault) throw new ServiceError('invalidInput', "The default list can't be deleted");
  delete world.lists[list.listId];
}

function assertUniqueName({ world, customerId }: Call, listName: string): void {
  if (ownLists(world, customerId).some((list) => list.listName === listName)) {
    throw new ServiceError('duplicateListName', `A list named "${listName}" already exists`);
  }
}
