/** Uses a whole read to settle changes whose outcome is unknown, and changes whose item is gone. */
import type { IFullList, ListContainer } from '~/sdk/model/lists';
import type { FetchedLists } from '../activities/activity';
import { ActivityLifeCycleStatus as Status } from '../activities/lifeCycle';
import { splitBatch } from './combineEntries';
import { isNextInLine } from './conflicts';
import type { Engine } from './engine';
import { type Entry, isItemCreation, isItemWrite, isOutcomeUnknown } from './queue';
import { commit, rejectEntry } from './settle';

/** Compares the changes of one list with all its items. Each change is compared once those before it have settled. */
export function reconcileWithItems(engine: Engine, list: IFullList) {
  const { queue } = engine;
  const { listId } = list.listInfo;
  if (queue.forList(listId).length === 0) return;
  for (const entry of [...queue.forList(listId)]) if (isOutcomeUnknown(entry)) splitBatch(queue, entry);
  // New items don't count as gone: the read may have been too early to return them.
  const itemIds = new Set([...list.listItems.map(({ id }) => id), ...engine.unreadItems]);
  const isGone = ({ activity }: Entry) =>
    isItemWrite(activity) && !isItemCreation(activity) && !activity.getItemIds().every((itemId) => itemIds.has(itemId));
  // Treat all items of an uncached list as known: any of them would look like a creation that succeeded unnoticed.
  const isKnown = (itemId: string) => {
    const cached = engine.getState().list.allLists.get(listId);
    return !cached || queue.forItem(itemId).length > 0 || cached.listItems.some(({ id }) => id === itemId);
  };
  for (const entry of [...queue.forList(listId)]) {
    const isItemChange = isItemWrite(entry.activity) || entry.activity.getOperation() === 'CLEAR';
    if (isItemChange && (isOutcomeUnknown(entry) || isGone(entry))) {
      reconcile(engine, entry, { lists: new Map([[listId, list]]), isKnown });
    }
  }
}

/** Compares changes of lists with all list headers. */
export function reconcileWithLists(engine: Engine, lists: ReadonlyMap<string, ListContainer>) {
  const { queue } = engine;
  const isKnown = (listId: string) => engine.getState().list.allLists.has(listId) || queue.forList(listId).length > 0;
  for (const entry of [...queue.listWrites]) {
    if (isOutcomeUnknown(entry) && entry.activity.getOperation() !== 'CLEAR')
      reconcile(engine, entry, { lists, isKnown });
  }
}

function reconcile(engine: Engine, entry: Entry, fetched: FetchedLists) {
  const { activity } = entry;
  if (entry.isInFlight || !activity.isQueued || !isNextInLine(engine.queue, entry)) return;
  const outcome = activity.checkOutcome(fetched);
  const isNewItem = isItemWrite(activity) && activity.getItemIds().some((itemId) => engine.unreadItems.has(itemId));
  if (outcome.is === 'done') commit(engine, entry, outcome.result);
  else if (outcome.is === 'impossible' && !isNewItem) rejectEntry(engine, entry, outcome.reason);
  else markPending(engine, entry);
}

/** For a change that was certainly not carried out. */
export function markPending({ queue }: Engine, { activity }: Entry) {
  activity.setStatus(Status.OPTIMISTIC_COMMIT);
  queue.unsaved.add(activity);
}
