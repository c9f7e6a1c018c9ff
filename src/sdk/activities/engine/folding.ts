/** Makes the queue shorter before a replay sends the next change: only what waits without a caller is touched. */
import { CreateListItemBatchV2Activity } from '../items/writes/createListItemBatchV2';
import type { ItemWriteActivity } from './activity';
import { combineOfflineActivities } from './combiner';
import type { Engine } from './engine';
import {
  type ActivityQueue,
  type Caller,
  createEntry,
  type Entry,
  findDependents,
  isInDoubt,
  isItemWrite,
} from './queue';
import { forgetItem } from './settle';

type ItemEntry = Entry & { readonly activity: ItemWriteActivity };
const isOfItem = (entry: Entry): entry is ItemEntry => isItemWrite(entry.activity);
const canFold = (entry: Entry) => !entry.caller && !entry.isUnderWay && !isInDoubt(entry);

/** Folds this change with what waits behind it, and tells how many changes that deals with. It may be gone afterwards. */
export function fold(engine: Engine, entry: Entry): number {
  const before = engine.queue.entries.length;
  if (isOfItem(entry)) foldItem(engine, entry);
  else if (entry.activity.getOperation() === 'CREATE') foldList(engine, entry);
  return before - engine.queue.entries.length + (entry.activity.isQueued ? 1 : 0);
}

function foldItem(engine: Engine, entry: ItemEntry) {
  const { queue } = engine;
  const [itemId = ''] = entry.activity.getItemIds();
  if (queue.ofItem(itemId).length === 1) return;
  const listId = entry.activity.getMergedListId();
  const isCut = (other: Entry) =>
    queue.listWrites.some(({ activity }) => activity.getListId() === listId && activity.place < other.activity.place);
  const group: ItemEntry[] = [];
  for (const other of queue.ofItem(itemId)) {
    if (!isOfItem(other) || !canFold(other) || isCut(other)) break;
    group.push(other);
    // Folded with a later change, it would not be known any more by what waits for it.
    if (findDependents(queue, other.activity).length > 0) break;
  }
  const left = new Set(combineOfflineActivities(group.map(({ activity }) => activity)));
  for (const folded of group) {
    if (left.has(folded.activity)) queue.touched.add(folded.activity);
    else queue.remove(folded);
  }
  if (left.size === 0) forgetItem(engine, listId, itemId);
}

/** The service never hears of a list that came and went, nor of what was in it. */
function foldList({ queue }: Engine, entry: Entry) {
  const entries = [...queue.ofList(entry.activity.getListId() ?? '')];
  const isDeleted = entries.some(({ activity }) => !isItemWrite(activity) && activity.getOperation() === 'DELETE');
  if (isDeleted && entries.every(canFold)) for (const folded of entries) queue.remove(folded);
}

/**
 * A batch whose items must be told apart becomes one creation for each. Who waits for the batch hears when all have
 * settled.
 */
export function split(queue: ActivityQueue, entry: Entry): boolean {
  const { activity, caller, attempts } = entry;
  if (!(activity instanceof CreateListItemBatchV2Activity) || activity.getItems().length < 2) return false;
  const parts = activity.getItems().map((_, index) => activity.getItemCreateActivity(index));
  const callers = caller ? gather(caller, parts) : [];
  queue.remove(entry);
  for (const [index, part] of parts.entries()) {
    // Numbers between this place and the next keep the order.
    queue.add(createEntry(part, callers[index], { attempts }), activity.place + index / parts.length);
  }
  return true;
}

/** Fails where every part does. Where some were refused and the others only had no answer, it names those refused. */
function gather({ resolve, reject }: Caller, parts: readonly CreateListItemBatchV2Activity[]): Caller[] {
  let open = parts.length;
  let failures = 0;
  const settle = (error?: Error) => {
    open -= 1;
    if (error) failures += 1;
    if (open > 0) return;
    const outcomes = parts.map((part) => part.getOutcome());
    const refused = outcomes.flatMap(([, items]) => items);
    const isMixed = refused.length > 0 && refused.length < parts.length;
    if (error && failures === parts.length && !isMixed) reject(error);
    else resolve([outcomes.flatMap(([items]) => items), refused]);
  };
  return parts.map(() => ({ resolve: () => settle(), reject: settle }));
}
