/** The end of a change: taken over or undone, its caller told, its event recorded. */
import { type AbstractActivity, ListWriteActivity } from './activity';
import type { Engine } from './engine';
import { ActivityLifeCycleStatus as Status } from './lifeCycle';
import { type Caller, type Entry, findDependents, findFollowUps, isItemCreation, isItemWrite } from './queue';

const UNRECORDED_LIMIT = 20;

/** The service has carried the change out. */
export function commit(engine: Engine, entry: Entry, result: unknown) {
  const { activity, caller } = entry;
  engine.queue.remove(entry);
  activity.setStatus(Status.COMMITTED);
  const answer = activity.commit(result, engine.dispatchRebased, engine.getState);
  answer.catch(() => undefined);
  settleCaller(engine, entry, ({ resolve }) => resolve(answer));
  // The second interface may accept a creation and refuse its item. Who waits reads that in the answer.
  if (activity.error && !caller) engine.onReplayFailure(activity.error.message, activity);
  rejectFollowUps(engine, activity, 'UnknownFailure');
  void metricActivityAndPersistState(engine, activity);
}

/** The service has refused the change, or it can never be carried out. */
export function rejectEntry(engine: Engine, entry: Entry, text: string, cause = new Error(text)) {
  const { activity } = entry;
  rollback(engine, entry, cause);
  failReplay(engine, entry, cause);
  if (entry.caller) settleCaller(engine, entry, ({ reject }) => reject(new Error(text)));
  else engine.onReplayFailure(text, activity);
  rejectFollowUps(engine, activity, text);
}

/** A replay has failed when one of its changes did not go through. */
export function failReplay({ replay }: Engine, { caller, activity }: Entry, cause: Error) {
  if (replay && !caller && isItemWrite(activity)) replay.error ??= cause;
}

/** What came along with the change goes with it, and nobody hears of that: the customer has asked for one thing. */
function rollback(engine: Engine, entry: Entry, cause: Error) {
  const { activity } = entry;
  engine.queue.remove(entry);
  activity.setStatus(Status.ROLLED_BACK);
  activity.rollback(cause, engine.dispatchRebased, engine.getState).catch(() => undefined);
  if (isItemWrite(activity)) for (const other of findDependents(engine.queue, activity)) rollback(engine, other, cause);
  void metricActivityAndPersistState(engine, activity);
}

/** Callers hear after the storage call that holds what they are told. */
export function settleCaller(engine: Engine, entry: Entry, settle: (caller: Caller) => void, needsStorage = false) {
  const { caller } = entry;
  if (!caller) return;
  entry.caller = undefined;
  engine.queue.awaited.delete(entry);
  engine.results.push({ settleCaller: () => settle(caller), needsStorage });
}

/**
 * Changes still waiting for a temporary item or list, after its creation was answered, have nothing to go to. The newest
 * is undone first.
 */
function rejectFollowUps(engine: Engine, activity: AbstractActivity, text: string) {
  for (const orphan of findFollowUps(engine.queue, activity).reverse()) rejectEntry(engine, orphan, text);
  if (!activity.error || !isItemWrite(activity) || !isItemCreation(activity)) return;
  for (const itemId of activity.getItemIds()) forgetItem(engine, activity.getMergedListId(), itemId);
}

/** The undo of a waiting clear must not bring the item back. */
export function forgetItem({ queue }: Engine, listId: string, itemId: string) {
  for (const { activity } of queue.listWrites) {
    if (activity instanceof ListWriteActivity && activity.getListId() === listId) activity.forgetItem(itemId);
  }
}

/** Records the event of a settled activity. One that no sink takes is kept for one more try in the next replay. */
export async function metricActivityAndPersistState(engine: Engine, activity: AbstractActivity): Promise<void> {
  const { tools, unrecordedActivities, queue, dispatch, getState } = engine;
  const isLastTry = unrecordedActivities.has(activity);
  const customer = tools.getQueueOwner();
  const setUnrecorded = (kept: AbstractActivity, isUnrecorded: boolean) => {
    if (isUnrecorded) unrecordedActivities.add(kept);
    else unrecordedActivities.delete(kept);
    kept.isQueued = isUnrecorded;
    queue.unsaved.add(kept);
    engine.processQueue();
  };
  try {
    await activity.metric(dispatch, getState);
    activity.setStatus(Status.METRIC_DONE);
    if (isLastTry) setUnrecorded(activity, false);
  } catch {
    activity.setStatus(Status.METRIC_ERROR);
    // Another customer's token must not carry it.
    if (customer !== tools.getQueueOwner()) return;
    if (activity.staysQueued()) setUnrecorded(activity, !isLastTry);
    const [oldest] = unrecordedActivities;
    if (oldest && unrecordedActivities.size > UNRECORDED_LIMIT) setUnrecorded(oldest, false);
  }
}
