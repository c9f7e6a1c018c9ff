/** Makes the queue shorter before a replay sends the next change: only what waits without a caller is touched. */
import { CreateListItemBatchV2Activity } from '../items/writes/createListItemBatchV2';
import type { ItemWriteActivity } from './activity';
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

/** Folds this change with what waits behind it, and tells how many changes that deals with. It may be gone afterwards. */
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
    // Folded with a later change, it would not be known any more by what waits for it.
    if (findDependents(queue, other.activity).length > 0) break;
  }
  const remaining = new Set(combineOfflineActivities(group.map(({ activity }) => activity)));
  for (const combined of group) {
    if (remaining.has(combined.activity)) queue.unsaved.add(combined.activity);
    else queue.remove(combined);
  }
  if (remaining.size === 0) forgetItem(engine, listId, itemId);
}

/** The service never hears of a list that came and went, nor of what was in it. */
function dropDeletedList({ queue }: Engine, entry: Entry) {
  const entries = [...queue.forList(entry.activity.getListId() ?? '')];
  const isDeleted = entries.some(({ activity }) => !isItemWrite(activity) && activity.getOperation() === 'DELETE');
  if (isDeleted && entries.every(canCombine)) for (const combined of entries) queue.remove(combined);
}

/**
 * A batch whose items must be told apart becomes one creation for each. Who waits for the batch hears when all have
 * settled.
 */
export function splitBatch(queue: ActivityQueue, entry: Entry): boolean {
  const { activity, caller, attempts } = entry;
  if (!(activity instanceof CreateListItemBatchV2Activity) || activity.getItems().length < 2) return false;
  const parts = activity.getItems().map((_, index) => activity.getItemCreateActivity(index));
  const callers = caller ? createPartCallers(caller, parts) : [];
  queue.remove(entry);
  for (const [index, part] of parts.entries()) {
    // Numbers between this place and the next keep the order.
    queue.add(createEntry(part, callers[index], { attempts }), activity.position + index / parts.length);
  }
  return true;
}

/** Fails where every part does. Where some were refused and the others only had no answer, it names those refused. */
function createPartCallers({ resolve, reject }: Caller, parts: readonly CreateListItemBatchV2Activity[]): Caller[] {
  let unsettledParts = parts.length;
  let failures = 0;
  const settle = (error?: Error) => {
    unsettledParts -= 1;
    if (error) failures += 1;
    if (unsettledParts > 0) return;
    const outcomes = parts.map((part) => part.getOutcome());
    const refused = outcomes.flatMap(([, items]) => items);
    const isMixed = refused.length > 0 && refused.length < parts.length;
    if (error && failures === parts.length && !isMixed) reject(error);
    else resolve([outcomes.flatMap(([items]) => items), refused]);
  };
  return parts.map(() => ({ resolve: () => settle(), reject: settle }));
}
