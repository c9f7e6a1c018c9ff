import type { Call, PublicCall } from '../http';
import { ServiceError } from '../serviceError';
import { find, type StoredItem, type StoredList } from '../world';
import { categorize } from './categories';
import { joinedLists, ownLists } from './lists';

const MAX_NAME_LENGTH = 256;

export type NewItem = Pick<StoredItem, 'name' | 'itemType'> &
  Partial<Pick<StoredItem, 'listId' | 'quantity' | 'note' | 'csinInfo' | 'dealInfo' | 'metadata' | 'completed'>>;

export type ItemChanges = Partial<Pick<StoredItem, 'name' | 'completed' | 'quantity' | 'note' | 'metadata'>>;

export function addItem(
  { now, newId }: Pick<PublicCall, 'now' | 'newId'>,
  list: StoredList,
  { metadata = [], completed = false, ...fields }: NewItem,
): StoredItem {
  assertValidName(fields.name);
  const item: StoredItem = {
    itemId: newId(),
    listId: list.listId,
    customerId: list.customerId,
    sequence: list.nextSequence++,
    ...fields,
    completed,
    metadata,
    categoryId: categorize(fields.name),
    version: 1,
    createdAt: now,
    updatedAt: now,
  };
  list.items[item.itemId] = item;
  return item;
}

export function findItem({ world, customerId }: Call, list: StoredList, itemId: string): StoredItem {
  const item = find(list.items, itemId);
  if (item) return item;
  const otherLists = [...ownLists(world, customerId), ...joinedLists(world, customerId)];
  if (otherLists.some(({ items }) => find(items, itemId))) {
    throw new ServiceError('listIdMismatch', `Item ${itemId} is in another list`);
  }
  throw new ServiceError('itemNotFound', `There is no item ${itemId}`);
}

export function changeItem(
  { now }: Pick<PublicCall, 'now'>,
  list: StoredList,
  item: StoredItem,
  changes: ItemChanges,
): StoredItem {
  const changed: StoredItem = { ...item, ...changes, version: item.version + 1, updatedAt: now };
  if (changed.name !== item.name) {
    assertValidName(changed.name);
    changed.categoryId = categorize(changed.name);
  }
  list.items[item.itemId] = changed;
  return changed;
}

export function removeItem(list: StoredList, item: StoredItem): void {
  delete list.items[item.itemId];
}

/** Clears a list: its items are completed, not removed. */
export function completeAll(call: Pick<PublicCall, 'now'>, list: StoredList): void {
  for (const item of Object.values(list.items)) {
    if (!item.completed) changeItem(call, list, item, { completed: true });
  }
}

export function countActive(list: StoredList): number {
  let count = 0;
  for (const itemId in list.items) if (list.items[itemId]?.completed === false) count++;
  return count;
}

/** `after` is the previous page's `next`. As a sequence number, it still works if that page's last item was deleted. */
export function getItemPage(
  list: StoredList,
  limit: number,
  after: number,
): { items: StoredItem[]; next: number | undefined } {
  const items = Object.values(list.items).filter(({ sequence }) => sequence > after);
  return { items: items.slice(0, limit), next: items.length > limit ? items[limit - 1]?.sequence : undefined };
}

function assertValidName(name: string): void {
  if (name.trim() === '') throw new ServiceError('invalidInput', 'An item needs a name');
  if (name.length > MAX_NAME_LENGTH)
    throw new ServiceError('invalidInput', `A name has at most ${MAX_NAME_LENGTH} characters`);
}
