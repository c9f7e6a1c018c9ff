/** What a whole read tells about changes that were perhaps carried out, and about those whose item is gone. */
import type { IFullList, ListContainer } from '~/sdk/model/lists';
import type { Evidence } from './activity';
import type { Engine } from './engine';
import { split } from './folding';
import { ActivityLifeCycleStatus as Status } from './lifeCycle';
import { isNextInLine } from './order';
import { type Entry, isCreation, isInDoubt, isItemWrite } from './queue';
import { commit, refuse } from './settle';

/** Judges the changes of one list by all its items. Each is judged once those before it are settled. */
export function judgeByItems(engine: Engine, list: IFullList) {
  const { queue } = engine;
  const { listId } = list.listInfo;
  if (queue.ofList(listId).length === 0) return;
  for (const entry of [...queue.ofList(listId)]) if (isInDoubt(entry)) split(queue, entry);
  const itemIds = new Set(list.listItems.map(({ id }) => id));
  const isGone = ({ activity }: Entry) =>
    isItemWrite(activity) && !isCreation(activity) && !activity.getItemIds().every((itemId) => itemIds.has(itemId));
  // In a list that we don't hold we know no item: each would look like an unnoticed success of ours.
  const isKnown = (itemId: string) => {
    const held = engine.getState().list.allLists.get(listId);
    return !held || queue.ofItem(itemId).length > 0 || held.listItems.some(({ id }) => id === itemId);
  };
  for (const entry of [...queue.ofList(listId)]) {
    const isOfItems = isItemWrite(entry.activity) || entry.activity.getOperation() === 'CLEAR';
    if (isOfItems && (isInDoubt(entry) || isGone(entry))) {
      judge(engine, entry, { lists: new Map([[listId, list]]), isKnown });
    }
  }
}

/** Judges the changes of lists by the descriptions of all lists. */
export function judgeByLists(engine: Engine, lists: ReadonlyMap<string, ListContainer>) {
  const { queue } = engine;
  const isKnown = (listId: string) => engine.getState().list.allLists.has(listId) || queue.ofList(listId).length > 0;
  for (const entry of [...queue.listWrites]) {
    if (isInDoubt(entry) && entry.activity.getOperation() !== 'CLEAR') judge(engine, entry, { lists, isKnown });
  }
}

function judge(engine: Engine, entry: Entry, evidence: Evidence) {
  if (entry.isUnderWay || !entry.activity.isQueued || !isNextInLine(engine.queue, entry)) return;
  const finding = entry.activity.recognise(evidence);
  if (finding.is === 'done') commit(engine, entry, finding.result);
  else if (finding.is === 'impossible') refuse(engine, entry, finding.reason);
  else waitAgain(engine, entry);
}

/** Surely not carried out. */
export function waitAgain({ queue }: Engine, { activity }: Entry) {
  activity.setStatus(Status.OPTIMISTIC_COMMIT);
  queue.touched.add(activity);
}
