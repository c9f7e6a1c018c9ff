/** Merges pending changes before a replay sends them. Skips changes whose caller is still waiting. */

import type { ItemWriteActivity } from '../activities/activity';
import { CreateListItemBatchV2Activity } from '../activities/items/writes/createListItemBatchV2';
import { combineOfflineActivities } from './combineActivities';
import type { Engine } from './engine';
import {
  type ActivityQueue,
  type Caller,
  createEntry,
  type Entry,
  findDependents,
  isItemWrite,
  isOutcomeUnknown,
} from './queue';
import { forgetItem } from './settle';

type ItemEntry = Entry & { readonly activity: ItemWriteActivity };
const isItemEntry = (entry: Entry): entry is ItemEntry => isItemWrite(entry.activity);
const canCombine = (entry: Entry) => !entry.caller && !entry.isInFlight && !isOutcomeUnknown(entry);

/**
 * Merges the change with later ones. Returns the number of changes merged, for the replay's event. If they cancel each
 * other out, none is left in the queue.
 */
export function combineWithLaterChanges(engine: Engine, entry: Entry): number {
  const before = engine.queue.entries.length;
  if (isItemEntry(entry)) combineItemChanges(engine, entry);
  else if (entry.activity.getOperation() === 'CREATE') dropDeletedList(engine, entry);
  return before - engine.queue.entries.length + (entry.activity.isQueued ? 1 : 0);
}

function combineItemChanges(engine: Engine, entry: ItemEntry) {
  const { queue } = engine;
  const [itemId = ''] = entry.activity.getItemIds();
  if (queue.forItem(itemId).length === 1) return;
  const listId = entry.activity.getMergedListId();
  const isAfterListWrite = (other: Entry) =>
    queue.listWrites.some(
      ({ activity }) => activity.getListId() === listId && activity.position < other.activity.position,
    );
  const group: ItemEntry[] = [];
  for (const other of queue.forItem(itemId)) {
    if (!isItemEntry(other) || !canCombine(other) || isAfterListWrite(other)) break;
    group.push(other);
    // Stop here: its dependents would not recognize it after a merge with a later change.
    if (findDependents(queue, other.activity).length > 0) break;
  }
  const remaining = new Set(combineOfflineActivities(group.map(({ activity }) => activity)));
  for (const combined of group) {
    if (remaining.has(combined.activity)) queue.unsaved.add(combined.activity);
    else queue.remove(combined);
  }
  if (remaining.size === 0) forgetItem(engine, listId, itemId);
}

/** Drops a list that was created and deleted before anything was sent, with everything in it. */
function dropDeletedList({ queue }: Engine, entry: Entry) {
  const entries = [...queue.forList(entry.activity.getListId() ?? '')];
  const isDeleted = entries.some(({ activity }) => !isItemWrite(activity) && activity.getOperation() === 'DELETE');
  if (isDeleted && entries.every(canCombine)) for (const combined of entries) queue.remove(combined);
}

/**
 * Replaces a batch with one creation per item, so that each can be looked up or merged. The batch's caller gets a
 * result once all have settled. Returns `false` if there is nothing to split.
 */
export function splitBatch(queue: ActivityQueue, entry: Entry): boolean {
  const { activity, caller, attempts } = entry;
  if (!(activity instanceof CreateListItemBatchV2Activity) || activity.getItems().length < 2) return false;
  const parts = activity.getItems().map((_, index) => activity.getItemCreateActivity(index));
  const callers = caller ? createPartCallers(caller, parts) : [];
  queue.remove(entry);
  for (const [index, part] of parts.entries()) {
    // Fractions keep them in the batch's place in the queue.
    queue.add(createEntry(part, callers[index], { attempts }), activity.position + index / parts.length);
  }
  return true;
}

/**
 * Rejects if all parts fail. If some were rejected and the others had no response, resolves and names the rejected
 * ones.
 */
function createPartCallers({ resolve, reject }: Caller, parts: readonly CreateListItemBatchV2Activity[]): Caller[] {
  let unsettledParts = parts.length;
  let failures = 0;
  const settle = (error?: Error) => {
    unsettledParts -= 1;
    if (error) failures += 1;
    if (unsettledParts > 0) return;
    const outcomes = parts.map((part) => part.getOutcome());
    const rejectedItems = outcomes.flatMap(([, items]) => items);
    const isMixed = rejectedItems.length > 0 && rejectedItems.length < parts.length;
    if (error && failures === parts.length && !isMixed) reject(error);
    else resolve([outcomes.flatMap(([items]) => items), rejectedItems]);
  };
  return parts.map(() => ({ resolve: () => settle(), reject: settle }));
}
